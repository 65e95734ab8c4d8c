import type { Views } from './contract.gen'

/**
 * The rows a table gives. Each feature adds its own beside its records:
 *
 *     declare module '~/app/core/backend/tables' {
 *       interface Tables { rooms: Room }
 *     }
 *
 * A record says more than the database about its values, such as which words a status can be. It can't name a
 * column that the database doesn't have: see `KnownColumns`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it in
export interface Tables {}

/** What the procedures of the backend answer. What they take is known: see `Arguments`. */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it in
export interface Procedures {}

/** An error here names a column of a record that its view in `db/api` doesn't have, or has with other values. */
export type KnownColumns = Nothing<{ [Table in keyof Tables]: UnknownColumn<Table> }[keyof Tables]>

type Nothing<Found extends never> = Found
type UnknownColumn<Table extends keyof Tables> = {
  [Column in keyof Tables[Table]]: Tables[Table][Column] extends ValueOf<Table, Column>
    ? never
    : `${Table}.${Column & string}`
}[keyof Tables[Table]]
type ValueOf<Table, Column> = Table extends keyof Views
  ? Column extends keyof Views[Table]
    ? Views[Table][Column] | null
    : never
  : never
