import { listEntries } from '~/app/core/text/list-entries'
import { cleanText } from './search-tokens'

export const splitPreferenceList = (text: unknown) =>
  listEntries(text)
    .map((entry) => cleanText(cleanText(entry, 400).replace(allergy, ''), 100))
    .filter((entry) => entry.length > 1)

/** "Chocolate, but she has a nut allergy" tells a like, and what is no like. */
const allergy =
  /(?:^|[\s,(–-]+(?:but|although|who|and)?\s*)(?:(?!\s(?:but|although|who)\s)[^(–-])*(?:allerg|intoleran|coeliac).*/i

/** "Lego, LEGO" names one thing; the first way of writing it stays. */
export function uniqueIgnoringCase(texts: string[]) {
  const seen = new Map<string, string>()
  for (const text of texts) if (!seen.has(text.toLowerCase())) seen.set(text.toLowerCase(), text)
  return [...seen.values()]
}
