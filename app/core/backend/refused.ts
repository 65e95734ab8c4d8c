import { BackendError } from './backend-error'

/**
 * The refusals that a page answers in its own way, by the names they have in `access.refuse`. All others are told in
 * the sentence that comes with them.
 */
export const refusalNames = ['lost_race', 'occasion_with_gifts', 'not_to_buy', 'tickets_settled'] as const

type RefusalName = (typeof refusalNames)[number]

/** Whether a rule said no, or just this one. Its message is a sentence for people. */
export const isRefusal = (error: unknown, name?: RefusalName): error is BackendError =>
  error instanceof BackendError && error.code === ruleSaidNo && (!name || error.details === name)

/** A failure that the page tells in these words: a server function answered so, or the page itself said no. */
export const refused = (sentence: string) => new BackendError(sentence, { code: ruleSaidNo, status: 409 })

const ruleSaidNo = 'P0001'
