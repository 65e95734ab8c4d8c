/**
 * All rows of a ranged read; a row that moved between two pages comes once. Most lists are short, so the first page is:
 * nearly everything behind it then comes with the second. A longer one would hold up a phone that takes it apart.
 */
export async function fetchAllPages<Row>(
  fetchPage: (from: number, to: number) => Promise<Row[]>,
  keyOf: (row: Row) => string,
  pageSize = 500,
) {
  if (!Number.isInteger(pageSize) || pageSize < 1) {
    throw new Error('Planning page size must be a positive integer.')
  }
  const rows = new Map<string, Row>()
  for (let from = 0, size = pageSize; ; size = pageSize * 2) {
    const page = await fetchPage(from, from + size - 1)
    const before = rows.size
    for (const row of page) if (!rows.has(keyOf(row))) rows.set(keyOf(row), row)
    if (page.length < size) return [...rows.values()]
    if (rows.size === before) throw new Error('Planning pagination did not advance.')
    from += size
  }
}
