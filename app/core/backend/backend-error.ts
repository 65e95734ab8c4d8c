/** A refusal or failure of the backend, in the words, code and details it gave. */
export class BackendError extends Error {
  override name = 'BackendError'
  readonly code: string | undefined
  /** Where a rule said no: its name. */
  readonly details: string | undefined
  readonly status: number | undefined

  constructor(message: string, about: { code?: string; details?: string; status?: number } = {}) {
    super(message)
    this.code = about.code
    this.details = about.details
    this.status = about.status
  }
}

/** What somebody wants to change was deleted meanwhile, or is kept from them: for them that is the same. */
export const gone = (what = '') =>
  new BackendError(`This ${what && `${what} `}isn't here anymore`, { code: 'gone' })

/** The request or its answer got lost. */
export const noConnection = () => new BackendError('The network request failed.', { code: 'no_connection' })
