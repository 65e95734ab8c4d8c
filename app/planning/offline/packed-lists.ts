import { isListOf, isRecord } from './shapes'

type Fields = Record<string, unknown>

/**
 * A long list of records as text: what all have in common and the names of the other fields once, then only the
 * values, and last what a record has beyond the others. A fifth of the length, and of the time that a phone needs
 * to keep it.
 */
interface PackedList {
  common: Fields
  names: string[]
  rows: unknown[][]
}

export function packed(data: unknown): unknown {
  if (!isListOf(data, isRecord) || !data[0]) return data
  const fieldsOf = data.map((record) => Object.keys(record))
  const fields = fieldsOf.reduce((one, other) => (other.length < one.length ? other : one))
  const first = data[fieldsOf.indexOf(fields)] ?? {}
  const isAlike = (names: string[], place: number) => startsWith(names, fields) || hasAll(data[place], fields)
  if (!fieldsOf.every(isAlike)) return data
  const names = fields.filter((name) => data.some((record) => record[name] !== first[name]))
  const own = (record: Fields, place: number) =>
    fieldsOf[place]?.length !== fields.length
      ? [Object.fromEntries(Object.entries(record).filter(([name]) => !(name in first)))]
      : []
  return {
    common: Object.fromEntries(Object.entries(first).filter(([name]) => !names.includes(name))),
    names,
    rows: data.map((record, place) => [...names.map((name) => record[name]), ...own(record, place)]),
  } satisfies PackedList
}

export function unpacked(data: unknown): unknown {
  if (!isPackedList(data)) return data
  const { common, names, rows } = data
  return rows.map((row) => {
    const record = { ...common }
    let place = 0
    for (const name of names) record[name] = row[place++]
    return Object.assign(record, row[place])
  })
}

/** Most records have the same fields in the same order, which is quickly seen. */
const startsWith = (names: string[], fields: string[]) => fields.every((name, place) => name === names[place])

const hasAll = (record: Fields = {}, fields: string[]) => fields.every((name) => name in record)

const isPackedList = (data: unknown): data is PackedList =>
  isRecord(data) && isRecord(data.common) && Array.isArray(data.names) && isRowList(data.rows)

const isRowList = (rows: unknown) => Array.isArray(rows) && rows.every(Array.isArray)
