/*
 * Runs the functions that create, change and delete gifts against a small backend kept in memory.
 * The mocked `post` hands each request to `answer`, which reads or writes the shared `gifts` array
 * and can drop the connection before or after a write, as the switches below tell it. A stubbed
 * `window` replies to the question about similar gifts with `decision` and notes in `questions`
 * which gift was asked about. Tests set the switches, call the saving functions, and then compare
 * `gifts`, `questions` and `writes`. All of that state is shared, so `beforeEach` resets it, and a
 * test that goes on after a failure has to restore the connection itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { BackendError, noConnection } from '~/app/core/backend/backend-error'
import { conflictCode, DataIntegrityConflictError } from '~/app/core/data-integrity/data-integrity'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { gift } from '~/tests/examples'
import { DUPLICATE_PREVENTION_EVENT } from '../duplicates/duplicate-question'
import { buildMarkBoughtPatch } from '../gifts/purchase'
import { buildReturnStagePatch } from '../gifts/return-stage'
import { encodeRecipientSelection } from '../people/recipient-selection'
import type { Item } from '../records'
import { changeGift, removeGift } from './change-gift'
import { addGift, createGift } from './create-gift'
import { createUpcomingOccasionGifts, type OccasionGiftInput } from './create-occasion-gifts'
import { deleteGift } from './delete-gift'
import { updateGift } from './save-gift'
import { resultOf } from './save-result'
import { takeDetailsOf } from './take-existing'

// Vitest lifts this call above the imports. `answer` can be named here because it is a function
// declaration, which exists before the module body runs; as a `const` it could be reached too
// early.
vi.mock('~/app/core/backend/post', () => ({ post: answer }))
vi.mock('./note-progress', () => ({ noteProgress: () => {} }))

/** The gifts as the backend has them. Each write gives a gift its next revision. */
let gifts: Item[]
/**
 * Counts creations and changes that were stored, and numbers the revisions. Deletions and refused
 * requests don't count, so 0 proves that nothing was written, even where `gifts` looks the same.
 */
let writes: number
/**
 * A request for this person fails before anything is stored, whereas with `loseAnswerFor` it is
 * stored first and fails afterwards. To the caller both look like the same lost connection, and
 * reading again is what tells them apart.
 */
let failFor: string | null
let loseAnswerFor: string | null
/**
 * Covers reads and deletions alike, since both go to `/tables/items`. While it is false, a caller
 * can neither find out whether a write arrived nor take an earlier one back.
 */
let canRead: boolean
/** Nothing gets through from this person's gift on. */
let cutAt: string | null
let decision: 'use_existing' | 'save_anyway'
let questions: string[]
/**
 * Runs between the question and its answer, and once only, so that a test can let somebody else
 * change the gift in that gap.
 */
let whileAsked: () => unknown
/** What is changed arrives, and then nothing gets through any more. */
let loseAnswers: boolean

interface Request {
  action?: 'read' | 'delete'
  where?: Partial<Item>
  _new_id?: string
  _item_id?: string
  _values?: Partial<Item>
  _patch?: Partial<Item>
  _room_ids?: string[] | null
  _expected_updated_at?: string
}

/**
 * The order of the checks decides what a failure means: whatever throws above the line that saves
 * leaves `gifts` untouched, and whatever throws below it leaves the write in place.
 */
async function answer(path: string, request: Request) {
  // The first request for this person switches reading off, and the next line then refuses
  // everything, including requests for other people. Clearing `cutAt` alone doesn't bring reads
  // back; `canRead` must be set to true as well.
  if (cutAt && request._room_ids?.includes(cutAt)) canRead = false
  if (cutAt && !canRead) throw noConnection()
  if (path === '/tables/items' && !canRead) throw noConnection()
  if (path === '/tables/items')
    return request.action === 'delete' ? remove(request) : find(request).map(toRow)
  if (failFor && request._room_ids?.includes(failFor)) throw noConnection()
  const saved = path.startsWith('/procedures/create_') ? create(request) : change(request)
  if (loseAnswers) canRead = false
  if (loseAnswers) throw noConnection()
  if (loseAnswerFor && request._room_ids?.includes(loseAnswerFor)) throw noConnection()
  return saved
}

/**
 * Gives the stored objects themselves, not copies, which `change` relies on to edit them in place.
 * Without `where` it matches all gifts. Values are compared by identity, so it suits plain columns
 * such as `id` and not lists.
 */
const find = ({ where = {} }: Request) =>
  gifts.filter((item) =>
    Object.entries(where).every(([column, value]) => Reflect.get(item, column) === value),
  )

/**
 * Rows carry their people as `item_recipients`, with the first one as primary, so the order of
 * `room_ids` has to survive the trip.
 */
const toRow = ({ room_ids, ...row }: Item) => ({
  ...row,
  item_recipients: room_ids.map((room_id, index) => ({ room_id, is_primary: index === 0 })),
})

/**
 * A stale revision in `where` matches nothing, so the answer is an empty list and not an error. It
 * is up to the caller to notice that.
 */
function remove(request: Request) {
  const gone = find(request)
  gifts = gifts.filter((item) => !gone.includes(item))
  return gone
}

/**
 * Null or absent people leave `room_ids` out, so that a change keeps those the gift has. An empty
 * list counts as given and clears them.
 */
const revised = (people: Request['_room_ids']) => ({
  updated_at: `revision ${++writes}`,
  ...(people && { room_ids: people }),
})

function create({ _new_id, _values, _room_ids }: Request) {
  // Refused before `revised` runs, so a repeated creation uses up no revision number. This is what
  // keeps a second try with the same id from making a second gift.
  if (gifts.some(({ id }) => id === _new_id)) throw new BackendError('This id is taken.')
  // `revised` is evaluated before the fallback id, so the two numbers agree: with `writes` at 0, a
  // gift sent without an id becomes `gift 1` at `revision 1`.
  const made = gift({ ..._values, ...revised(_room_ids), id: _new_id ?? `gift ${writes}` })
  // Newest first, which is why the lists expected from `listed` read backwards from the order of
  // saving.
  gifts.unshift(made)
  return made.id
}

function change({ _item_id, _expected_updated_at, _patch, _room_ids }: Request) {
  // Id and revision must both match. A gift that is gone and one that somebody changed meanwhile
  // therefore end in the same conflict, and the caller has to read again to tell which it was.
  const [item] = find({ where: { id: _item_id, updated_at: _expected_updated_at } })
  if (!item) throw new BackendError(conflictCode)
  return toRow(Object.assign(item, _patch, revised(_room_ids)))
}

beforeEach(() => {
  gifts = []
  writes = 0
  failFor = null
  loseAnswerFor = null
  canRead = true
  cutAt = null
  decision = 'save_anyway'
  questions = []
  whileAsked = () => {}
  loseAnswers = false
  const window = new EventTarget()
  window.addEventListener(DUPLICATE_PREVENTION_EVENT, (event) => {
    event.preventDefault()
    if (!(event instanceof CustomEvent)) return
    questions.push(event.detail.existingId)
    // Must come before `respond`, so that the change is in place by the time the answer is acted
    // on. It is reset right after, or a second question would meet the same interference.
    whileAsked()
    whileAsked = () => {}
    event.detail.respond(decision)
  })
  vi.stubGlobal('window', window)
})
afterEach(() => vi.unstubAllGlobals())

const scarf = { name: 'Scarf', status: 'need_to_get', occasion: 'christmas', occasion_year: 2026 } as const
const listed = () => gifts.map((item) => `${item.name} for ${item.room_ids.join(' and ') || 'nobody'}`)
const each = encodeRecipientSelection(['anna', 'ben'], 'separate')

test('people get one gift together or one each, and nobody yet is fine too', async () => {
  await createGift('household', scarf, ['anna', 'ben', 'anna'])
  await createGift('household', { ...scarf, name: 'Hat' }, each)
  await createGift('household', { ...scarf, name: 'Book' })
  // Anna was named twice for the scarf and appears once. The separate hats were saved for Anna
  // first and then for Ben, so Ben's stands above hers.
  expect(listed()).toEqual(['Book for nobody', 'Hat for ben', 'Hat for anna', 'Scarf for anna and ben'])
})

test('a second press while the first is being saved makes no second gift', async () => {
  const [one, other] = await Promise.all([
    createGift('household', scarf, ['anna']),
    createGift('household', scarf, ['anna']),
  ])
  // Both calls start before either has finished, and `toBe` asks for the very same object: the
  // second press shares the first one's result.
  expect(other).toBe(one)
  expect(listed()).toEqual(['Scarf for anna'])
})

test('a gift whose answer got lost is there once, also after a second try', async () => {
  loseAnswerFor = 'anna'
  await createGift('household', scarf, ['anna'])
  // The hat is stored but its answer is lost, and now it can't be looked up either, so the save
  // has to reject. The scarf above got through because reading still worked.
  canRead = false
  await expect(createGift('household', { ...scarf, name: 'Hat' }, ['anna'])).rejects.toThrow('network')
  canRead = true
  await createGift('household', { ...scarf, name: 'Hat' }, ['anna'])
  expect(listed()).toEqual(['Hat for anna', 'Scarf for anna'])
  expect(questions).toEqual([])
})

test('when one of several gifts fails, none stays, and the stash gets its own back', async () => {
  const stashed = gift({ ...scarf, id: 'stashed', is_stash: true, occasion: 'birthday', occasion_year: 2025 })
  // Cloned because the backend edits its gifts in place; otherwise `stashed` would change along
  // with the stored gift and the comparison below would prove nothing.
  gifts = [structuredClone(stashed)]
  decision = 'use_existing'
  failFor = 'ben'
  await expect(createGift('household', scarf, each)).rejects.toThrow('network')
  // Anna's turn takes the gift out of the stash, then Ben's fails and it is put back. Putting it
  // back is itself a write, so the revision may differ while all else must match.
  expect(gifts).toEqual([{ ...stashed, updated_at: expect.any(String) }])

  decision = 'save_anyway'
  await expect(createGift('household', scarf, each)).rejects.toThrow('network')
  expect(gifts).toHaveLength(1)
})

test('a line that breaks between two gifts leaves each there once, after the second try', async () => {
  const bowls: OccasionGiftInput = {
    values: { ...scarf, name: 'Bowl' },
    roomIds: ['anna', 'ben'],
    recipientMode: 'separate',
  }
  for (const save of [
    () => createGift('household', scarf, each),
    () => createUpcomingOccasionGifts('household', 'wedding', bowls),
  ]) {
    // Anna's gift is stored before the line breaks at Ben's, and it can't be taken back because
    // deletions fail too. The second try must recognise hers and add just his.
    cutAt = 'ben'
    await expect(save()).rejects.toThrow('network')
    cutAt = null
    canRead = true
    await save()
  }
  expect(listed()).toEqual(['Bowl for ben', 'Bowl for anna', 'Scarf for ben', 'Scarf for anna'])
  expect(questions).toEqual([])
})

test('a gift from the stash joins the plan instead of a new one', async () => {
  gifts = [gift({ id: 'kept', name: 'Scarf', is_stash: true })]
  decision = 'use_existing'
  const fromStash = { id: 'kept', is_stash: false, occasion_year: 2026, room_ids: ['anna'] }
  expect(await addGift('household', scarf, ['anna'])).toMatchObject({ item: fromStash, isNew: true })
  // The gift left the stash with the first call, so this time it is found on the list already and
  // no longer counts as new.
  expect(await addGift('household', scarf, ['anna'])).toMatchObject({ item: fromStash, isNew: false })
  expect(gifts).toHaveLength(1)
})

const paid = { actual_price: 25, purchase_date: '2026-12-01', storage_location: 'Loft' }
const boughtScarf = { ...scarf, status: 'bought', price: 25, notes: 'Red', ...paid } as const

test('a purchase is recorded on the gift that was there, which keeps what it says and adds what it is told', async () => {
  decision = 'use_existing'
  const known = { ...scarf, price: 30, notes: 'Wool', brand: 'Loom' }
  gifts = [
    gift({ ...known, id: 'listed', room_ids: ['anna'] }),
    gift({ ...known, id: 'in the inbox', name: 'Hat', is_stash: true, tags: ['gift_inbox', 'soft'] }),
  ]
  // The purchase's price of 25 replaces the planned 30, while its note is added below the one that
  // was there and the brand stays.
  const bought = { status: 'bought', notes: 'Wool\n\nRed', brand: 'Loom', price: 25, ...paid } as const
  const news = { isNew: false, isMoved: true }
  expect(await addGift('household', boughtScarf, ['anna'])).toMatchObject({ item: bought, ...news })
  const hat = await addGift('household', { ...boughtScarf, name: 'Hat' }, ['anna'])
  expect(hat).toMatchObject({ item: { ...bought, is_stash: false, tags: ['soft'] }, isNew: true })
  expect(listed()).toEqual(['Scarf for anna', 'Hat for anna'])

  // A second one like it is no second purchase, and fills what is still empty.
  gifts = [gift({ ...scarf, ...bought, storage_location: null, id: 'paid for', room_ids: ['anna'] })]
  // The gift is bought already, so the 9 and the quantity of 2 are dropped and 25 and 1 stay. The
  // empty storage location is filled with the loft.
  const second = { ...boughtScarf, quantity: 2, actual_price: 9, purchase_date: '2026-12-09' }
  await addGift('household', second, ['anna'])
  expect(gifts).toMatchObject([{ ...bought, quantity: 1 }])
})

test('an idea for which the gift on a list is used stays in the inbox, and tells that gift what it knows', async () => {
  const idea = gift({ ...scarf, id: 'idea', status: 'inspiration', is_stash: true, price: 12, notes: 'Wool' })
  const listed = gift({ ...scarf, id: 'on a list', price: null, notes: 'Red', room_ids: ['anna'] })
  gifts = [idea, listed]
  // The price of 12 fills a gap and the idea's note goes below the existing one, but the status of
  // the listed gift stays as it is.
  await takeDetailsOf(idea, listed)
  expect(gifts).toMatchObject([idea, { status: listed.status, price: 12, notes: 'Red\n\nWool' }])
})

test('a purchase whose answer got lost is recorded once, and one of several that failed is taken back', async () => {
  decision = 'use_existing'
  const known = gift({ ...scarf, id: 'to buy', price: 30, room_ids: ['anna'] })
  gifts = [structuredClone(known)]
  failFor = 'ben'
  await expect(createGift('household', boughtScarf, each)).rejects.toThrow('network')
  expect(gifts).toEqual([{ ...known, updated_at: expect.any(String) }])

  failFor = null
  questions = []
  // The purchase is stored, yet neither its answer nor a later read gets through.
  // `takeExistingGift` remembers the choice, so the next press finds the purchase recorded and
  // doesn't ask again, which leaves one entry in `questions`.
  loseAnswers = true
  await expect(createGift('household', boughtScarf, ['anna'])).rejects.toThrow('network')
  canRead = true
  loseAnswers = false
  expect(await createGift('household', boughtScarf, ['anna'])).toMatchObject({ id: 'to buy', ...paid })
  expect([listed(), questions]).toEqual([['Scarf for anna'], ['to buy']])
})

test('what changed while the question was open is asked about anew', async () => {
  decision = 'use_existing'
  gifts = [gift({ ...scarf, id: 'asked about', room_ids: ['anna'] })]
  whileAsked = () =>
    Object.assign(gifts[0] ?? {}, { status: 'bought', actual_price: 20, updated_at: 'theirs' })
  await createGift('household', boughtScarf, ['anna'])
  // The first answer was given about a gift not yet bought. By then it has a purchase of 20, so
  // the question is put again, and the 25 doesn't overwrite it.
  expect(questions).toEqual(['asked about', 'asked about'])
  expect(gifts).toMatchObject([{ actual_price: 20 }])

  gifts = [gift({ ...scarf, id: 'deleted', room_ids: ['anna'] })]
  whileAsked = () => {
    gifts = []
  }
  await createGift('household', boughtScarf, ['anna'])
  expect(gifts).toMatchObject([{ status: 'bought', ...paid }])
})

test('a gift of the past takes nothing from the stash', async () => {
  gifts = [gift({ id: 'stashed', name: 'Scarf', is_stash: true })]
  await createGift('household', { ...scarf, occasion_year: 2023 }, ['anna'], { checkStash: false })
  expect(questions).toEqual([])
})

test('choosing the similar gift while editing saves nothing and says which one it is', async () => {
  gifts = [
    gift({ id: 'twin', ...scarf, room_ids: ['anna'] }),
    gift({ id: 'edited', ...scarf, name: 'Shawl', room_ids: ['anna'] }),
  ]
  decision = 'use_existing'
  const [, edited] = gifts
  const chosen = await updateGift('edited', { name: 'scarf' }, ['anna'], edited?.updated_at)
  // The new name matches `twin` despite its small letter. The result is that other gift, so
  // callers compare ids to learn that their own was not changed.
  expect([chosen.id, questions, writes]).toEqual(['twin', ['twin'], 0])
})

test('a gift that is to buy again forgets its purchase', async () => {
  const bought = { status: 'bought', actual_price: 5, ordered: true, tags: ['given', 'mine'] } as const
  gifts = [gift({ ...bought, tags: [...bought.tags], storage_location: 'Loft' })]
  const saved = await updateGift('gift', { status: 'need_to_get' }, null, gifts[0]?.updated_at)
  // The tag `given` goes along with the purchase, while the person's own tag `mine` stays.
  expect(saved).toMatchObject({ actual_price: null, ordered: false, storage_location: null, tags: ['mine'] })
})

test('a change that lost its race is told, and changes nothing', async () => {
  gifts = [gift()]
  const before = structuredClone(gifts)
  await expect(updateGift('gift', { name: 'Hat' }, null, 'old')).rejects.toBeInstanceOf(
    DataIntegrityConflictError,
  )
  await expect(deleteGift('gift', 'old')).rejects.toBeInstanceOf(DataIntegrityConflictError)
  await expect(deleteGift('gift', null)).rejects.toThrow('revision is missing')
  expect(gifts).toEqual(before)
})

test('a wedding gift is saved for each of its people or for none, also when an answer gets lost', async () => {
  const add = (roomIds: string[], recipientMode: 'joint' | 'separate' = 'separate') =>
    createUpcomingOccasionGifts('household', 'wedding', { values: scarf, roomIds, recipientMode })
  loseAnswerFor = 'ben'
  const made = await add(['anna', '', 'ben', 'anna', 'cleo'])
  // Five entries make three gifts: the empty id and the second Anna are dropped. Ben's answer is
  // lost, but reading finds his gift, so it is among the results.
  expect(made.map(({ room_ids }) => room_ids)).toEqual([['anna'], ['ben'], ['cleo']])
  expect(await add(['anna', 'ben'], 'joint')).toMatchObject([{ room_ids: ['anna', 'ben'] }])
  await expect(add([''])).rejects.toThrow('Choose who this gift is for.')

  gifts = []
  writes = 0
  failFor = 'ben'
  await expect(add(['anna', 'ben', 'cleo'])).rejects.toThrow('The network request failed.')
  // The one write is Anna's, which was deleted again when Ben's failed. Had Cleo's been saved as
  // well, the count would be 2.
  expect([gifts, writes]).toEqual([[], 1])
})

/** A gift as somebody sees it, and as the backend has it. */
function seenGift(about: Partial<Item>, stored: Partial<Item> = {}) {
  const seen = gift(about)
  gifts = [structuredClone({ ...seen, ...stored })]
  return seen
}

test('presses on one gift follow each other, each on top of the one before', async () => {
  const seen = seenGift({ id: 'pressed', tags: ['mine'] })
  // Passing a function matters: it gets the tags as they are when its turn comes. A list built
  // from `seen` up front would hold `mine` and one new tag, and the last press would wipe out the
  // other.
  const tag = (tag: string) => changeGift(seen, ({ tags }) => ({ tags: [...tags, tag] }))
  await Promise.all([changeGift(seen, { notes: 'Blue' }), tag('soft'), tag('warm')])
  expect(gifts).toMatchObject([{ notes: 'Blue', tags: ['mine', 'soft', 'warm'] }])
})

test('what somebody else changed first stands in the way of this one save alone', async () => {
  const seen = seenGift({ id: 'contested' }, { name: 'Shawl', updated_at: 'theirs' })
  const results = [
    resultOf(() => changeGift(seen, { name: 'Hat' })),
    resultOf(() => createGift('household', scarf)),
  ]
  // Both sides changed the name, so the edit is refused and their `Shawl` stays. The new gift
  // started alongside it is saved all the same.
  expect(await Promise.all(results)).toMatchObject([{ ok: false, why: 'overtaken' }, { ok: true }])
  expect(gifts).toContainEqual(expect.objectContaining({ id: 'contested', name: 'Shawl' }))
})

test('that a gift is gone is an answer, and all that somebody wanted who deletes it', async () => {
  const seen = seenGift({ id: 'gone' })
  gifts = []
  for (const change of [{ notes: 'Blue' }, { status: 'need_to_get' } as const]) {
    expect(await resultOf(() => changeGift(seen, change))).toMatchObject({ ok: false, why: 'gone' })
  }
  // Changing a missing gift fails, but deleting one succeeds, since what was wanted is already so.
  expect(await resultOf(() => removeGift(seen))).toMatchObject({ ok: true })
})

test('a change whose answer got lost is done', async () => {
  const seen = seenGift({ id: 'changed', room_ids: ['anna'] })
  loseAnswerFor = 'ben'
  expect(await changeGift(seen, { name: 'Hat' }, ['ben'])).toMatchObject({ name: 'Hat', room_ids: ['ben'] })
  failFor = 'cleo'
  // This request never arrived. The name matches already, but the gift is still for Ben, so
  // reading it again must not pass for success.
  await expect(changeGift(seen, { name: 'Hat' }, ['cleo'])).rejects.toThrow('network')
})

test('editing a gift keeps the photo and receipt that this device has no copy of', async () => {
  const files = { image: 'gift-photo:1', receipt_image: 'receipt-photo:1' }
  const seen = seenGift({ id: 'copied' }, files)
  // The nulls repeat what this device saw and aren't a wish to remove the files, so the stored
  // references have to outlast the save.
  await changeGift(seen, { image: null, receipt_image: null, notes: 'Blue' })
  expect(gifts).toMatchObject([{ ...files, notes: 'Blue' }])
})

test('what somebody else has done already counts as done, and nothing goes a step further', async () => {
  const theirs = (id: string, latest: Partial<Item>) => seenGift({ id }, { ...latest, updated_at: 'theirs' })
  const markReturned = (now: Item) => buildReturnStagePatch(now, 'returned')
  const returned = ['return_stage:returned', 'wrapping:not_required']
  // The stored gift has a newer revision but already says what was wanted, so this resolves
  // without a write, as the count at the end confirms.
  expect(await changeGift(theirs('returned', { tags: returned }), markReturned)).toMatchObject({
    tags: returned,
  })
  for (const latest of [{ tags: ['return_stage:refund_pending'] }, { name: 'Hat' }]) {
    const gift = theirs(JSON.stringify(latest), latest)
    await expect(changeGift(gift, markReturned)).rejects.toBeInstanceOf(DataIntegrityConflictError)
  }

  // Of two purchases one is too many, whatever they cost.
  const buy = (now: Item) => buildMarkBoughtPatch(now, 6)
  // The stored purchase has the same price as the new one, 6, and is still a conflict: unlike a
  // return stage, a matching purchase may be a second one.
  await expect(changeGift(theirs('bought', buy(gift())), buy)).rejects.toBeInstanceOf(
    DataIntegrityConflictError,
  )
  expect(writes).toBe(0)
})

test('products of the excluded marketplace are refused, which leaves no doubt', async () => {
  for (const from of [{ retailer_name: 'Ali-Express' }, { source_url: 'https://m.aliexpress.com/item/1' }]) {
    const result = await resultOf(() => createGift('household', { ...scarf, ...from }))
    // `failed` and not `unconfirmed`: the refusal comes before anything is sent to be saved, so
    // the person can be told plainly that the gift isn't there.
    expect(result).toMatchObject({ why: 'failed' })
    expect(describeRecoveryAction(!result.ok && result.error)).toContain('cannot be added')
  }
  expect(writes).toBe(0)
})
