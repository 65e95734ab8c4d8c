/** One that is open longer asks for a look at what the law allows. */
export const PRIVACY_REQUEST_AGE_WARNING_MS = 25 * 86_400_000

export const COMPLAINT_MARK = '[DATA PROTECTION COMPLAINT]\n'
export const DELETION_MARK = '[ACCOUNT DELETION REQUEST]\n'

export const PRIVACY_OPERATION_ACTIONS = ['acknowledge', 'close', 'reopen', 'close_unrelated'] as const
export type PrivacyOperationAction = (typeof PRIVACY_OPERATION_ACTIONS)[number]

export interface PrivacyRequest {
  id: string
  email: string
  message: string
  createdAt: string
  acknowledgedAt: string | null
  /** `closed`, or how far an open one has come. */
  status: string
  complaint: boolean
}

export function isPrivacyRequestOverdue({ status, createdAt }: PrivacyRequest, now: number) {
  return status !== 'closed' && now - Date.parse(createdAt) > PRIVACY_REQUEST_AGE_WARNING_MS
}

export const isUnacknowledgedOverdueComplaint = (request: PrivacyRequest, now: number) =>
  request.complaint && !request.acknowledgedAt && isPrivacyRequestOverdue(request, now)

/** Overdue ones first, then other open ones, closed ones last; among them the oldest first. */
export function sortPrivacyRequests(requests: PrivacyRequest[], now: number) {
  const group = (request: PrivacyRequest) => {
    if (request.status === 'closed') return 2
    return isPrivacyRequestOverdue(request, now) ? 0 : 1
  }
  const age = ({ createdAt }: PrivacyRequest) => Date.parse(createdAt) || Number.MAX_VALUE
  return requests.toSorted((one, other) => group(one) - group(other) || age(one) - age(other))
}

/** Opens the reader's own mail program for a reply. */
export function privacyReplyMailto({ email, complaint }: PrivacyRequest) {
  const about = complaint ? 'Re: Tovera data-protection complaint' : 'Re: Tovera privacy request'
  return `mailto:${encodeURIComponent(email)}?subject=${encodeURIComponent(about)}`
}
