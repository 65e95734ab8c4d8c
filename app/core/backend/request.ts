/** What the browser may ask of a table. It travels as the body of a request, so no list is too long. */
export type TableRequest =
  | ({ action: 'read' } & ReadOptions)
  | { action: 'insert'; values: Values | Values[]; returning?: string[]; onConflict?: OnConflict }
  | { action: 'update'; values: Values; where: Where; returning?: string[] }
  | { action: 'delete'; where: Where; returning?: string[] }

export interface ReadOptions {
  /** All columns when left out. */
  columns?: string[]
  /** Rows that hang on each row, such as a gift's recipients, with the columns to give. */
  embed?: Record<string, string[]>
  where?: Where
  order?: Order[]
  /** How many rows to leave out first. */
  offset?: number
  limit?: number
}

export type Value = string | number | boolean | null
export type Values = Record<string, unknown>

/** All conditions must hold; `either` holds when one of its groups does. */
export type Where = { [column: string]: Value | Comparison | Where[] | undefined; either?: Where[] }

export type Comparison =
  { in: Value[] } | { not: Value } | { above: Value } | { from: Value } | { below: Value } | { upTo: Value }

export interface Order {
  by: string
  descending?: boolean
  nullsLast?: boolean
}

export interface OnConflict {
  columns: string[]
  /** `ignore` leaves the row that is there alone and returns nothing for it. */
  then: 'ignore' | 'update'
}
