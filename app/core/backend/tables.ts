/**
 * The rows a table gives. Each feature adds its own beside its records:
 *
 *     declare module '~/app/core/backend/tables' {
 *       interface Tables { rooms: Room }
 *     }
 */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it in
export interface Tables {}

/** The procedures of the backend: named arguments in, a result out. */
// biome-ignore lint/suspicious/noEmptyInterface: features fill it in
export interface Procedures {}
