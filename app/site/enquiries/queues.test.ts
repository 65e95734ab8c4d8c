/*
 * Checks the rules for age and order of privacy requests, and the reply links of both queues. The
 * helpers build requests relative to a fixed moment, so the results don't depend on the day the
 * tests run.
 */
import { expect, test } from 'vitest'
import {
  isPrivacyRequestOverdue,
  isUnacknowledgedOverdueComplaint,
  PRIVACY_REQUEST_AGE_WARNING_MS,
  type PrivacyRequest,
  privacyReplyMailto,
  sortPrivacyRequests,
} from './privacy/privacy-request'
import { supportReplyMailto } from './support/support-request'

const now = Date.parse('2026-12-23T12:00:00Z')
const daysAgo = (days: number) => new Date(now - days * 86_400_000).toISOString()
/**
 * A new, ordinary request made a day before now; about replaces only the fields a test cares for.
 */
const request = (id: string, about: Partial<PrivacyRequest> = {}): PrivacyRequest => ({
  id,
  email: 'theo+gifts@example.test',
  message: 'Where is my data?',
  createdAt: daysAgo(1),
  acknowledgedAt: null,
  status: 'new',
  complaint: false,
  ...about,
})

test('overdue requests come first and closed ones last, the oldest first among their like', () => {
  // Neither "soon" nor an empty date can be parsed. Both count as open but not overdue, and sort
  // after the dated ones in their group. They tie with each other, so they keep the order given
  // here.
  const queue = [
    request('no date', { createdAt: 'soon' }),
    request('closed', { status: 'closed', createdAt: daysAgo(90) }),
    request('new'),
    request('no date either', { createdAt: '' }),
    request('overdue', { createdAt: daysAgo(26) }),
    request('older', { createdAt: daysAgo(40) }),
  ]
  // The closed one comes last although it is the oldest, at 90 days, because the group weighs more
  // than the age.
  expect(sortPrivacyRequests(queue, now).map(({ id }) => id)).toEqual([
    ...['older', 'overdue', 'new', 'no date', 'no date either', 'closed'],
  ])
})

test('a request is overdue after 25 days, and a complaint pressing until it is acknowledged', () => {
  // Exactly 25 days old, which is not yet overdue, as the comparison is strict. One millisecond
  // more tips it over.
  const complaint = request('complaint', { createdAt: daysAgo(25), complaint: true })
  expect(isPrivacyRequestOverdue(complaint, now)).toBe(false)
  const later = Date.parse(complaint.createdAt) + PRIVACY_REQUEST_AGE_WARNING_MS + 1
  expect(isPrivacyRequestOverdue(complaint, later)).toBe(true)
  expect(isUnacknowledgedOverdueComplaint(complaint, later)).toBe(true)
  expect(isUnacknowledgedOverdueComplaint({ ...complaint, acknowledgedAt: daysAgo(1) }, later)).toBe(false)
})

test('a reply opens with its subject, whatever is in it', () => {
  // The subject holds an ampersand and a line break on purpose: unencoded, they could end the
  // subject and start another field of the mail.
  const mail = supportReplyMailto({
    id: 'c1a0',
    email: 'jo+gifts@example.test',
    category: 'other',
    subject: 'Lost & found?\nBcc: all',
    message: '',
    status: 'new',
    createdAt: '',
  })
  expect(mail).toBe(
    'mailto:jo%2Bgifts%40example.test?subject=Re%3A%20Tovera%20support%3A%20Lost%20%26%20found%3F%0ABcc%3A%20all&body=Support%20request%20reference%3A%20c1a0%0A%0A',
  )
  expect(privacyReplyMailto(request('', { complaint: true }))).toBe(
    'mailto:theo%2Bgifts%40example.test?subject=Re%3A%20Tovera%20data-protection%20complaint',
  )
})
