/*
 * Checks what moves into Ben's own household when he leaves Anna's: gifts bought from a wishlist,
 * and the photos and receipts on them and on his wishes. `together` builds the situation and
 * returns closures over the same ids, so each test picks its own order of buying, saving and
 * removing. Two tests run one step after another; the other two start the removal and a purchase
 * or a saved wish inside each other's open transaction.
 */
import { randomUUID } from 'node:crypto'
import { setTimeout } from 'node:timers/promises'
import { expect, inject, test } from 'vitest'
import type { Query } from '~/server/database/database'
import { somebody, testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { invite, take } from '~/tests/shares'

/** Ben plans with Anna, has a planner of his own, and may look at what Dora wishes for. */
async function together() {
  const home = await household()
  const { anna, ben, id, mum } = home
  // The household that Ben falls back on. Its id is what the moved gifts and photo paths are
  // checked against.
  const own = await ben.calls<string>('ensure_default_household')
  const dora = await somebody()
  await take(ben, await invite({ kind: 'wishlist', owner_user_id: dora.id }))
  const teapot = randomUUID()
  await asOwner((query) =>
    query(`insert into personal_wishlist_items (id, user_id, name) values ($1, $2, 'Teapot')`, [
      teapot,
      dora.id,
    ]),
  )
  // Every call buys the same teapot for Mum with a fresh id, so two calls differ in the year. The
  // outcome comes back as a row, which lets a refused purchase be compared like a successful one.
  const buys = (year: number) =>
    ben.does((query) =>
      query<{ outcome: string }>(
        `select access.buy_wish($1, $2, $3, $4, 'christmas', $5, true, $6) as outcome`,
        [dora.id, teapot, id, mum, year, randomUUID()],
      ),
    )
  // Removal takes the id of the membership row, not that of the user, so it is looked up first,
  // with the owner's rights.
  const removesBen = async () => {
    const [member] = await asOwner((query) =>
      query<{ id: string }>('select id from household_members where household_id = $1 and user_id = $2', [
        id,
        ben.id,
      ]),
    )
    await anna.calls('remove_household_member', { _household_id: id, _member_id: member?.id })
  }
  // The path starts with the id of the household, then names the user who took the photo. The
  // first part is what has to change when the photo moves.
  const takesPhoto = async () => {
    const path = `${id}/${ben.id}--${randomUUID()}.png`
    await ben.does((query) =>
      query(`insert into gift_files (path, content_type, bytes) values ($1, 'image/png', 'x')`, [path]),
    )
    return path
  }
  // Fixed once per setup, so saving again addresses the same wish instead of adding another.
  const wish = randomUUID()
  // With null for the photo, the image is null too and the wish is saved without one.
  const wishes = (query: Query, photo: string | null) =>
    query(
      `select api.save_personal_wishlist_item(null, 'Kite', $1, null, null, null, null, null, null, $2)`,
      [photo && `gift-photo:${photo}`, wish],
    )
  /** The photos that Ben's wishes have, and where they are. */
  const photosOfWishes = () =>
    ben.does((query) =>
      query(`select path from gift_files, jsonb_array_elements(api.list_personal_wishlist()) wish
        where wish ->> 'image' = 'gift-photo:' || path`),
    )
  // The query selects no columns; the number of rows is enough to tell whether a claim exists.
  const isTaken = async () => {
    const claims = await asOwner((query) =>
      query('select from wishlist_claims where wishlist_item_id = $1', [teapot]),
    )
    return claims.length > 0
  }
  return { ...home, own, buys, removesBen, takesPhoto, wishes, photosOfWishes, isTaken }
}

/**
 * The households are dealt with first, in a call of their own that has ended before the account is
 * deleted.
 */
const deletesAccount = async ({ id }: { id: string }) => {
  await asOwner((query) => query('select access.empty_some_households($1)', [id]))
  await (await testDatabase()).alone((query) => query('select access.delete_account($1)', [id]))
}

test.each(['is removed', 'loses the household'])(
  'whoever %s keeps the gifts that only they saw, in their own stash',
  async (way) => {
    const { anna, ben, id, mum, own, buys, removesBen, takesPhoto, isTaken } = await together()
    // The first photo ends up on two gifts, one that everybody sees and one that is Ben's own. It
    // therefore has to be in both households after a removal.
    const [photo, receipt, ofWish] = [await takesPhoto(), await takesPhoto(), await takesPhoto()]
    // One year is long past and one far ahead, so that one gift counts as given afterwards and the
    // other does not.
    await buys(2020)
    await buys(2099)
    await ben.adds({ name: 'Seen by all', image: `gift-photo:${photo}` }, [mum])
    await asOwner(async (query) => {
      // The year picks the 2099 gift alone. Its occasion becomes a birthday here, yet Christmas is
      // expected after the move.
      await query(
        `update items set image = $2, receipt_image = $3, price = 20, notes = repeat('x', 4000), occasion = 'birthday'
         where private_owner_user_id = $1 and occasion_year = 2099`,
        [ben.id, `gift-photo:${photo}`, `receipt-photo:${receipt}`],
      )
      await query(`insert into personal_wishlist_items (user_id, name, image) values ($1, 'Kite', $2)`, [
        ben.id,
        `gift-photo:${ofWish}`,
      ])
      // A full planner at home keeps nobody in a household.
      await query('insert into full_accounts values ($1)', [ben.id])
      // The share belongs to the household that Ben goes to. Its list repeats one id 200000 times,
      // which at 16 bytes each is about 3.2 MB before any compression.
      await query(
        `insert into shares (
           kind, owner_user_id, household_id, plan_kind, email, token_hash, expires_at, permission_level, room_ids)
         values (
           'plan', $1, $2, 'christmas', 'aunt@example.test', gen_random_uuid()::text::bytea, '2099-01-01', 1,
           array_fill(gen_random_uuid(), array[200000]))`,
        [ben.id, own],
      )
      await query('select access.finish_plans(now())')
    })

    if (way === 'is removed') await removesBen()
    else await deletesAccount(anna)

    // False sorts before true, so the gift without the given tag comes first, as in the expected
    // list.
    const gifts = await ben.does((query) =>
      query<{ id: string }>(`select * from api.items order by tags::text like '%given%'`),
    )
    // Mum stays behind with the old household, so the gifts arrive without recipients and in the
    // stash.
    const bought = {
      name: 'Teapot',
      household_id: own,
      occasion: 'christmas',
      is_stash: true,
      status: 'bought',
      item_recipients: [],
    }
    // Replaces the first occurrence of the old id, which is the start of the path; the user and
    // the random part stay as they were.
    const moved = (path: string) => path.replace(id, own)
    // An array must match in length too, so the gift that everybody saw may not turn up among
    // Ben's.
    expect(gifts).toMatchObject([
      {
        ...{ ...bought, price: '20', tags: ['capture_source:shared_wishlist'] },
        ...{ image: `gift-photo:${moved(photo)}`, receipt_image: `receipt-photo:${moved(receipt)}` },
      },
      // Nobody waits for last year's present.
      { ...bought, tags: ['capture_source:shared_wishlist', 'gift:given'] },
    ])
    const files = await ben.does((query) => query<{ path: string }>('select path from gift_files'))
    expect(files.map(({ path }) => path).sort()).toEqual([photo, receipt, ofWish].map(moved).sort())
    // Others still see it on a gift of theirs.
    if (way === 'is removed')
      expect(
        await anna.does((query) => query('select from gift_files where path = $1', [photo])),
      ).toHaveLength(1)

    // The claim on Dora's teapot outlives the move and ends with the gifts that stand for it, so
    // that the teapot can be free again.
    expect(await isTaken()).toBe(true)
    await ben.does((query) => query('delete from api.items'))
    expect(await isTaken()).toBe(false)
  },
)

test.runIf(inject('postgres'))('nothing stays behind that is bought while its buyer is removed', async () => {
  const { anna, ben, id, own, buys, isTaken } = await together()
  // Kept outside the transaction, because the purchase may be able to finish only after the
  // removal is committed.
  let buying: ReturnType<typeof buys> | undefined
  await anna.does(async (query) => {
    await query(
      `select api.remove_household_member(household_id, id) from api.household_members
       where household_id = $1 and user_id = $2`,
      [id, ben.id],
    )
    buying = buys(2099)
    // Gives the purchase half a second to reach the point where it waits. Awaiting it alone could
    // hang, as it may be waiting for this very transaction to end.
    await Promise.race([buying, setTimeout(500)])
  })
  expect(await buying).toEqual([{ outcome: 'no_person' }])
  expect(await isTaken()).toBe(false)
  expect(await ben.does((query) => query('select from api.items where household_id = $1', [own]))).toEqual([])
})

test('a wish that is saved after its owner was removed takes its photo home, and no one else’s', async () => {
  const { anna, ben, id, own, removesBen, takesPhoto, wishes, photosOfWishes } = await together()
  const photo = await takesPhoto()
  // Lies in the same old household but carries Anna's id, so a wish of Ben's must not take it
  // along.
  const annas = `${id}/${anna.id}--${randomUUID()}.png`
  await anna.does((query) =>
    query(`insert into gift_files (path, content_type, bytes) values ($1, 'image/png', 'x')`, [annas]),
  )
  await removesBen()
  // An older form may name the photo again that came home by then.
  for (const _ of ['saved', 'saved once more']) await ben.does((query) => wishes(query, photo))
  // One row after two saves: the old path still leads to the moved photo, and the second save
  // neither fails nor doubles it.
  expect(await photosOfWishes()).toEqual([{ path: expect.stringContaining(own) }])
  await expect(ben.does((query) => wishes(query, annas))).rejects.toThrow('of another household')
  // The refused save leaves the wish with the photo that it had.
  expect(await photosOfWishes()).toEqual([{ path: expect.stringContaining(own) }])
})

test.runIf(inject('postgres')).each(['changed', 'added'])(
  'a wish that is %s while its owner is removed keeps its photo',
  async (how) => {
    const { ben, own, removesBen, takesPhoto, wishes, photosOfWishes } = await together()
    const photo = await takesPhoto()
    // Saved without a photo first, the wish is updated in the transaction below; otherwise it is
    // inserted there.
    if (how === 'changed') await ben.does((query) => wishes(query, null))
    let removing: Promise<void> | undefined
    await ben.does(async (query) => {
      await wishes(query, photo)
      // Starts while the wish is saved but not yet committed, so the removal has to cope with a
      // photo whose use it may not see yet.
      removing = removesBen()
      await Promise.race([removing, setTimeout(500)])
    })
    // Only now can a removal that waited for the wish go through; its errors surface here as well.
    await removing
    expect(await photosOfWishes()).toEqual([{ path: expect.stringContaining(own) }])
  },
)
