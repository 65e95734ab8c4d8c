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

/** The data as text, a piece at a time: of a long list, each piece holds a few records. */
export function* packedText(data: unknown): Generator<string, void> {
  const list = yield* listOfAlike(data)
  if (!list) {
    yield JSON.stringify(data)
    return
  }
  const { common, names, records, rowOf } = list
  yield `{"common":${JSON.stringify(common)},"names":${JSON.stringify(names)},"rows":[`
  for (let from = 0; from < records.length; from += PIECE) {
    const rows = records.slice(from, from + PIECE).map((record, place) => rowOf(record, from + place))
    yield (from > 0 ? ',' : '') + JSON.stringify(rows).slice(1, -1)
  }
  yield ']}'
}

const PIECE = 100

/** Says nothing yet, but lets whoever writes rest. */
const pause = ''

function* listOfAlike(data: unknown) {
  if (!isListOf(data, isRecord) || !data[0]) return null
  const fieldsOf = data.map((record) => Object.keys(record))
  const fields = fieldsOf.reduce((one, other) => (other.length < one.length ? other : one))
  const first = data[fieldsOf.indexOf(fields)] ?? {}
  for (const [place, names] of fieldsOf.entries()) {
    if (place % PIECE === 0) yield pause
    if (!startsWith(names, fields) && !hasAll(data[place], fields)) return null
  }
  const names: string[] = []
  for (const name of fields) {
    if (data.some((record) => record[name] !== first[name])) names.push(name)
    yield pause
  }
  const own = (record: Fields, place: number) =>
    fieldsOf[place]?.length !== fields.length
      ? [Object.fromEntries(Object.entries(record).filter(([name]) => !(name in first)))]
      : []
  return {
    common: Object.fromEntries(Object.entries(first).filter(([name]) => !names.includes(name))),
    names,
    records: data,
    rowOf: (record: Fields, place: number) => [...names.map((name) => record[name]), ...own(record, place)],
  }
}

export function unpacked(data: unknown): unknown {
  if (!isPackedList(data)) return data
  const { common, names, rows } = data
  // Browsers copy a record many times faster than they build one field by field.
  const one = { ...common, ...Object.fromEntries(names.map((name, place) => [name, rows[0]?.[place]])) }
  return rows.map((row) => {
    const record: Fields = { ...one }
    let place = 0
    for (const name of names) record[name] = row[place++]
    return row.length > place ? Object.assign(record, row[place]) : record
  })
}

/** Most records have the same fields in the same order, which is quickly seen. */
const startsWith = (names: string[], fields: string[]) => fields.every((name, place) => name === names[place])

const hasAll = (record: Fields = {}, fields: string[]) => fields.every((name) => name in record)

const isPackedList = (data: unknown): data is PackedList =>
  isRecord(data) && isRecord(data.common) && Array.isArray(data.names) && isRowList(data.rows)

const isRowList = (rows: unknown) => Array.isArray(rows) && rows.every(Array.isArray)
