import { usePageExists } from '~/app/core/routes/page-exists'

const pages = {
  christmas: '/christmas',
  birthday: '/birthdays',
  occasion: '/occasion/$occasionId',
  /** Ideas for nobody yet. */
  inbox: '/gift-inbox',
} as const

/** Whether gifts can be seen there. What would move one to where no page shows it isn't offered. */
export function usePlanHasPage() {
  const pageExists = usePageExists()
  return (plan: keyof typeof pages) => pageExists(pages[plan])
}
