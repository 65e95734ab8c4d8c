import type { BackupTable } from '~/app/account/backup/backup-file'
import { restoredColumns } from './restored-columns'
import type { Row } from './restored-household'

/** Rows of one table that are stored together. */
export interface Part {
  table: BackupTable
  columns: string[]
  /** As JSON. */
  rows: string
}

/** So many are stored in a few hundredths of a second: nobody notices. */
const atOnce = 500

/** Cuts rows into parts of a size, in which each person of a gift counts as one more row. */
export function partsOf(table: BackupTable, rows: Row[], size = atOnce): Part[] {
  const parts: Row[][] = []
  let room = 0
  for (const row of rows) {
    if (room <= 0) {
      parts.push([])
      room = size
    }
    parts.at(-1)?.push(row)
    room -= withPeople(row)
  }
  // Rows leave out what they have nothing for, and every one has what is made anew.
  const { people, ...madeAnew } = rows[0] ?? {}
  const columns = Object.keys({ ...restoredColumns[table], ...madeAnew })
  return parts.map((part) => ({ table, columns, rows: JSON.stringify(part) }))
}

/** Rows weigh this much even without a word in them, as in `access.weight`. */
export const weightOf = (table: BackupTable, rows: Row[]) =>
  (table === 'rooms' ? 10_000 : 1000) * rows.reduce((sum, row) => sum + withPeople(row), 0)

const withPeople = ({ people }: Row) => 1 + (Array.isArray(people) ? people.length : 0)
