import { cutText } from '~/app/core/text/cut-text'

type Text = string | null | undefined

/** What a share is called, without its link and without phrases such as "Check this out!". */
export const cleanShareTitle = (title: Text, text: Text) =>
  [title, text].map((words) => cleanShareText(words, 240)).find((words) => words && !isFiller(words)) ?? ''

export function cleanShareDescription(text: Text, title: string) {
  const description = cleanShareText(text, 2000)
  return description === title || isFiller(description) ? '' : description
}

const cleanShareText = (text: Text, max: number) =>
  cutText(
    (text ?? '')
      .replace(/https?:\/\/[^\s"'<>]+/i, ' ')
      .replace(/\s+/g, ' ')
      .replace(leadIn, '')
      .replace(/ for £\d[\d.,]*(?= |$)/, '')
      .trim(),
    max,
  )

/** "Check out what I found on Shop!", "I saw this: " */
export const leadIn =
  /^\W*(?:check|look|take a look|i(?:['’]ve)? (?:just )?(?:found|saw))\b[^:!?]{0,80}[:!]\s+(?=\S)/i

const isFiller = (text: string) => filler.test(text)

const filler = /^(check\s+this\s+out(\s+at\s+[^.!?]+)?|take\s+a\s+look(\s+at\s+this)?)[.!]?$/i
