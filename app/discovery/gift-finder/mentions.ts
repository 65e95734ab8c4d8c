/** Where a text says something, and what. */
export interface Mention<Value> {
  start: number
  /**
   * The first position after the match, so slice(start, end) gives exactly the matched text.
   */
  end: number
  value: Value
}

/**
 * The form needs the g flag, as matchAll throws without it. A match that read answers with null is
 * left out.
 */
export const mentionsOf = <Value>(
  text: string,
  form: RegExp,
  read: (groups: Partial<Record<string, string>>) => Value | null,
) =>
  [...text.matchAll(form)].flatMap((match): Mention<Value>[] => {
    const value = read(match.groups ?? {})
    return value === null ? [] : [{ start: match.index, end: match.index + match[0].length, value }]
  })

/**
 * Compared as JSON text, so two separate arrays [7] count as one value.
 */
export const distinctValues = <Value>(mentions: Mention<Value>[]) => [
  ...new Map(mentions.map(({ value }) => [JSON.stringify(value), value])).values(),
]

export function removeSpans(text: string, spans: Pick<Mention<unknown>, 'start' | 'end'>[]) {
  let left = ''
  let at = 0
  for (const { start, end } of spans.toSorted((a, b) => a.start - b.start)) {
    if (start >= at) left += `${text.slice(at, start)} `
    // A span inside an earlier one must not move this back, or removed text would return.
    at = Math.max(at, end)
  }
  return left + text.slice(at)
}
