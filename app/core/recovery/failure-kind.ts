import { BackendError } from '../backend/backend-error'
import { isRefusal } from '../backend/refused'
import { DataIntegrityConflictError } from '../data-integrity/data-integrity'

/** Why something failed. `refused`: a rule said no, and in a sentence why. `fault`: nobody in front of it can help it. */
export type FailureKind =
  'refused' | 'lost race' | 'gone' | 'signed out' | 'no rights' | 'no connection' | 'fault'

export function failureKind(error: unknown): FailureKind {
  if (error instanceof DataIntegrityConflictError || isRefusal(error, 'lost_race')) return 'lost race'
  if (isRefusal(error)) return 'refused'
  if (!(error instanceof BackendError)) return 'fault'
  if (error.status === 401) return 'signed out'
  return kinds[error.code ?? ''] ?? 'fault'
}

const kinds: Record<string, FailureKind> = {
  '42501': 'no rights',
  no_connection: 'no connection',
  gone: 'gone',
  over_request_rate_limit: 'refused',
}
