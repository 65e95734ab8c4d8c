/*
 * Checks what people see of a party, and partly of a Christmas plan, that a household shares with
 * them by a link or an invitation. Each test starts from planning, which creates the party and
 * hands out shareWith for giving somebody access. People then call the procedures of the access
 * schema through ask, as themselves. Set-up that has no call of its own goes straight into the
 * tables with asOwner. Many tests are about gifts for people who are kept from a viewer: they have
 * to stay hidden when a link is taken again, an address changes or a membership ends.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household, keepFrom } from '~/tests/household'
import { invite, take } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>

/**
 * The call becomes part of the statement as it stands, with placeholders for the values. The type
 * of the answer is what the test claims and isn't checked. A procedure that answers null gives
 * null here.
 */
async function ask<Answer>(person: Person, call: string, ...values: unknown[]) {
  const [row] = await person.does((query) =>
    query<{ answer: Answer }>(`select access.${call} as answer`, values),
  )
  return row?.answer
}

/** Anna's household plans a party. */
async function planning() {
  const home = await household()
  const party = randomUUID()
  await asOwner((query) =>
    query(
      `insert into upcoming_occasions (id, household_id, name, occasion_date) values ($1, $2, 'Party', '2027-02-14')`,
      [party, home.id],
    ),
  )
  // Spread into a gift, this ties it to the party. Without it, the gift belongs to another plan
  // and the party doesn't show it.
  const atParty = { occasion: 'custom', upcoming_occasion_id: party }
  /** Gives somebody the access that a new link of Anna's offers. */
  const shareWith = async (viewer: Person) => {
    // Both steps are checked here. Otherwise a test that expects a viewer to see little could pass
    // because the link was never taken.
    const token = randomUUID()
    expect(await ask(home.anna, 'share_occasion($1, $2)', party, token)).toBeTruthy()
    expect(await take(viewer, token)).toBe('ok')
    return viewer
  }
  return { ...home, party, atParty, shareWith }
}

/**
 * Only the fields that several tests compare. The answers hold more, as the first test shows.
 */
interface Shown {
  gifts: { name: string; recipientNames: string[] }[]
}

test('a viewer reads what the invitation promises, and not a word more', async () => {
  const { anna, ben, mum, dad, party, atParty, shareWith } = await planning()
  const told = {
    ...{ name: 'Scarf', price: 20, actual_price: 18, quantity: 2, status: 'bought', gift_type: 'handmade' },
    ...{ retailer_name: 'Wool shop', retailer_url: 'https://shop.test/scarf' },
  }
  // None of these may reach the viewer. The answer is compared as a whole below, so a further
  // field fails the test even if its value looks harmless.
  const kept = {
    ...{
      notes: 'KEPT',
      tags: ['KEPT'],
      storage_location: 'KEPT',
      reminder_note: 'KEPT',
      description: 'KEPT',
    },
    ...{
      brand: 'KEPT',
      return_by: '2027-03-01',
      reminder_date: '2027-01-01',
      source_url: 'https://KEPT.test',
    },
  }
  await anna.adds({ ...atParty, ...told, ...kept }, [mum, dad])
  // Belongs to the party, but is private to Ben, so the viewer isn't shown it. The next gift is
  // missing for another reason: it isn't for the party.
  await ben.adds({ ...atParty, name: 'Album', private: true }, [mum])
  await anna.adds({ name: 'Christmas gift' }, [mum])
  const viewer = await shareWith(await somebody())
  expect(await ask(viewer, 'shared_occasion($1)', party)).toEqual({
    occasionName: 'Party',
    occasionDate: '2027-02-14',
    gifts: [
      {
        ...{ id: expect.any(String), name: 'Scarf', image: null, photoId: null, price: 20, actualPrice: 18 },
        ...{ status: 'bought', giftType: 'handmade', quantity: 2, recipientNames: ['Mum', 'Dad'] },
        ...{ retailerName: 'Wool shop', retailerUrl: 'https://shop.test/scarf' },
      },
    ],
  })
  expect(await ask(viewer, 'occasions_shared_with_me()')).toEqual([
    { occasionId: party, occasionName: 'Party', occasionDate: '2027-02-14', grantedAt: expect.any(String) },
  ])
  // Not by any other way either.
  expect(await viewer.does((query) => query('select name from api.items'))).toEqual([])
  expect(await viewer.does((query) => query('select name from api.upcoming_occasions'))).toEqual([])
  // The owner and the co-planner aren't viewers, so these two calls answer them just as they
  // answer a stranger.
  for (const other of [anna, ben, await somebody(), await somebody({ guest: true })]) {
    expect(await ask(other, 'shared_occasion($1)', party)).toBeNull()
    expect(await ask(other, 'occasions_shared_with_me()')).toEqual([])
  }
})

test('a co-planner from whom somebody is kept learns nothing of their gifts by a link', async () => {
  const { anna, cleo, mum, dad, party, atParty, shareWith } = await planning()
  // Cleo now counts as the one who added the party, and even so its gifts stay hidden from her.
  await asOwner((query) =>
    query('update upcoming_occasions set added_by_user_id = $2 where id = $1', [party, cleo.id]),
  )
  await anna.adds({ ...atParty, name: 'Pipe' }, [dad])
  await anna.adds({ ...atParty, name: 'Tickets' }, [mum, dad])
  await shareWith(cleo)
  // Tickets are for Mum too, but one person who is kept from her is enough to hide the whole gift.
  expect(await ask<Shown>(cleo, 'shared_occasion($1)', party)).toMatchObject({ gifts: [] })
  // It seems empty to her, so that she may delete it, and then it has to be gone everywhere.
  await cleo.does((query) => query('delete from api.upcoming_occasions where id = $1', [party]))
  expect(await ask(cleo, 'shared_occasion($1)', party)).toBeNull()
  expect(await ask(cleo, 'occasions_shared_with_me()')).toEqual([])
  // The party is gone, but its two gifts stay with Anna.
  expect(await anna.gifts()).toHaveLength(2)
})

test('somebody who is a person on the list sees nothing that is for them, by whichever link', async () => {
  const { id, anna, mum, dad, party, atParty, shareWith } = await planning()
  // A gift for Christmas belongs to a plan by its year, so the year is taken from the household's
  // own settings.
  const christmas = await asOwner((query) =>
    query<{ active_year: number }>('select active_year from christmas_settings where household_id = $1', [
      id,
    ]),
  )
  // The same three gifts go into both plans, so whatever a viewer sees in one has to be what they
  // see in the other.
  for (const plan of [atParty, { occasion_year: christmas[0]?.active_year }]) {
    await anna.adds({ ...plan, name: 'Scarf' }, [mum])
    await anna.adds({ ...plan, name: 'Pipe' }, [dad])
    await anna.adds({ ...plan, name: 'Tickets' }, [mum, dad])
  }
  const everybody = { owner_user_id: anna.id, household_id: id, kind: 'plan', room_ids: [mum, dad] }
  const [father, aunt] = await Promise.all([somebody(), somebody()])
  // Comes before he takes either link, so Dad is kept from him from the first look.
  await asOwner((query) => keepFrom(query, { household: id, person: dad, reader: father.email }))
  for (const viewer of [father, aunt]) {
    await shareWith(viewer)
    await take(viewer, await invite({ ...everybody, plan_kind: 'christmas', email: viewer.email }))
  }
  // Gives the names for the party and for Christmas, in this order. A plan that isn't shown at all
  // gives undefined, which can't be mistaken for one without gifts.
  const seen = async (viewer: Person) => {
    const atParty = await ask<Shown>(viewer, 'shared_occasion($1)', party)
    const atChristmas = await ask<Shown>(viewer, `shared_plan($1, 'christmas', null)`, id)
    return [atParty, atChristmas].map((plan) => plan?.gifts.map(({ name }) => name))
  }
  const all = ['Scarf', 'Pipe', 'Tickets']
  expect([await seen(father), await seen(aunt)]).toEqual([
    [['Scarf'], ['Scarf']],
    [all, all],
  ])
  // Pipe was for Dad alone and goes with him, while Tickets stay for Mum. The aunt still sees
  // them. The father must not, because they would tell him now what had been hidden from him
  // before.
  await asOwner((query) => query('delete from rooms where id = $1', [dad]))
  expect([await seen(father), await seen(aunt)]).toEqual([
    [['Scarf'], ['Scarf']],
    [
      ['Scarf', 'Tickets'],
      ['Scarf', 'Tickets'],
    ],
  ])
})

test('whoever leaves the plan that says who they are, or is invited to it no more, still sees nothing for them', async () => {
  const { id, anna, mum, dad, party, atParty, shareWith } = await planning()
  await anna.adds({ ...atParty, name: 'Scarf' }, [mum])
  await anna.adds({ ...atParty, name: 'Tickets' }, [mum, dad])
  // Both can look at the party already. Then both are invited to the Christmas plan, which one of
  // them accepts and the other doesn't.
  const [taken, waiting] = [await shareWith(await somebody()), await shareWith(await somebody())]
  for (const { email } of [taken, waiting]) {
    const token = randomUUID()
    // The last but one argument says that the person invited is Dad. That has to count for the
    // party too, and from the invitation on, whether or not it is taken.
    await ask(
      anna,
      'share_plan($1, $2, $3, $4, $5, $6, $7, $8)',
      ...[id, 'christmas', null, email, 'view', [mum, dad], dad, token],
    )
    if (email === taken.email) expect(await take(taken, token)).toBe('ok')
  }
  await ask(taken, `leave_shared_plan($1, 'christmas', null)`, id)
  // Nobody has taken this invitation, so it is found by its address and not by a user.
  const shares = await asOwner((query) =>
    query<{ id: string }>('select id from shares where email = $1', [waiting.email]),
  )
  expect(await ask(anna, 'end_plan_share($1, $2, false)', id, shares[0]?.id)).toBe(true)
  // Scarf is for Mum alone. Tickets are missing because they are for Dad as well, although the
  // share that named these two as Dad has ended.
  for (const viewer of [taken, waiting])
    expect(await ask<Shown>(viewer, 'shared_occasion($1)', party)).toMatchObject({
      gifts: [{ name: 'Scarf' }],
    })
})

test('the owner can put right who somebody is, but not by chance', async () => {
  const { id, anna, mum, dad, party, atParty, shareWith } = await planning()
  await anna.adds({ ...atParty, name: 'Scarf' }, [mum])
  await anna.adds({ ...atParty, name: 'Pipe' }, [dad])
  const father = await shareWith(await somebody())
  const sees = async () =>
    (await ask<Shown>(father, 'shared_occasion($1)', party))?.gifts.map(({ name }) => name)
  // Invites him to a plan and lets him accept at once. With null for himself, the invitation says
  // nothing about who he is.
  const invites = async (plan: string, himself: string | null) => {
    const token = randomUUID()
    const share = [id, plan, null, father.email, 'view', [mum, dad], himself, token]
    await ask(anna, 'share_plan($1, $2, $3, $4, $5, $6, $7, $8)', ...share)
    await take(father, token)
  }
  await invites('christmas', mum)
  // Anna has said that he is Mum, so Scarf, which is for her, is hidden and Pipe for Dad is shown.
  expect(await sees()).toEqual(['Pipe'])
  // Nobody said that he isn't her after all.
  await invites('birthdays', null)
  expect(await sees()).toEqual(['Pipe'])

  const [share] = await asOwner((query) =>
    query<{ id: string }>(`select id from shares where plan_kind = 'christmas' and user_id = $1`, [
      father.id,
    ]),
  )
  // The people named at the end are those he is said to be no longer. If none are given, the list
  // is empty and takes nothing back.
  const corrects = (people: string[], himself: string | null, ...noLonger: string[]) =>
    ask(anna, 'set_plan_people($1, $2, $3, $4, $5)', id, share?.id, people, himself, noLonger)
  // Says two things at once: he is Dad, which hides Pipe, and he isn't Mum, which shows Scarf
  // again. Naming Dad alone wouldn't be enough to show it, as the call below with null and an
  // empty list takes nothing back either.
  await corrects([mum, dad], dad, mum)
  expect(await sees()).toEqual(['Scarf'])
  // An older page doesn't know that, and one from before names nobody.
  await corrects([mum, dad], null)
  expect(await sees()).toEqual(['Scarf'])
})

test('whoever planned here still sees nothing for people kept from them, until the owner shows them', async () => {
  const { id, anna, cleo, mum, dad, party, atParty, shareWith } = await planning()
  // Gives Cleo's account another address. It happens twice here, so what is kept from her can't
  // depend on the address she has at the moment.
  const moves = (email: string) =>
    asOwner((query) => query('update users set email = $1 where id = $2', [email, cleo.id]))
  await moves(`once-${cleo.email}`)
  await anna.adds({ ...atParty, name: 'Scarf' }, [mum])
  await anna.adds({ ...atParty, name: 'Pipe' }, [dad])
  await shareWith(cleo)
  const sees = async () =>
    (await ask<Shown>(cleo, 'shared_occasion($1)', party))?.gifts.map(({ name }) => name)
  expect(await sees()).toEqual(['Scarf'])
  const [member] = await asOwner((query) =>
    query<{ id: string }>('select id from household_members where user_id = $1', [cleo.id]),
  )
  // The parameter bears the name that the procedure expects, so that it can be passed on in short
  // form. It may be undefined because it is read from a row that might not be there.
  const removes = (_member_id?: string) =>
    anna.calls('remove_household_member', { _household_id: id, _member_id })
  await removes(member?.id)
  // She isn't in the household any more and takes a link like anybody else, but Dad is still kept
  // from her.
  await shareWith(cleo)
  expect(await sees()).toEqual(['Scarf'])
  const email = `now-${cleo.email}`
  await moves(email)
  expect(await sees()).toEqual(['Scarf'])
  // Invites her to plan again under her new address. That alone must not show her anything of
  // Dad's.
  const invited = await ask<string>(anna, 'invite_co_planner($1, $2, $3)', id, email, randomUUID())
  expect(await sees()).toEqual(['Scarf'])

  // The answer is text with one character in front of the id, so the 36 characters of the id are
  // those from position 1 up to 37. The invitation is ended by the same call as a membership.
  await removes(invited?.slice(1, 37))
  const token = randomUUID()
  // Offers her Mum and Dad and says nothing about who she is. Being offered Dad in a plan doesn't
  // yet show her his gifts.
  const share = [id, 'christmas', null, email, 'view', [mum, dad], null, token]
  await ask(anna, 'share_plan($1, $2, $3, $4, $5, $6, $7, $8)', ...share)
  await take(cleo, token)
  expect(await sees()).toEqual(['Scarf'])
  // Without an answer the test ends here, so that active is there for the lines below.
  const { active } =
    (await ask<{ active: [{ id: string }] }>(anna, `access_to_my_plan($1, 'christmas', null)`, id)) ??
    expect.fail()
  // The owner is told who is kept from a viewer, and so can decide to change it.
  expect(active).toMatchObject([{ keptSecret: [{ id: dad }] }])
  // Null leaves the people and who she is as they are. Only the last list counts, and it says that
  // Dad is no longer kept from her.
  await ask(anna, 'set_plan_people($1, $2, null, null, $3)', id, active[0].id, [dad])
  expect(await sees()).toEqual(['Scarf', 'Pipe'])
})

test('a viewer sees photos that the household added to its gifts, and no other file', async () => {
  const { id, anna, mum, party, atParty, shareWith } = await planning()
  const other = await household()
  // The path begins with the household and names who uploaded the file. The kind isn't part of the
  // path but goes in front of it in the value that a gift holds.
  const addFile = async (householdId: string, kind: string) => {
    const path = `${householdId}/${anna.id}--${randomUUID()}.png`
    await asOwner((query) =>
      query(`insert into gift_files (path, content_type, bytes) values ($1, 'image/png', 'x')`, [path]),
    )
    return `${kind}:${path}`
  }
  // One case each: a picture elsewhere on the web, the household's own photo, a receipt, and a
  // photo of another household. The answers are compared in this order, so the gifts have to be
  // added one after another.
  const images = [
    'https://shop.test/scarf.png',
    await addFile(id, 'gift-photo'),
    await addFile(id, 'receipt-photo'),
    await addFile(other.id, 'gift-photo'),
  ]
  for (const image of images) {
    const gift = await anna.adds({ ...atParty, name: 'Scarf' }, [mum])
    await asOwner((query) => query('update items set image = $2 where id = $1', [gift.id, image]))
  }
  const viewer = await shareWith(await somebody())
  const shown = await ask<{ gifts: object[] }>(viewer, 'shared_occasion($1)', party)
  // A web address is passed on as it is, while the household's own photo only gets an id. For the
  // receipt and the other household's photo the gift is shown without any picture.
  expect(shown?.gifts).toMatchObject([
    { image: images[0], photoId: null },
    { image: null, photoId: expect.any(String) },
    { image: null, photoId: null },
    { image: null, photoId: null },
  ])
})

test('only the owner of the household shares an occasion, as long as it isn’t over', async () => {
  const { anna, ben, party, shareWith } = await planning()
  // A new token each time, so a refusal can't come from one that was used before.
  const shares = (person: Person) => ask(person, `share_occasion($1, $2)`, party, randomUUID())
  for (const other of [ben, await somebody(), await somebody({ guest: true })]) {
    expect(await shares(other)).toBeNull()
    // Ben plans in this household and still gets the same empty lists as a stranger.
    expect(await ask(other, 'viewers_of_mine($1, $2)', 'occasion', party)).toEqual({
      ...{ viewers: [], pendingInvites: [] },
    })
  }
  const viewer = await shareWith(await somebody())
  // Archiving is what makes the occasion over here, not its date. It stops new links but doesn't
  // end the access that was given before.
  await asOwner((query) => query('update upcoming_occasions set archived_at = now() where id = $1', [party]))
  expect(await shares(anna)).toBeNull()
  // Whoever could look at it still can.
  expect(await ask(viewer, 'shared_occasion($1)', party)).toMatchObject({ occasionName: 'Party' })
})

test('access ends for the one it is taken from, by the owner or by themselves', async () => {
  const { anna, ben, party, shareWith } = await planning()
  // They take their links one after the other, and the list of viewers below is expected in that
  // order.
  const [aunt, uncle] = [await shareWith(await somebody()), await shareWith(await somebody())]
  // An uncle can't send the aunt away, nor can a co-planner.
  for (const other of [uncle, ben]) await ask(other, 'end_viewing($1, $2, $3)', 'occasion', party, aunt.id)
  const viewers = async () =>
    (await ask<{ viewers: { viewerLabel: string }[] }>(anna, 'viewers_of_mine($1, $2)', 'occasion', party))
      ?.viewers
  // Both are still there, so the attempts by the uncle and by Ben did nothing.
  expect(await viewers()).toMatchObject([{ viewerLabel: aunt.email }, { viewerLabel: uncle.email }])
  await ask(anna, 'end_viewing($1, $2, $3)', 'occasion', party, aunt.id)
  // Ends his own access, which needs no owner: caller and viewer are the same person.
  await ask(uncle, 'end_viewing($1, $2, $3)', 'occasion', party, uncle.id)
  expect(await viewers()).toEqual([])
  for (const former of [aunt, uncle]) expect(await ask(former, 'shared_occasion($1)', party)).toBeNull()

  // A link for a wishlist isn't one for an occasion.
  const wishlist = await invite({ kind: 'wishlist', owner_user_id: anna.id })
  expect(await take(aunt, wishlist)).toBe('ok')
  // Anna's id is the right one for her wishlist, so only the kind, occasion, is wrong. If the kind
  // were ignored, the aunt would lose the wishlist.
  await ask(aunt, 'end_viewing($1, $2, $3)', 'occasion', anna.id, aunt.id)
  expect(await ask(aunt, 'wishlists_shared_with_me()')).toHaveLength(1)
})
