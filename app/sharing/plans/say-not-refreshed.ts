import { toast } from '~/app/ui/notices/toast'

/** What was saved stays saved, though the plan couldn't be read again. */
export const sayNotRefreshed = (saved: string, latest = 'version') =>
  toast.error(`${saved}, but the plan couldn't refresh`, {
    description: `Refresh this shared plan to see the latest ${latest}.`,
  })
