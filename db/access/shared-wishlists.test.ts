/*
 * Checks what happens when people buy from a wishlist that was shared with them: who may buy, who
 * learns of it, and how long a wish counts as taken. Each test starts from wishes, in which Anna
 * and Zoe, from two households, can both look at Dora's list. A purchase puts a copy of the wish
 * among the buyer's own gifts, and the state of that copy decides whether the wish is free for
 * others. The tests change the copy, the wish or the access, and then look at the list again
 * through sees as either viewer. The last tests are about photos and about managing access.
 */
import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { invite, take } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>
type Home = Awaited<ReturnType<typeof household>>

/**
 * The same wish looks different to each viewer. importedItemId is the id of the viewer's own copy,
 * and wrappedByMe is null unless they have one that is bought.
 */
interface Seen {
  claimedByMe: boolean
  claimedByOther: boolean
  importedItemId: string | null
  wrappedByMe: boolean | null
}

/**
 * Runs the call as that person and gives its one value, so a refusal by null and an answer can be
 * told apart by the caller.
 */
async function ask<Answer>(person: Person, call: string, ...values: unknown[]) {
  const [row] = await person.does((query) =>
    query<{ answer: Answer }>(`select access.${call} as answer`, values),
  )
  return row?.answer
}

/** Anna plans with Ben, and so does Zoe in a household of her own. Both may look at what Dora wishes for. */
async function wishes() {
  const [home, other, dora] = [await household(), await household(), await somebody()]
  const { anna } = home
  const zoe = other.anna
  for (const viewer of [anna, zoe])
    await take(viewer, await invite({ kind: 'wishlist', owner_user_id: dora.id }))
  // The fields given replace or extend the usual ones. Their names become the columns, so they
  // have to be real ones: with another name, the columns are id, user_id and name, and the
  // placeholders $1, $2 and $3.
  const wish = async (about: object = {}) => {
    const id = randomUUID()
    const values = { id, user_id: dora.id, name: 'Teapot', ...about }
    await asOwner((query) =>
      query(
        `insert into personal_wishlist_items (${Object.keys(values)})
         values (${Object.keys(values).map((_name, place) => `$${place + 1}`)})`,
        Object.values(values),
      ),
    )
    return id
  }
  return {
    ...{ home, other, dora, anna, zoe, wish },
    // Undefined can mean that the list isn't shown to this viewer or that the wish isn't on it.
    sees: async (viewer: Person, id: string) => {
      const list = await ask<{ items: (Seen & { id: string })[] } | null>(
        viewer,
        'shared_wishlist($1)',
        dora.id,
      )
      return list?.items.find((item) => item.id === id)
    },
    // The buyer is the Anna of the given household, and the gift is for its Mum. The copy gets its
    // id from the caller, so that asking again with the same id can be told from a further
    // purchase.
    buys: (who: Home, id: string, { another = false, copy = randomUUID() } = {}) =>
      ask<string>(
        who.anna,
        `buy_wish($1, $2, $3, $4, 'christmas', 2026, $5, $6)`,
        ...[dora.id, id, who.id, who.mum, another, copy],
      ),
  }
}

/**
 * What a viewer is told of a wish that somebody else has bought: that it is taken, and nothing
 * about the copy.
 */
const taken = { claimedByMe: false, claimedByOther: true, importedItemId: null, wrappedByMe: null }

test('of two who buy the same wish at once, one is told in time, and neither who the other is', async () => {
  const { home, other, anna, zoe, dora, wish, sees, buys } = await wishes()
  const teapot = await wish()
  const outcomes = await Promise.all([buys(home, teapot), buys(other, teapot)])
  // Either of the two may be first, so the outcomes are sorted here and the winner is worked out
  // afterwards.
  expect([...outcomes].sort()).toEqual(['claimed', 'ok'])
  const [winner, loser] = outcomes[0] === 'ok' ? [anna, zoe] : [zoe, anna]

  // Anything beyond the first gift would be a second copy from a single purchase.
  const [copy, ...more] = await winner.gifts()
  expect(more).toEqual([])
  expect(copy).toMatchObject({
    ...{ name: 'Teapot', status: 'bought', private_owner_user_id: winner.id, actual_price: null },
    ...{ tags: ['capture_source:shared_wishlist'], occasion: 'christmas', occasion_year: 2026 },
  })
  expect(await loser.gifts()).toEqual([])
  // Ben plans in Anna's household, but the copy is private to its buyer. The check means most when
  // Anna was the one who won.
  expect(await home.ben.gifts()).toEqual([])
  expect(await sees(winner, teapot)).toMatchObject({
    ...{ claimedByMe: true, claimedByOther: false, importedItemId: copy?.id, wrappedByMe: false },
  })
  const seen = await sees(loser, teapot)
  expect(seen).toMatchObject(taken)
  // Looks through the whole answer as text, so the buyer's id would be found in any field, also
  // one that is added later.
  expect(JSON.stringify(seen)).not.toContain(winner.id)

  // Its owner isn't shown the page on which that stands.
  expect(await ask(dora, 'shared_wishlist($1)', dora.id)).toBeNull()
  expect(await ask(await somebody(), 'shared_wishlist($1)', dora.id)).toBeNull()
  // Null and not false, although the teapot is bought at this moment: the answer doesn't tell Dora
  // so.
  expect(await ask(dora, 'wrap_my_copy($1, true)', teapot)).toBeNull()
})

test('a further copy is added on request only, and once when its answer gets lost', async () => {
  const { home, anna, wish, sees, buys } = await wishes()
  const teapot = await wish()
  // Kept for two calls below, as a page would send it again when it got no answer.
  const copy = randomUUID()
  expect(await buys(home, teapot)).toBe('ok')
  expect(await buys(home, teapot)).toBe('already_yours')
  expect(await buys(home, teapot, { another: true, copy })).toBe('ok')
  // Answers ok a second time without adding anything. The first purchase and the one further copy
  // make two gifts, not three.
  expect(await buys(home, teapot, { another: true, copy })).toBe('ok')
  expect(await anna.gifts()).toHaveLength(2)
  expect(await ask(anna, 'wrap_my_copy($1, true)', teapot)).toBe(true)
  // One call wraps one of the two copies. The list says wrapped as soon as that is so, even while
  // the other copy isn't.
  expect((await anna.gifts()).map(({ wrapped }) => wrapped).sort()).toEqual([false, true])
  expect(await sees(anna, teapot)).toMatchObject({ wrappedByMe: true })
})

test('what is bought stays with its buyer, whatever becomes of the wish and of the access to it', async () => {
  const { home, other, anna, zoe, dora, wish, sees, buys } = await wishes()
  const [teapot, lamp] = [await wish(), await wish({ name: 'Lamp' })]
  for (const id of [teapot, lamp]) expect(await buys(home, id)).toBe('ok')

  // Zoe may look at the list herself, but she can't end Anna's access. Dora does the same two
  // lines later, and then it works.
  await ask(zoe, `end_viewing('wishlist', $1, $2)`, dora.id, anna.id)
  expect(await sees(anna, teapot)).toMatchObject({ claimedByMe: true })
  await ask(dora, `end_viewing('wishlist', $1, $2)`, dora.id, anna.id)
  expect(await sees(anna, teapot)).toBeUndefined()
  // Having bought the teapot before doesn't help: without access there is no further copy.
  expect(await buys(home, teapot, { another: true })).toBe('no_access')
  // The two copies lose their wish in different ways, the teapot by ended access and the lamp
  // because it is deleted. Both have to stay with Anna.
  await asOwner((query) => query('delete from personal_wishlist_items where id = $1', [lamp]))
  const copies = await anna.gifts()
  expect(copies.map(({ name }) => name).sort()).toEqual(['Lamp', 'Teapot'])
  // Anna can't see the list any more, but her copy still keeps the teapot from being bought twice.
  expect(await sees(zoe, teapot)).toMatchObject(taken)

  // She changed her mind, and others can buy it again.
  for (const { id } of copies) await anna.does((query) => query('delete from api.items where id = $1', [id]))
  expect(await sees(zoe, teapot)).toMatchObject({ claimedByOther: false })
  expect(await buys(other, teapot)).toBe('ok')
})

test('only the buyer of a wish that became another one reads what they bought', async () => {
  const { home, anna, zoe, wish, sees, buys } = await wishes()
  const skates = await wish({ name: 'Roller skates' })
  await buys(home, skates)
  // Wish and copy still have the same name, so there is nothing more to tell.
  expect(await sees(anna, skates)).toMatchObject({ copyName: null })
  await asOwner((query) =>
    query(`update personal_wishlist_items set name = 'Ice skates' where id = $1`, [skates]),
  )
  expect(await sees(anna, skates)).toMatchObject({ name: 'Ice skates', copyName: 'Roller skates' })
  // Zoe reads the new name only. With the old one she would learn what somebody else has bought.
  expect(await sees(zoe, skates)).toMatchObject({ ...taken, name: 'Ice skates', copyName: null })
})

test('a wish is free while its buyer has it neither bought nor to buy', async () => {
  const { home, other, anna, zoe, wish, sees, buys } = await wishes()
  const teapot = await wish()
  await buys(home, teapot)
  const [copy] = await anna.gifts()
  // Ends the test when there is no copy, and tells the compiler that there is one from here on.
  if (!copy) return expect.fail()
  // The change returns the gift as it is afterwards, and the next change starts from that, not
  // from the first copy.
  const toBuy = await anna.changes(copy, { status: 'need_to_get' })
  // A copy that is still to be bought already takes the wish. It can't be wrapped yet, so
  // wrappedByMe is null and not false.
  expect(await sees(anna, teapot)).toMatchObject({ claimedByMe: true, wrappedByMe: null })
  expect(await sees(zoe, teapot)).toMatchObject(taken)

  // As a mere idea the copy stays with Anna, but the wish is free for both, even for her.
  const idea = await anna.changes(toBuy, { status: 'inspiration' })
  const free = { claimedByMe: false, claimedByOther: false }
  expect([await sees(anna, teapot), await sees(zoe, teapot)]).toMatchObject([free, free])
  const again = await anna.changes(idea, { status: 'bought' })
  expect(await sees(zoe, teapot)).toMatchObject(taken)
  await anna.changes(again, { status: 'inspiration' })
  expect(await buys(other, teapot)).toBe('ok')
  expect(await sees(anna, teapot)).toMatchObject(taken)
  // Her copy is an idea at this point, and Zoe has bought the teapot since. Having been first
  // doesn't give Anna any right to it.
  expect(await buys(home, teapot)).toBe('claimed')
})

test.runIf(inject('postgres'))(
  'a wish may go at the moment its buyer gives up what they bought',
  async () => {
    const { home, dora, anna, wish, buys } = await wishes()
    // The two deletions touch the same wish and its copy from both ends. A single round can easily
    // miss the moment at which they meet, so there are 40. If one of them fails, Promise.all
    // rejects and so does the test.
    for (let round = 0; round < 40; round++) {
      const teapot = await wish()
      expect(await buys(home, teapot)).toBe('ok')
      await Promise.all([
        dora.does((query) => query('select api.delete_personal_wishlist_item($1)', [teapot])),
        anna.does((query) => query('delete from api.items where household_id = $1', [home.id])),
      ])
    }
    expect(await anna.gifts()).toEqual([])
  },
)

test('a wish stays bought when the person it is for is removed, and when its buyer leaves', async () => {
  const { home, zoe, anna, wish, sees, buys } = await wishes()
  const [teapot, lamp] = [await wish(), await wish({ name: 'Lamp' })]
  expect(await buys(home, teapot)).toBe('ok')
  // The copy goes together with the only person it was for. The wish has to stay taken all the
  // same, so it can't depend on the copy alone.
  await asOwner((query) => query('delete from rooms where id = $1', [home.mum]))
  expect(await anna.gifts()).toEqual([])
  expect(await sees(zoe, teapot)).toMatchObject(taken)

  // buys reads the person from mum, and Mum was just removed, so Dad is put in her place.
  expect(await buys({ ...home, mum: home.dad }, lamp)).toBe('ok')
  await asOwner((query) => query('delete from users where id = $1', [anna.id]))
  expect(await sees(zoe, lamp)).toMatchObject(taken)
})

test('a wish shows the photo its owner added, and nobody else’s', async () => {
  const { home, other, dora, anna, wish, buys } = await wishes()
  const addPhoto = async (householdId: string, uploader: string) => {
    const path = `${householdId}/${uploader}--${randomUUID()}.png`
    await asOwner((query) =>
      query(`insert into gift_files (path, content_type, bytes) values ($1, 'image/png', 'x')`, [path]),
    )
    return `gift-photo:${path}`
  }
  // Dora needs a household of her own first, because the path of a photo begins with one.
  const [owns] = await dora.does((query) =>
    query<{ id: string }>('select api.ensure_default_household() as id'),
  )
  const own = await wish({ image: await addPhoto(owns?.id ?? '', dora.id) })
  // The file exists, but it lies in Zoe's household and Zoe uploaded it. A wish that points to it
  // must not make it visible to Anna.
  const foreign = await wish({ image: await addPhoto(other.id, other.anna.id) })
  const list = await ask<{ items: { id: string; image: string | null; photoId: string | null }[] }>(
    anna,
    'shared_wishlist($1)',
    dora.id,
  )
  const photos = new Map(list?.items.map((item) => [item.id, item]))
  expect(photos.get(own)).toMatchObject({ image: null, photoId: expect.any(String) })
  expect(photos.get(foreign)).toMatchObject({ image: null, photoId: null })

  // Here the prefix names a receipt, and no file is stored for the path. The wish can still be
  // bought, just without a picture.
  const receipt = await wish({ image: `receipt-photo:${other.id}/${other.anna.id}--${randomUUID()}.png` })
  for (const id of [own, foreign, receipt]) expect(await buys(home, id)).toBe('ok')
  const images = (await anna.gifts()).map(({ image }) => image)
  expect(images).toContain(null)
  // The copy has a photo under Anna's household and her own id, not under Dora's path.
  // toContainEqual is needed because toContain compares by identity and wouldn't apply the
  // pattern.
  expect(images).toContainEqual(expect.stringContaining(`gift-photo:${home.id}/${anna.id}--`))
})

test('an owner sees who may look, and ends only what is theirs', async () => {
  const { dora, anna, zoe } = await wishes()
  // A fixed token, so that the same link can be tried again after it was cancelled.
  const made = await ask(dora, 'share_my_wishlist($1)', 'a'.repeat(64))
  expect(made).toBeTruthy()
  expect(await ask(await somebody({ guest: true }), 'share_my_wishlist($1)', 'b')).toBeNull()
  type Access = { viewers: { viewerUserId: string }[]; pendingInvites: { inviteId: string }[] }
  const access = () => ask<Access>(dora, `viewers_of_mine('wishlist', $1)`, dora.id)
  const before = await access()
  expect(before?.viewers).toMatchObject([
    { viewerUserId: anna.id, viewerLabel: anna.email },
    { viewerUserId: zoe.id, viewerLabel: zoe.email },
  ])
  // The link that Dora has just made is the one nobody has taken yet. Anna and Zoe took theirs, so
  // they count as viewers instead.
  const [link] = before?.pendingInvites ?? []
  expect(await ask(anna, `cancel_viewing_link('wishlist', $1)`, link?.inviteId)).toBe(false)
  // Still true after Anna's attempt, which shows that hers left the link in place.
  expect(await ask(dora, `cancel_viewing_link('wishlist', $1)`, link?.inviteId)).toBe(true)
  expect(await take(await somebody(), 'a'.repeat(64))).toBe('invalid')
  // Zoe gives up her own access, and only Anna is left.
  await ask(zoe, `end_viewing('wishlist', $1, $2)`, dora.id, zoe.id)
  expect(await access()).toMatchObject({ viewers: [{ viewerUserId: anna.id }], pendingInvites: [] })
  // Without a name the label falls back on Dora's id, not on her address. No wish was added in
  // this test, so the count is 0.
  expect(await ask(anna, 'wishlists_shared_with_me()')).toMatchObject([
    // She has given no name.
    { ownerUserId: dora.id, ownerLabel: dora.id, itemCount: 0 },
  ])
})
