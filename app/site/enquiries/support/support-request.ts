/** What people may need help with, in the order of the form. */
export const SUPPORT_CATEGORIES = {
  account_sign_in: 'Account & sign-in',
  planning_gifts: 'Planning & gifts',
  shopping_products: 'Shopping & products',
  notifications: 'Notifications',
  technical_problem: 'Technical problem',
  other: 'Other',
}

/**
 * The order is that of the options in StatusSelect, and SupportStatus is derived from it, so a new
 * status also needs a label in supportStatusLabel, or it reads "Closed".
 */
export const SUPPORT_STATUSES = ['new', 'reviewing', 'resolved', 'closed'] as const
export type SupportStatus = (typeof SUPPORT_STATUSES)[number]

export interface SupportRequest {
  id: string
  email: string
  category: string
  subject: string
  message: string
  status: SupportStatus
  createdAt: string
}

/**
 * The Map holds only the listed categories, so a name that every object inherits, such as
 * "toString", also gets the label "Other".
 */
export const supportCategoryLabel = (category: string) =>
  new Map(Object.entries(SUPPORT_CATEGORIES)).get(category) ?? SUPPORT_CATEGORIES.other

export const supportStatusLabel = (status: string) =>
  ({ new: 'New', reviewing: 'Reviewing', resolved: 'Resolved' })[status] ?? 'Closed'

/** Opens the reader's own mail program for a reply. */
export function supportReplyMailto({ id, email, subject }: SupportRequest) {
  // Encoded so that the sender's text stays inside the subject: "Lost & found?" becomes
  // "Lost%20%26%20found%3F".
  const about = encodeURIComponent(`Re: Tovera support: ${subject}`)
  // The two line breaks leave an empty line between the reference and the reply.
  const body = encodeURIComponent(`Support request reference: ${id}\n\n`)
  return `mailto:${encodeURIComponent(email)}?subject=${about}&body=${body}`
}
