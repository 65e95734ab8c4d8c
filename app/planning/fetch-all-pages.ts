import { BackendError } from '~/app/core/backend/backend-error'

/**
 * All rows of a ranged read; a row that moved between two pages comes once. Most lists are short, so the first page is:
 * nearly everything behind it then comes with the second. A longer one would hold up a phone that takes it apart.
 * Where rows are so long that they don't fit into one answer, fewer are asked for.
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
  let [from, size, largest] = [0, pageSize, pageSize * 2]
  while (true) {
    try {
      const page = await fetchPage(from, from + size - 1)
      const before = rows.size
      for (const row of page) if (!rows.has(keyOf(row))) rows.set(keyOf(row), row)
      if (page.length < size) return [...rows.values()]
      if (rows.size === before) throw new Error('Planning pagination did not advance.')
      from += size
      size = largest
    } catch (error) {
      if (size === 1 || !isTooMuch(error)) throw error
      size = largest = Math.ceil(size / 4)
    }
  }
}

const isTooMuch = (error: unknown) => error instanceof BackendError && error.code === '54000'
