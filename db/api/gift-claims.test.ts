/*
 * Plays several members of one household against the database calls that claim a gift, release it
 * and list the claims, and checks what each side is told. Every test builds its own household, so
 * claims never leak from one to the next. The list is read back as a chosen planner, because its
 * answer depends on who asks. Races come from starting two calls without waiting for the first,
 * and changes that must work outside the API are run as plain SQL through asOwner.
 */
import { expect, test } from 'vitest'
import { asOwner, household, type Planner } from '~/tests/household'

interface Claims {
  /**
   * False both for a stranger to the household and for a household of one. An empty list beside
   * true means that nobody has claimed anything the asker may see.
   */
  coordination_enabled: boolean
  claims: { item_id: string; claimed_at: string; is_mine: boolean; can_release: boolean }[]
}

/**
 * The parameter hides the imported household function in here: it is the id, not the object which
 * that function resolves to.
 */
const claims = (planner: Planner, household: string) =>
  planner.calls<Claims>('get_household_gift_claims', { _household_id: household })
const claim = (planner: Planner, gift: { id: string }) =>
  planner.calls('claim_household_gift', { _item_id: gift.id })
const release = (planner: Planner, gift: { id: string }) =>
  planner.calls('release_household_gift_claim', { _item_id: gift.id })

/**
 * The starting point of a gift that can be claimed. Tests spread their own values over it, so a
 * refusal comes from the one thing they changed.
 */
const toBuy = { status: 'need_to_get' }

test('one person buys a gift, and the others know that somebody does', async () => {
  const { id, anna, ben, cleo, mum } = await household()
  const gift = await anna.adds(toBuy, [mum])
  const claimed = { claimed: true, coordination_enabled: true }
  expect(await claim(ben, gift)).toEqual(claimed)
  // Claiming again what is already yours gives the same answer and no error, so a repeated request
  // does no harm.
  expect(await claim(ben, gift)).toEqual(claimed)
  await expect(claim(cleo, gift)).rejects.toThrow('already buying this gift')

  const seenBy = async (planner: Planner) => (await claims(planner, id)).claims
  const shown = { item_id: gift.id, claimed_at: expect.stringMatching(/^\d{4}-/) }
  // One claim, three answers: Ben holds it, Anna may release it although it isn't hers, and Cleo
  // may only know of it.
  expect(await seenBy(ben)).toEqual([{ ...shown, is_mine: true, can_release: true }])
  expect(await seenBy(anna)).toEqual([{ ...shown, is_mine: false, can_release: true }])
  expect(await seenBy(cleo)).toEqual([{ ...shown, is_mine: false, can_release: false }])

  // A release that isn't allowed answers false instead of throwing, and leaves the claim in place:
  // Anna's release right after still finds it.
  expect(await release(cleo, gift)).toEqual({ released: false })
  expect(await release(anna, gift)).toEqual({ released: true })
  expect(await claims(ben, id)).toEqual({ coordination_enabled: true, claims: [] })
})

test('of two who claim a gift at the same moment, one gets it', async () => {
  const { id, anna, ben, mum } = await household()
  // A single pair might happen to run one after the other and pass without any locking. A hundred
  // pairs, each on a gift of its own, make a real overlap likely.
  await Promise.all(
    Array.from({ length: 100 }, async () => {
      const gift = await anna.adds(toBuy, [mum])
      // One of the two has to fail, so allSettled is needed; Promise.all would throw at that
      // rejection. The states are sorted because either person may win.
      const answers = await Promise.allSettled([claim(anna, gift), claim(ben, gift)])
      expect(answers.map((answer) => answer.status).sort()).toEqual(['fulfilled', 'rejected'])
    }),
  )
  expect((await claims(anna, id)).claims).toHaveLength(100)
})

test('of a claim and a purchase by somebody else at the same moment, one counts', async () => {
  const { id, anna, ben, mum } = await household()
  await Promise.all(
    Array.from({ length: 50 }, async () => {
      const gift = await anna.adds(toBuy, [mum])
      const answers = await Promise.allSettled([claim(ben, gift), anna.changes(gift, { status: 'bought' })])
      // If the claim comes first, the purchase runs into it; if the purchase comes first, there is
      // nothing left to claim.
      expect(answers.map((answer) => answer.status).sort()).toEqual(['fulfilled', 'rejected'])
    }),
  )
  const reserved = (await claims(anna, id)).claims.map(({ item_id }) => item_id)
  const toBuyStill = (await anna.gifts()).filter(({ status }) => status !== 'bought')
  // Compares the outcome with the stored state. If 20 of the 50 purchases win, the other 30 gifts
  // must still be unbought and exactly those 30 must be claimed.
  expect(reserved.sort()).toEqual(toBuyStill.map((gift) => gift.id).sort())
})

test('what somebody reserved is bought by nobody else, unless that somebody has bought it', async () => {
  const { anna, ben, mum } = await household()
  const bought = { status: 'bought' }
  const add = async () => {
    const gift = await anna.adds(toBuy, [mum])
    await claim(ben, gift)
    return gift
  }
  const gift = await add()
  // The new name is sent along with the purchase and refused with it. Sent alone on the next line
  // it passes, so a claim blocks buying and not other edits.
  await expect(anna.changes(gift, { ...bought, name: 'Hat' })).rejects.toThrow('already buying this gift')
  const renamed = await anna.changes(gift, { name: 'Hat' })
  expect(await anna.changes(renamed, { ...bought, purchased_by_other: true })).toMatchObject(bought)
  // Needs a fresh gift, since the first one is bought by now.
  expect(await ben.changes(await add(), bought)).toMatchObject(bought)
})

test.each([
  ['an idea', { status: 'inspiration' }],
  ['bought', { status: 'bought' }],
  ['in the stash', { is_stash: true }],
  ['an extra expense', { is_extra_expense: true }],
  ['handmade', { gift_type: 'handmade' }],
  ['for nobody yet', {}, []],
])("a gift that is %s can't be claimed", async (_kind, values, people?: string[]) => {
  const { anna, mum } = await household()
  // An explicit empty list of people stays empty, because ?? falls back to Mum only when the row
  // has no third value. The gift is added before expect runs, so a failure there fails the test
  // and can't pass for the refusal.
  await expect(claim(anna, await anna.adds({ ...toBuy, ...values }, people ?? [mum]))).rejects.toThrow(
    'no longer available to claim',
  )
})

test.each([
  ['is bought', "update items set status = 'bought' where id = $1"],
  ['becomes handmade', "update items set gift_type = 'handmade' where id = $1"],
  ['is for nobody any more', 'delete from item_recipients where item_id = $1'],
  ['goes to the stash', 'update items set is_stash = true where id = $1'],
  ['is deleted', 'delete from items where id = $1'],
  [
    'is kept from its buyer',
    `insert into kept_from_readers
    select household_id, room_id, address_hash(email) from item_recipients, users where item_id = $1 and id = $2`,
  ],
  ['loses its buyer', 'delete from household_members where user_id = $2 and $1::uuid is not null'],
])('a claim ends when its gift %s, whoever sees to it', async (_event, event) => {
  const { id, anna, ben, mum } = await household()
  // Anna's claim on the second gift is the control: it must outlive every event, or ending all
  // claims of the household would pass too.
  const [gift, other] = [await anna.adds(toBuy, [mum]), await anna.adds(toBuy, [mum])]
  await claim(ben, gift)
  await claim(anna, other)
  // Postgres refuses a statement given more values than it has placeholders, so Ben's id goes
  // along only where $2 occurs. That is also why the last event mentions $1 in a condition that is
  // always true.
  await asOwner((query) => query(event, event.includes('$2') ? [gift.id, ben.id] : [gift.id]))
  expect((await claims(anna, id)).claims).toMatchObject([{ item_id: other.id }])
})

test('a claim ends when its gift comes to be for somebody kept from its buyer, and not with other people', async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const gift = await anna.adds(toBuy, [dad])
  // Cleo is kept from gifts for Dad, so the gift has to move to Mum before she can claim it.
  const seen = await anna.changes(gift, {}, [mum])
  await claim(cleo, seen)
  const renamed = await anna.changes(seen, { name: 'Hat' }, [mum])
  expect((await claims(anna, id)).claims).toHaveLength(1)
  // Mum is still among the people; adding one person whose gifts Cleo may not see is enough to end
  // her claim.
  await anna.changes(renamed, {}, [mum, dad])
  expect((await claims(anna, id)).claims).toEqual([])
})

test('nobody learns of claims on gifts kept from them, and somebody alone needs none', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const hidden = await anna.adds(toBuy, [mum, dad])
  await claim(ben, hidden)
  expect((await claims(anna, id)).claims).toHaveLength(1)
  expect((await claims(cleo, id)).claims).toEqual([])
  // Cleo gets the message for a gift that can't be claimed, not the one about somebody buying it,
  // which would tell her of Ben's claim.
  await expect(claim(cleo, hidden)).rejects.toThrow('no longer available to claim')
  expect(await release(cleo, hidden)).toEqual({ released: false })

  const stranger = await household()
  expect(await claims(stranger.anna, id)).toEqual({ coordination_enabled: false, claims: [] })

  await asOwner((query) =>
    query("delete from household_members where household_id = $1 and role <> 'owner'", [id]),
  )
  // With nobody left to coordinate with, a claim is no error but is not recorded either.
  expect(await claim(anna, hidden)).toEqual({ claimed: false, coordination_enabled: false })
})

test('whoever marks a gift as bought is remembered while one of us counts as its buyer', async () => {
  const { anna, ben, mum } = await household()
  const buyer = (gift: { id: string }) =>
    asOwner((query) => query('select buyer_user_id from gift_purchases where item_id = $1', [gift.id]))
  const bought = await ben.changes(await anna.adds(toBuy, [mum]), { status: 'bought' })
  // A later edit by Anna must not make her the buyer; the purchase stays with Ben until it is
  // marked as made by somebody else.
  const wrapped = await anna.changes(bought, { wrapped: true })
  expect(await buyer(bought)).toEqual([{ buyer_user_id: ben.id }])
  await anna.changes(wrapped, { purchased_by_other: true })
  expect(await buyer(bought)).toEqual([])
})
