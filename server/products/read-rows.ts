import { csvCells } from '~/app/core/text/csv-cells'

export type Row = Partial<Record<string, string>>

/**
 * The rows of a CSV file as they arrive, some at a time. A row that makes no sense costs itself alone: after a quote
 * that is never closed, reading goes on with the next line. `broken` also hears whether it was the last row, as in a
 * file that was cut.
 */
export async function* readRows(bytes: AsyncIterable<Uint8Array>, broken: (isLast: boolean) => void) {
  const decoder = new TextDecoder()
  let rest = ''
  let open: string[] = []
  let columns: string[] | undefined

  /** A line may be a row, go on with the one before, or begin a row that goes on. */
  function take(line: string): string[][] {
    open.push(line)
    const cells = csvCells(open.join('\n'))
    if (cells === 'unfinished' && open.length < LONGEST_ROW) return []
    const [, ...again] = open
    open = []
    if (Array.isArray(cells)) return [cells]
    broken(false)
    return again.flatMap(take)
  }

  function named(cells: string[], isLast = false): Row[] {
    if (cells.length === 1 && !cells[0]?.trim()) return []
    if (!columns) columns = cells.map((name) => name.trim())
    else if (cells.length !== columns.length) broken(isLast)
    else return [Object.fromEntries(columns.map((name, place) => [name, cells[place]]))]
    return []
  }

  for await (const chunk of bytes) {
    const lines = (rest + decoder.decode(chunk, { stream: true })).split('\n')
    rest = lines.pop() ?? ''
    if (rest.length > LONGEST_LINE) throw new Error('This is no table of products: a line never ends.')
    yield lines.flatMap(take).flatMap((cells) => named(cells))
  }
  yield take(rest).flatMap((cells) => named(cells, true))
  if (open.length > 0) broken(true)
  // An empty answer, or the page on which a server says that it is busy.
  if (!columns?.includes('advertiser_id')) throw new Error('This is no feed: it names no advertiser_id.')
}

/** In lines. */
const LONGEST_ROW = 20
const LONGEST_LINE = 1_000_000
