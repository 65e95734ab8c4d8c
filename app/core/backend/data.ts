import { BackendError, gone } from './backend-error'
import type { Arguments } from './contract.gen'
import { post } from './post'
import type { OnConflict, ReadOptions, TableRequest, Where } from './request'
import type { Procedures, Tables } from './tables'

type Table = keyof Tables & string
type Column<T extends Table> = keyof Tables[T] & string
type Rows<T extends Table, Chosen extends Column<T>> = Promise<Pick<Tables[T], Chosen>[]>

/** The rows of a table that the caller may see. */
export const readRows = <T extends Table, Chosen extends Column<T> = Column<T>>(
  table: T,
  options: ReadOptions<Column<T>, Chosen> = {},
): Rows<T, Chosen> => ask(table, { action: 'read', ...options })

/** Adds rows and returns them. With an empty `returning` nobody has to wait: they arrive also when the page is left. */
export const insertRows = <T extends Table, Chosen extends Column<T> = Column<T>>(
  table: T,
  values: Partial<Tables[T]> | Partial<Tables[T]>[],
  options: { returning?: Chosen[]; onConflict?: OnConflict<Column<T>> } = {},
): Rows<T, Chosen> =>
  ask(
    table,
    { action: 'insert', values: Array.isArray(values) ? values : [values], ...options },
    { keepalive: options.returning?.length === 0 },
  )

/** Changes the matching rows and returns them: none back means that nothing matched. */
export const updateRows = <T extends Table, Chosen extends Column<T> = Column<T>>(
  table: T,
  values: Partial<Tables[T]>,
  where: Where,
  options: { returning?: Chosen[] } = {},
): Rows<T, Chosen> => ask(table, { action: 'update', values, where, ...options })

/** Deletes the matching rows and returns them. */
export const deleteRows = <T extends Table, Chosen extends Column<T> = Column<T>>(
  table: T,
  where: Where,
  options: { returning?: Chosen[] } = {},
): Rows<T, Chosen> => ask(table, { action: 'delete', where, ...options })

/** Runs a procedure with named arguments; those left out take their defaults. */
export const call = <P extends keyof Procedures & keyof Arguments>(procedure: P, ...[named]: Named<P>) =>
  post<Procedures[P]>(`/procedures/${procedure}`, named ?? {})

type Named<P extends keyof Arguments, Given = { [Name in keyof Arguments[P]]: Arguments[P][Name] | null }> =
  Record<string, never> extends Arguments[P] ? [named?: Given] : [named: Given]

/** The row of an answer that must hold exactly one. */
export function onlyRow<Row>([row, ...others]: Row[]): Row {
  if (row === undefined) throw gone()
  if (others.length > 0) throw new BackendError('More than one row answered.')
  return row
}

const ask = <Row>(table: string, request: TableRequest, how?: { keepalive: boolean }) =>
  post<Row[]>(`/tables/${table}`, request, how)
