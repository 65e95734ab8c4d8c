export interface NewsletterActionResult {
  ok: boolean
  /** For the reader, as it is shown. */
  message: string
}

export type NewsletterStatus = 'none' | 'pending' | 'subscribed' | 'unsubscribed'

/** Where somebody signs up: on a public page, in their account, or as a guest in theirs. */
export const SIGN_UP_SOURCES = ['homepage', 'account', 'returning'] as const
export type SignUpSource = (typeof SIGN_UP_SOURCES)[number]
