const pagesAtOnce = 8

/** All rows of a ranged read; a row that moved between two pages comes once. */
export async function fetchAllPages<Row>(
  fetchPage: (from: number, to: number) => Promise<Row[]>,
  keyOf: (row: Row) => string,
  pageSize = 500,
) {
  if (!Number.isInteger(pageSize) || pageSize < 1) {
    throw new Error('Planning page size must be a positive integer.')
  }
  const rows = new Map<string, Row>()
  for (let read = 0; ; ) {
    // Most lists are short, so the first pages come alone; a long list then comes quickly.
    const next = Array.from(
      { length: Math.min(read || 1, pagesAtOnce) },
      (_, index) => (read + index) * pageSize,
    )
    const pages = await Promise.all(next.map((from) => fetchPage(from, from + pageSize - 1)))
    for (const page of pages) {
      const before = rows.size
      for (const row of page) if (!rows.has(keyOf(row))) rows.set(keyOf(row), row)
      if (page.length < pageSize) return [...rows.values()]
      if (rows.size === before) throw new Error('Planning pagination did not advance.')
    }
    read += pages.length
  }
}
