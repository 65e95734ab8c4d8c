import { post } from './post'
import type { OnConflict, ReadOptions, TableRequest, Values, Where } from './request'
import type { Procedures, Tables } from './tables'

type Table = keyof Tables & string
type Columns = { returning?: string[] }

/** The rows of a table that the caller may see. */
export const readRows = <T extends Table>(table: T, options: ReadOptions = {}) =>
  ask<T>(table, { action: 'read', ...options })

/** Adds rows and returns them, or nothing when `returning` is empty. */
export const insertRows = <T extends Table>(
  table: T,
  values: Values | Values[],
  options: Columns & { onConflict?: OnConflict } = {},
) => ask<T>(table, { action: 'insert', values, ...options })

/** Changes the matching rows and returns them: none back means that nothing matched. */
export const updateRows = <T extends Table>(table: T, values: Values, where: Where, options: Columns = {}) =>
  ask<T>(table, { action: 'update', values, where, ...options })

/** Deletes the matching rows and returns them. */
export const deleteRows = <T extends Table>(table: T, where: Where, options: Columns = {}) =>
  ask<T>(table, { action: 'delete', where, ...options })

/** Runs a procedure with named arguments. */
export const call = <P extends keyof Procedures & string>(
  procedure: P,
  named: Record<string, unknown> = {},
) => post<Procedures[P]>(`/procedures/${procedure}`, named)

const ask = <T extends Table>(table: T, request: TableRequest) =>
  post<Tables[T][]>(`/tables/${table}`, request)
