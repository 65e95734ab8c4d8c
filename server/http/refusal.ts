import { z } from 'zod'
import { BackendError } from '~/app/core/backend/backend-error'
import { DatabaseUnavailable } from '../database/database'

/** A refusal in the words below. Details may name what was wrong with the request. */
export const refusal = (code: keyof typeof answers, details?: string) => answerFor(code, details)

/** What to answer when something went wrong. A procedure that refuses on purpose does so in its own words. */
export function refusalFor(error: unknown) {
  if (error instanceof BackendError) return error
  const { code, message, detail, routine } = failure.parse(error)
  const answer = answerFor(code)
  if (routine !== 'exec_stmt_raise') return answer
  return new BackendError(message, { code, details: detail, status: answer.status })
}

/** The same for whoever asked. A failure of our own stays in the log, where its cause can be found. */
export function refusalToTell(error: unknown) {
  const told = refusalFor(error)
  if ((told.status ?? 500) < 500) return told
  // Strangers can ask for what isn't set up as often as they like.
  if (error instanceof BackendError) console.error(error.message)
  else if (error instanceof DatabaseUnavailable) noteOutage(error)
  // The stack alone: an error of the database also carries the values that were sent.
  else console.error(error instanceof Error ? error.stack : error)
  return told
}

let lastUnavailable = Number.NEGATIVE_INFINITY

/** Says why, once: thousands of requests may fail alike, until none does for a minute. */
function noteOutage({ message, cause }: DatabaseUnavailable) {
  const now = performance.now()
  const reason = cause ? failure.parse(cause) : undefined
  // Where several addresses were tried, there is only a code.
  if (now - lastUnavailable > 60_000) console.error(message, reason?.message || reason?.code || '')
  lastUnavailable = now
}

function answerFor(code: string, details?: string) {
  const known: Record<string, readonly [status: number, text: string]> = answers
  const [status, text] = known[code] ?? known[code.slice(0, 2)] ?? answers.unexpected
  return new BackendError(text, { code, details, status })
}

const failure = z
  .object({
    code: z.string().catch('unexpected'),
    message: z.string(),
    detail: z.string().optional(),
    routine: z.string().optional(),
  })
  .catch({ code: 'unexpected', message: '' })

/** By code: our own, those of Postgres, and their first two characters for a whole class. Pages go by the code. */
export const answers = {
  unexpected: [500, 'Something went wrong on the server.'],
  request_malformed: [400, 'The server did not understand this request.'],
  request_too_large: [413, 'This is too much for one request.'],
  site_refused: [403, 'This website may not ask for this.'],
  nobody_waits: [499, 'Whoever asked for this has left.'],
  address_unknown: [404, 'There is nothing at this address.'],
  table_unknown: [404, 'There is no such table.'],
  procedure_unknown: [404, 'There is no such procedure.'],
  column_unknown: [400, 'There is no such column.'],
  argument_unknown: [400, 'There is no such argument.'],
  argument_missing: [400, 'An argument is missing.'],
  over_request_rate_limit: [429, 'Too many requests. Please wait a little while before trying again.'],
  captcha_failed: [400, 'The captcha could not be verified.'],
  invalid_credentials: [400, 'Invalid login credentials'],
  email_not_confirmed: [400, 'Email not confirmed'],
  user_already_exists: [409, 'This email is already registered.'],
  email_address_invalid: [400, 'This is an invalid email address.'],
  weak_password: [400, 'A password should have at least 8 characters.'],
  common_password: [400, 'This is one of the passwords that most people use. Please choose another.'],
  fresh_proof_needed: [403, 'Open a new link from your email first, then choose the password.'],
  same_password: [400, 'The new password must be different from the old one.'],
  sign_in_needed: [401, 'Sign in first.'],
  session_not_found: [401, 'Sign in again, then retry.'],
  return_address_refused: [400, 'This return address is not among the trusted origins.'],
  provider_unavailable: [503, 'This provider is not set up here.'],
  provider_email_unproven: [
    400,
    'Your provider has not confirmed your email address. Create your account by email instead.',
  ],
  link_used: [410, 'This link has been used already. Each link works once.'],
  link_expired: [410, 'This link has expired.'],
  link_unknown: [404, 'This link is not complete. Copy all of it from the email.'],
  authorization_unknown: [404, 'This request has expired, or was decided already.'],
  account_needed: [403, 'Guests have no account of which there could be a copy.'],
  backup_restore_registered_account_required: [403, "Guests can't restore a backup."],
  backup_restore_already_restored: [409, 'This backup has made a household already.'],
  picture_unreadable: [400, "We couldn't read that picture."],
  push_unavailable: [503, 'Live alerts are not set up on this server.'],
  ideas_unavailable: [503, 'There are no gift ideas from the model now.'],
  '08': [503, 'The server lost the connection to its database.'],
  '22': [400, 'A value has the wrong form.'],
  '23': [400, 'A value is outside what can be stored.'],
  '23502': [400, 'A value is missing.'],
  '23503': [409, 'This belongs to something that is gone, or something else still needs it.'],
  '23505': [409, 'This is there already.'],
  '40': [503, 'Too much happened at the same moment.'],
  '42501': [403, 'permission denied: this is not yours to see or change.'],
  '53': [503, 'The server has no room for this now.'],
  '54': [400, 'This is too much for one request.'],
  '57014': [503, 'This took too long.'],
  P0001: [409, 'This cannot be done now.'],
} satisfies Record<string, readonly [status: number, text: string]>
