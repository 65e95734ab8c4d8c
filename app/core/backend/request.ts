/** What the browser may ask of a table. It travels as the body of a request, so no list is too long. */
export type TableRequest =
  | ({ action: 'read' } & ReadOptions)
  | { action: 'insert'; values: Values[]; returning?: string[]; onConflict?: OnConflict }
  | { action: 'update'; values: Values; where: Where; returning?: string[] }
  | { action: 'delete'; where: Where; returning?: string[] }

export interface ReadOptions<Column = string, Chosen = Column> {
  /** All columns when left out. */
  columns?: Chosen[]
  where?: Where
  order?: Order<Column>[]
  /** How many rows to leave out first. */
  offset?: number
  limit?: number
}

export type Value = string | number | boolean | null
export type Values = Record<string, unknown>

/**
 * Conditions by column: all must hold. Under the name `either` stands a list of such groups, of which one
 * must hold. A value left `undefined` would widen what is changed, so the type rules it out.
 */
export interface Where {
  [column: string]: Value | Comparison | Group[]
}

export interface Group {
  [column: string]: Value | Comparison
}

/** Several together make a range. `not` also finds the rows without a value. */
export interface Comparison {
  in?: Exclude<Value, null>[]
  not?: Value
  above?: Exclude<Value, null>
  from?: Exclude<Value, null>
  below?: Exclude<Value, null>
  upTo?: Exclude<Value, null>
}

export interface Order<Column = string> {
  by: Column
  descending?: boolean
  nullsLast?: boolean
}

export interface OnConflict<Column = string> {
  columns: Column[]
  /** What becomes of the row that is there already. Nothing is returned for one that is kept. */
  existing: 'keep' | 'update'
}
