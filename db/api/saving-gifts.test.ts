/*
 * Checks what the database keeps, corrects or refuses when planners save gifts. `sledge` fills in
 * nearly every field, so that a rule which clears something has something to clear, and its
 * `Required` type stops compiling when `ItemValues` gains a field that is missing here. A change
 * is made from the gift as the planner last saw it, so tests pass on the result of one save to the
 * next and use an older copy on purpose to provoke a refusal.
 */
import { expect, test } from 'vitest'
import { buildClearPurchasePatch } from '~/app/planning/gifts/purchase'
import type { ItemValues } from '~/app/planning/records'
import { asOwner, household, recipients } from '~/tests/household'

/**
 * One message for a gift that changed, one that is gone and one that is hidden, so that it does
 * not give away which it was.
 */
const lostRace = 'TOV_DATA_INTEGRITY_CONFLICT'

/** Every detail that people can give, each with something to lose. */
const sledge: Required<ItemValues> = {
  name: 'Sledge',
  price: 30.5,
  actual_price: 25,
  price_ex_vat: true,
  quantity: 2,
  status: 'bought',
  gift_type: 'main_present',
  is_stash: true,
  is_extra_expense: true,
  expense_type: 'other',
  tags: ['wood', ' Given ', 'return_stage:refunded', 'wrapping:not_required'],
  occasion: 'christmas',
  occasion_year: 2026,
  gift_year: 2026,
  // Needs another occasion than Christmas, and there is none here.
  upcoming_occasion_id: null,
  retailer_name: 'Toys',
  retailer_url: 'https://toys.example/sledge',
  source_url: 'https://toys.example',
  brand: 'Davos',
  image: 'https://toys.example/1.jpg',
  images: ['https://toys.example/2.jpg'],
  description: 'Red',
  notes: 'Ash',
  selected_options: { size: 'L' },
  purchase_date: '2026-12-01',
  purchased_by_other: true,
  purchased_by_other_name: 'Gran',
  purchased_by_other_date: '2026-12-02',
  ordered: true,
  ordered_date: '2026-12-03',
  delivered: true,
  delivered_date: '2026-12-04',
  wrapped: true,
  wrapped_date: '2026-12-05',
  storage_location: 'Loft',
  receipt_image: 'https://toys.example/receipt',
  return_by: '2027-01-31',
  return_resolved: true,
  reminder_date: '2026-12-20',
  reminder_note: 'Wax',
  enrichment_status: 'pending',
  enrichment_error: 'No answer',
}

test('every detail people give is kept, and nothing that is for the server to say', async () => {
  const { id, anna, mum } = await household()
  // Sent along with the details, none of these may arrive: `kept` expects the real household and
  // no private owner, and the unknown field must not make the save fail.
  const forged = {
    id: mum,
    household_id: mum,
    private_owner_user_id: anna.id,
    created_at: '2000-01-01',
    updated_at: '2000-01-01',
    unheard_of: 1,
  }
  // The prices come back as text, so 30.5 is compared as '30.5'.
  const kept = { ...sledge, price: '30.5', actual_price: '25', household_id: id, private_owner_user_id: null }
  expect(await anna.adds({ ...sledge, ...forged })).toMatchObject(kept)

  // For these, null means the default and not nothing. Where nothing was said of the status, it
  // becomes 'inspiration'.
  const plain = await anna.adds({ tags: null, quantity: null, images: null, occasion: null })
  expect(plain).toMatchObject({
    tags: [],
    quantity: 1,
    images: [],
    occasion: 'christmas',
    status: 'inspiration',
  })
  const changed = await anna.changes(plain, { ...sledge, ...forged })
  expect(changed).toMatchObject({ ...kept, id: plain.id, created_at: plain.created_at })
  // For a note, on the other hand, null clears it and leaves the rest alone.
  expect(await anna.changes(changed, { notes: null })).toMatchObject({ ...kept, notes: null })
})

test.each([
  [
    'a gift back on the list has nothing bought about it',
    { status: 'need_to_get' },
    { ...buildClearPurchasePatch(sledge.tags), price: '30.5', reminder_note: 'Wax' },
  ],
  ['what was delivered was ordered', { ordered: false, delivered: true }, { ordered: true }],
  ['a date goes with its fact', { wrapped: false }, { wrapped_date: null, ordered_date: '2026-12-03' }],
  [
    'nobody orders or returns what they made',
    { gift_type: 'handmade' },
    {
      ordered: false,
      ordered_date: null,
      delivered: false,
      delivered_date: null,
      return_by: null,
      wrapped: true,
    },
  ],
  ['only Christmas has a gift year', { occasion: 'birthday' }, { gift_year: null, occasion_year: 2026 }],
])('%s', async (_rule, patch, outcome) => {
  const { anna } = await household()
  // Only the fields named in the outcome are compared. With `wrapped: false`, for example, the
  // date 2026-12-05 must become null, while the order keeps its 2026-12-03.
  expect(await anna.changes(await anna.adds(sledge), patch)).toMatchObject(outcome)
})

test('a gift whose link told no price needs no further look once it has one', async () => {
  const { anna } = await household()
  const unread = { enrichment_status: 'partial', enrichment_error: 'No price' } as const
  const kite = await anna.adds({ name: 'Kite', ...unread })
  // A new name does not supply what was missing, so the state stays. Only the price settles it.
  const renamed = await anna.changes(kite, { name: 'Red kite' })
  expect(renamed).toMatchObject(unread)
  const settled = { enrichment_status: null, enrichment_error: null }
  expect(await anna.changes(renamed, { price: 12 })).toMatchObject(settled)
})

test('a gift is for the people named, in their order, and the first is its primary person', async () => {
  const { anna, mum, dad } = await household()
  // Dad is named twice and counts once, at his first place, so he stays the primary person.
  const joint = await anna.adds({}, [dad, mum, dad])
  expect(joint.item_recipients).toEqual(recipients(dad, mum))
  // Nothing but the order differs, yet that is a change, and whoever holds the older copy has to
  // be able to notice it.
  const turned = await anna.changes(joint, {}, [mum, dad])
  expect(turned.item_recipients).toEqual(recipients(mum, dad))
  expect(turned.updated_at).not.toBe(joint.updated_at)

  // Leaving out the list keeps the people as they are, while the empty list below takes them all
  // away.
  const renamed = await anna.changes(turned, { name: 'Hat' })
  expect(renamed).toMatchObject({ name: 'Hat', item_recipients: recipients(mum, dad) })
  expect((await anna.changes(renamed, {}, [])).item_recipients).toEqual([])
})

test('a gift that changed since it was last seen, or that is gone, stays as it is', async () => {
  const { anna, ben, mum, dad } = await household()
  const seen = await anna.adds({}, [mum])
  const saved = await ben.changes(seen, { name: 'Mittens' })
  // Anna still holds the copy from before Ben saved. Neither her name nor her person may get
  // through, so the gift equals what Ben saved.
  await expect(anna.changes(seen, { name: 'Gloves' }, [dad])).rejects.toThrow(lostRace)
  expect(await anna.sees(seen.id)).toEqual(saved)
  await anna.does((query) => query('delete from api.items where id = $1', [seen.id]))
  await expect(ben.changes(saved, { name: 'Gloves' })).rejects.toThrow(lostRace)
})

test('nobody saves a gift for a person kept from them, nor learns that there is one', async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const joint = await anna.adds({}, [mum, dad])
  const seen = await anna.adds({}, [mum])
  expect(await cleo.gifts()).toEqual([seen])

  const stranger = await household()
  const nobody = crypto.randomUUID()
  // One gift exists but is also for Dad, the other has an id that no gift has. Cleo must get the
  // same answer to both.
  for (const hidden of [joint, { ...joint, id: nobody }]) {
    await expect(cleo.changes(hidden, { name: 'Hat' })).rejects.toThrow(lostRace)
  }
  // Somebody hidden, somebody who does not exist and somebody in another household. The messages
  // are collected to see that they are one and the same.
  const refusals = [dad, nobody, stranger.mum].map((person) =>
    cleo.adds({}, [mum, person]).then(
      () => 'saved',
      (error) => error.message,
    ),
  )
  expect(new Set(await Promise.all(refusals)).size).toBe(1)
  await expect(cleo.changes(seen, {}, [dad])).rejects.toThrow('row-level security')
  await expect(
    stranger.anna.calls('create_item_with_recipients_atomic', {
      _household_id: id,
      _values: { name: 'Hat' },
      _room_ids: [],
    }),
  ).rejects.toThrow('row-level security')
  // Still the two from the start, so none of the attempts above was saved, which equal answers
  // alone would not show.
  expect(await anna.gifts()).toHaveLength(2)
})

test("a name from the family link is the owner's alone to see and to change", async () => {
  const { anna, ben } = await household()
  const { id } = await anna.adds({ ...sledge, purchased_by_other_name: 'Gran' })
  await asOwner((query) => query('update items set purchased_through_link = true where id = $1', [id]))
  const seen = await ben.sees(id)
  expect(seen.purchased_by_other_name).toBeNull()
  // Ben sends back the null that he was shown. Taken at its word, it would wipe out a name he
  // never saw.
  await ben.changes(seen, { notes: 'Oak', purchased_by_other_name: null })
  const kept = await anna.sees(id)
  expect(kept).toMatchObject({ notes: 'Oak', purchased_by_other_name: 'Gran' })
  // Once Anna has typed a name herself it is an ordinary detail, and Ben sees it.
  await anna.changes(kept, { purchased_by_other_name: 'Granny' })
  expect(await ben.sees(id)).toMatchObject({ purchased_by_other_name: 'Granny' })
})

test('a gift shows only photos and receipts of its own household', async () => {
  const { id, anna } = await household()
  const elsewhere = crypto.randomUUID()
  // The same household id in capitals still counts as its own.
  const gift = await anna.adds({ image: `gift-photo:${id.toUpperCase()}/a.jpg` })
  await expect(anna.changes(gift, { receipt_image: `receipt-photo:${elsewhere}/a.jpg` })).rejects.toThrow(
    'photo',
  )
  await expect(anna.adds({ image: `gift-photo:${elsewhere}/a.jpg` })).rejects.toThrow('photo')
})

test('of two people who change a gift at the same moment, one is told', async () => {
  const { anna, ben, mum, dad } = await household()
  // A hundred gifts side by side give the two saves many chances to overlap. Each pair starts from
  // the same copy, so only one of them may win however they fall.
  await Promise.all(
    Array.from({ length: 100 }, async () => {
      const seen = await anna.adds({}, [mum])
      const saves = await Promise.allSettled([
        anna.changes(seen, { name: 'Hat' }, [mum, dad]),
        ben.changes(seen, { name: 'Cap' }, [dad]),
      ])
      const [saved, ...more] = saves.flatMap((save) => (save.status === 'fulfilled' ? [save.value] : []))
      expect(more).toEqual([])
      expect(saves).toContainEqual({
        status: 'rejected',
        reason: expect.objectContaining({ message: lostRace }),
      })
      // Name and people must come from the same save: 'Hat' goes with Mum and Dad, 'Cap' with Dad
      // alone. Any other pairing would be a mixture of both.
      expect(saved?.item_recipients).toEqual(saved?.name === 'Hat' ? recipients(mum, dad) : recipients(dad))
    }),
  )
  expect(await anna.gifts()).toHaveLength(100)
})
