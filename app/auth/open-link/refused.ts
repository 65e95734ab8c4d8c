import { BackendError } from '~/app/core/backend/backend-error'

/** Refused by the server for good, unlike a request that got lost. */
export const isRefused = (error: unknown) =>
  error instanceof BackendError && !!error.status && error.status < 500 && error.status !== 429

export const reasonOf = (error: unknown) =>
  error instanceof BackendError && error.status ? error.message : 'Check your connection and try again.'
