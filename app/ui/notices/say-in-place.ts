import { toast } from 'sonner'

const said = new Map<string, (string | number)[]>()

/** Has a toast about something take the place of the last one about it. Otherwise they pile up, step by step. */
export function sayInPlace<Answer>(about: string, say: () => Answer): Answer {
  const shown = toastsShown()
  const answer = say()
  for (const last of said.get(about) ?? []) if (shown.includes(last)) toast.dismiss(last)
  said.set(
    about,
    toastsShown().filter((id) => !shown.includes(id)),
  )
  return answer
}

const toastsShown = () => toast.getToasts().map(({ id }) => id)
