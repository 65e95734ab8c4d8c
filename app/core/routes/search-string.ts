/** Search parameters stay the texts that stand in the address: a shop named by digits is no number. */
export const parseSearch = (search: string): Record<string, string> =>
  Object.fromEntries(new URLSearchParams(search))

export function stringifySearch(search: Record<string, unknown>) {
  const given = Object.entries(search).filter(([, value]) => value !== undefined && value !== null)
  const texts = given.map(([name, value]) => [name, value === true ? '1' : `${value}`])
  return texts.length ? `?${new URLSearchParams(texts)}` : ''
}
