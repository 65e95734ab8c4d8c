import { beforeAll, expect, test, vi } from 'vitest'
import { readSettings } from '~/server/settings'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner } from '~/tests/household'
import { COMPLAINT_MARK, type PrivacyOperationAction } from './privacy/privacy-request'
import * as privacy from './privacy/privacy-requests.server'
import * as support from './support/support-requests.server'

// There is no running server here, so getRequest is replaced with a fixed local request for the
// code under test to find.
vi.mock('@tanstack/react-start/server', () => ({ getRequest: () => new Request('http://localhost:3000/') }))

beforeAll(() => {
  // The global holds the promise itself, not the finished service, so code that uses it has to
  // await it. The settings are read from an empty object, which keeps the machine's own
  // environment out of the tests.
  globalThis.toveraService = testDatabase().then((database) => ({ settings: readSettings({}), database }))
})

async function operators() {
  // All three are ordinary accounts at first. Only two get a row in operators below, and the lack
  // of one is what makes the third a stranger.
  const [owner, staff, stranger] = [await somebody(), await somebody(), await somebody()]
  await asOwner((query) =>
    query(`insert into operators values ($1, 'owner'), ($2, 'support')`, [owner.id, staff.id]),
  )
  const caller = ({ id }: typeof owner) => ({ userId: id })
  return { owner: caller(owner), staff: caller(staff), stranger: caller(stranger) }
}

const question = {
  email: ' Jo@Example.test ',
  category: 'planning_gifts',
  subject: 'A gift shows twice',
  message: 'I moved a gift from Mum to Grandma.\nNow it is on both lists.',
  website: '',
}

test('support staff see what people ask and settle it; nobody else does', async () => {
  const { owner, staff, stranger } = await operators()
  expect(await support.takeSupportRequest(question)).toEqual({ ok: true })
  // The repeat is answered with ok like the first, yet the queue must hold a single request.
  // Someone whose answer got lost is thus told the truth and staff don't see the question twice.
  expect(await support.takeSupportRequest(question), 'sent again after a lost answer').toEqual({ ok: true })

  const [request, ...more] = await support.listRequests(staff)
  if (!request) throw new Error('The queue is empty.')
  expect(more).toEqual([])
  const { category, subject, message } = question
  expect(request).toMatchObject({ category, subject, message, email: 'jo@example.test', status: 'new' })
  expect(await support.listRequests(owner)).toEqual([request])

  const reviewing = { id: request.id, status: 'reviewing' } as const
  await expect(support.listRequests(stranger)).rejects.toThrow('permission denied')
  await expect(support.setRequestStatus(reviewing, stranger)).rejects.toThrow('permission denied')
  expect(await support.setRequestStatus(reviewing, staff)).toEqual({ ...request, status: 'reviewing' })

  await support.setRequestStatus({ id: request.id, status: 'resolved' }, staff)
  // The same words count as a repeat only while the first request is open. Once that is resolved
  // they make a new one, so the queue goes from 1 to 2.
  await support.takeSupportRequest(question)
  expect(await support.listRequests(staff), 'asked anew after it was settled').toHaveLength(2)
})

// Each case spoils one field of a good question, so the refusal can only come from that field. The
// category "constructor" is a name every plain object inherits, and would slip through a careless
// lookup in an object. The spaced subject is five characters long but only one once trimmed.
test.each([
  ['without an address', { email: 'jo' }],
  ['about nothing we know', { category: 'constructor' }],
  ['with a subject of spaces', { subject: '  a  ' }],
  ['too long', { message: 'a'.repeat(3001) }],
  ['from a robot', { website: 'https://spam.example' }],
])('a request %s is refused, not lost', async (_what, wrong) => {
  // A refusal has to come back as a value with a text to show. A thrown error would fail the test.
  expect(await support.takeSupportRequest({ ...question, ...wrong })).toEqual({
    ok: false,
    error: expect.any(String),
  })
})

test('the owner alone works through privacy requests, and a complaint is never closed as unrelated', async () => {
  const { owner, staff, stranger } = await operators()
  const ask = (mark: string) =>
    privacy.takePrivacyRequest({
      email: 'theo@example.test',
      message: `${mark}Who could open my list?`,
      website: '',
    })
  // The empty mark makes an ordinary enquiry and the other makes a complaint. The order matters,
  // because the ids are picked out by position below.
  for (const mark of ['', COMPLAINT_MARK]) await ask(mark)
  for (const nobody of [staff, stranger])
    await expect(privacy.listRequests(nobody)).rejects.toThrow('permission denied')

  const [enquiry, complaint] = (await privacy.listRequests(owner)).map(({ id }) => id)
  const does = async (id: string | undefined, action: PrivacyOperationAction, by = owner) => {
    // The confirmation is sent with close_unrelated and no other action, so when the complaint is
    // refused below, a missing confirmation can't be the cause.
    const update = { id: id ?? '', action, confirmUnrelated: action === 'close_unrelated' }
    const { status, complaint, acknowledgedAt } = await privacy.updateRequest(update, by)
    // The time differs from run to run, so only whether there is one is compared.
    return { status, complaint, isAcknowledged: !!acknowledgedAt }
  }
  await expect(does(enquiry, 'close', staff)).rejects.toThrow()
  await expect(does(complaint, 'close_unrelated')).rejects.toThrow()
  expect(await does(enquiry, 'close_unrelated')).toMatchObject({ status: 'closed', isAcknowledged: false })
  // The enquiry is closed by now, so the first of these opens a new request and the second is
  // taken as its repeat: 2 and 1 make 3, not 4.
  for (const _time of ['asked anew', 'sent again after a lost answer']) await ask('')
  expect(await privacy.listRequests(owner)).toHaveLength(3)
  // Never acknowledged, so reopening takes it back to new. The complaint further down was
  // acknowledged before it was closed, and reopens as acknowledged.
  expect(await does(enquiry, 'reopen')).toMatchObject({ status: 'new' })
  expect(await does(complaint, 'acknowledge')).toMatchObject({ status: 'acknowledged', complaint: true })
  expect(await does(complaint, 'close')).toMatchObject({ status: 'closed' })
  // A closed complaint has to be reopened before anything else can be recorded on it.
  await expect(does(complaint, 'acknowledge')).rejects.toThrow()
  expect(await does(complaint, 'reopen')).toMatchObject({ status: 'acknowledged', isAcknowledged: true })
})

test('what is settled is forgotten after a year, what is open stays', async () => {
  await asOwner(async (query) => {
    // Clears what the earlier tests left, as the check at the end compares the complete contents
    // of both tables.
    await query('truncate support_requests, privacy_requests')
    await query(
      `insert into support_requests (email, category, subject, message, status)
       select 'jo@example.test', 'other', status, status, status from unnest(array['reviewing', 'closed']) status`,
    )
    await query(
      `insert into privacy_requests (email, message, closed_at)
       values ('jo@example.test', 'open', null), ('jo@example.test', 'closed', now())`,
    )
    // The present moment is passed in, so a year can go by without waiting or changing a clock.
    // All four rows are equally old at 366 days, which shows that it is being settled, and not age
    // alone, that gets a request deleted.
    await query(`select access.forget_settled_enquiries(now() + interval '366 days')`)
    // Every message was written to name its own state, so the two that remain say for themselves
    // which rows survived, one from each table.
    expect(
      await query('select message from support_requests union all select message from privacy_requests'),
    ).toEqual([{ message: 'reviewing' }, { message: 'open' }])
  })
})
