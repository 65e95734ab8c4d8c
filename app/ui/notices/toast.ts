import type { ExternalToast } from 'sonner'
import { keepTrying } from '../keep-trying'

let code: Promise<typeof import('sonner')> | undefined

/** What shows toasts comes when there is the first to show, or with their place on the page. None gets lost meanwhile. */
function bringCode() {
  code ??= new Promise((done) => keepTrying(() => import('sonner'), 1_000, done))
  return code
}

let count = 0

const say =
  (kind: 'success' | 'error' | 'info' | 'warning' | 'message') =>
  (words: string, details?: ExternalToast) => {
    const id = `toast-${++count}`
    const duration = timeFor(`${words}${details?.description ?? ''}`, !!details?.action)
    void bringCode().then(({ toast }) => toast[kind](words, { id, duration, ...details }))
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
  for (const last of said.get(about) ?? [])
    void bringCode().then(({ toast }) => toast.dismiss(`toast-${last}`))
  said.set(
    about,
    Array.from({ length: count - before }, (_, place) => before + place + 1),
  )
  return answer
}
