import { BackendError } from '../backend/backend-error'
import { isRefusal } from '../backend/refused'
import { DataIntegrityConflictError } from '../data-integrity/data-integrity'

/**
 * Why something failed. `refused`: a rule said no, and in a sentence why. `too much`: a text, list or number is larger than
 * what can be stored. `fault`: nobody in front of it can help it.
 */
export type FailureKind =
  'refused' | 'lost race' | 'gone' | 'signed out' | 'no rights' | 'no connection' | 'too much' | 'fault'

export function failureKind(error: unknown): FailureKind {
  if (error instanceof DataIntegrityConflictError || isRefusal(error, 'lost_race')) return 'lost race'
  if (isRefusal(error)) return 'refused'
  if (!(error instanceof BackendError)) return 'fault'
  if (error.status === 401) return 'signed out'
  return kinds[error.code ?? ''] ?? 'fault'
}

/** What lies behind an error that was put into other words. */
export const causeOf = (error: unknown) => (error instanceof Error && error.cause) || error

const kinds: Record<string, FailureKind> = {
  '42501': 'no rights',
  no_connection: 'no connection',
  gone: 'gone',
  over_request_rate_limit: 'refused',
  request_too_large: 'too much',
  '22003': 'too much',
  '22008': 'too much',
  '23514': 'too much',
  '54000': 'too much',
}
