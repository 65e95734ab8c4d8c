export const conflictCode = 'TOV_DATA_INTEGRITY_CONFLICT'
export const conflictEvent = 'tovera:data-integrity-conflict'
export const conflictMessage =
  "This changed somewhere else before your update. Your change wasn't saved. The latest version is being refreshed; review it and try again."

/** Somebody else changed the row first: nothing of this change was saved. */
export class DataIntegrityConflictError extends Error {
  override name = 'DataIntegrityConflictError'
  readonly code = conflictCode
  readonly resource: string

  constructor(resource: string) {
    super(conflictMessage)
    this.resource = resource
  }
}

/** The revision that a change of an existing row must name, exactly as the backend gave it. */
export function requireRevision(revision: unknown, resourceName: string) {
  if (typeof revision === 'string' && revision.trim()) return revision
  const resource = resourceName.replaceAll('-', ' ')
  throw new Error(
    `Cannot safely update this ${resource} because its revision is missing. Refresh and try again.`,
  )
}

/** Has the planning data refreshed, and gives the error to throw. */
export function dataIntegrityConflict(resource: string) {
  if (typeof window !== 'undefined') {
    window.dispatchEvent(new CustomEvent(conflictEvent, { detail: { resource } }))
  }
  return new DataIntegrityConflictError(resource)
}

/** Throws the error that a checked procedure answered: a lost race by its name, any other as it came. */
export function throwIfIntegrityConflict(error: unknown, resource: string): never {
  const { message, details } = Object(error)
  const lostRace = message === conflictCode || (typeof details === 'string' && details.includes(conflictCode))
  throw lostRace ? dataIntegrityConflict(resource) : error
}
