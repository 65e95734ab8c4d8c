import type { ExternalToast, toast as shown } from 'sonner'

let givePlace: (toasts: typeof shown) => void

/** What is said before toasts have their place on the page waits for it, or it would get lost. */
const place = new Promise<typeof shown>((done) => {
  givePlace = done
})

/** For the place itself, once it is there. */
export const showToasts = (toasts: typeof shown) => givePlace(toasts)

let count = 0

const say =
  (kind: 'success' | 'error' | 'info' | 'warning' | 'message') =>
  (words: string, details?: ExternalToast) => {
    const id = `toast-${++count}`
    const duration = timeFor(`${words}${details?.description ?? ''}`, !!details?.action)
    void place.then((toasts) => toasts[kind](words, { id, duration, ...details }))
  }

/** Slower than most people read, since somebody has to notice it first. A button takes time to get to. */
const timeFor = ({ length }: string, hasButton: boolean) => Math.max(hasButton ? 8_000 : 4_000, length * 80)

/** Tells people what happened, above whatever page they are on. */
export const toast = {
  success: say('success'),
  error: say('error'),
  info: say('info'),
  warning: say('warning'),
  message: say('message'),
}

const said = new Map<string, number[]>()

/** Has a toast about something take the place of the last one about it. Otherwise they pile up, step by step. */
export function sayInPlace<Answer>(about: string, tell: () => Answer): Answer {
  const before = count
  const answer = tell()
  for (const last of said.get(about) ?? []) void place.then((toasts) => toasts.dismiss(`toast-${last}`))
  said.set(
    about,
    Array.from({ length: count - before }, (_, place) => before + place + 1),
  )
  return answer
}
