/**
 * Turns whatever came back as a refusal into a sentence for the person, depending on the flow they
 * are in. `read` brings the error into one lower-case shape, `fits` compares it with the signs of
 * a row in `sentences`, and the first fitting row for the flow supplies the text; without one,
 * `otherwise` does. As the first match wins, the order of rows matters: a 429 with the code
 * `invalid_credentials` is about too many attempts.
 */
export type AuthFlow = 'sign-in' | 'sign-up' | 'reset-link' | 'new-password'

/** What a refused sign-in means for the person in front of it. */
export function authErrorMessage(error: unknown, flow: AuthFlow) {
  const refusal = read(error)
  // A row without `flows` applies to each flow. The rest of the row, its text included, goes to
  // `fits`, which looks only at the signs.
  const row = sentences.find(({ flows, ...signs }) => (flows?.includes(flow) ?? true) && fits(signs, refusal))
  return row?.text ?? otherwise[flow] ?? otherwise['new-password']
}

function read(error: unknown) {
  // A string such as `Failed to fetch` is treated as the message; null and undefined end up there
  // too and become empty text.
  const given: { status?: unknown; code?: unknown; message?: unknown } =
    typeof error === 'object' && error ? error : { message: error }
  return { status: given.status, code: lower(given.code), message: lower(given.message) }
}

/**
 * Non-strings become empty, so a message of 42 matches no row.
 */
const lower = (value: unknown) => (typeof value === 'string' ? value.toLowerCase() : '')

/** What tells a kind of refusal: any one of these is enough. */
interface Signs {
  status?: number
  /**
   * Codes and patterns are written in lower case, because they meet lowered text: `WEAK_PASSWORD`
   * is found as `weak_password`.
   */
  codes?: string[]
  message?: RegExp
  /**
   * Sees the code, a space and the message as one text, so a pattern may match in either.
   */
  codeOrMessage?: RegExp
}

/**
 * The undefined check matters: without it a row that names no status would fit each refusal that
 * has none.
 */
const fits = (signs: Signs, { status, code, message }: ReturnType<typeof read>) =>
  (signs.status !== undefined && signs.status === status) ||
  signs.codes?.includes(code) ||
  signs.message?.test(message) ||
  signs.codeOrMessage?.test(`${code} ${message}`)

/** The first row that fits speaks for the refusal. */
const sentences: (Signs & { flows?: AuthFlow[]; text: string })[] = [
  {
    status: 429,
    codeOrMessage: /rate.limit|too.many.requests|security purposes.*after|request.*again.*seconds/s,
    text: 'Too many attempts. Please wait a little while before trying again.',
  },
  {
    codeOrMessage: /captcha|turnstile|security.check/s,
    text: "We couldn't complete the security check. Please try again.",
  },
  {
    message: /network|failed to fetch|connection|timeout|timed out/,
    text: 'Check your connection and try again.',
  },
  {
    flows: ['sign-in'],
    codes: ['email_not_confirmed'],
    message: /email not confirmed|confirm your email/,
    text: 'Confirm your email using the link we sent, then sign in.',
  },
  {
    flows: ['sign-in'],
    codes: ['invalid_credentials'],
    message: /invalid login credentials/,
    text: 'Email or password not recognised. Check your details or reset your password.',
  },
  {
    flows: ['sign-up'],
    codes: ['email_exists', 'user_already_exists', 'identity_already_exists'],
    message: /already registered|already exists|already been registered/,
    text: 'This email may already have an account. Try signing in or resetting your password.',
  },
  {
    flows: ['new-password'],
    codes: ['same_password'],
    message: /same.*password|password.*different/s,
    text: "Choose a password you haven't used for this account before.",
  },
  {
    flows: ['sign-up', 'new-password'],
    codes: ['common_password'],
    text: 'That is one of the most common passwords, so others would guess it. Choose one of your own.',
  },
  {
    flows: ['sign-up', 'new-password'],
    codes: ['weak_password'],
    message: /password.*(weak|at least|too short|should contain)/s,
    text: 'Choose a stronger password with at least 8 characters, using letters, numbers and symbols.',
  },
  {
    flows: ['sign-up', 'reset-link'],
    codes: ['email_address_invalid'],
    message: /invalid email|email.*not valid/s,
    text: 'Check the email address and try again.',
  },
  {
    flows: ['new-password'],
    codes: [
      'otp_expired',
      'otp_disabled',
      'flow_state_expired',
      'session_not_found',
      'bad_jwt',
      'invalid_jwt',
    ],
    message: /expired|invalid.*(link|token|session)/s,
    text: 'Your reset link may have expired. Request a new password reset link and try again.',
  },
]

/**
 * The `Record` type demands a sentence for each flow, so a new `AuthFlow` doesn't compile until it
 * has one.
 */
const otherwise: Record<AuthFlow, string> = {
  'sign-in': "We couldn't sign you in. Check your details and try again.",
  'sign-up': "We couldn't create your account. Please check your details and try again.",
  'reset-link': "We couldn't request a password reset link. Please try again.",
  'new-password': "We couldn't save your new password. Please try again or request a new reset link.",
}
