/*
 * Follows links from `invite` through `take` to what the person who took them can see, for plans,
 * occasions, wishlists and joining a household. `planning` sets up a household with a party and a
 * fixed Christmas year. What a share shows is read from `access.gifts_shown_to`, and what a new
 * member sees from `api.items`. Some tests open links at the same moment, since the rules have to
 * hold whichever call comes first.
 */
import { expect, inject, test } from 'vitest'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { somebody } from '~/tests/database'
import { asOwner, household, keepFrom } from '~/tests/household'
import { invite, shareChristmas, take } from '~/tests/shares'

/** Anna's household, whose present Christmas is that of 2026, with a party. */
async function planning() {
  const home = await household()
  const [occasion] = await asOwner(async (query) => {
    // Gifts below carry `occasion_year` 2026, and one of another year isn't shown in the present
    // plan, so the active year has to be fixed to match.
    await query('update christmas_settings set active_year = 2026 where household_id = $1', [home.id])
    return query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name) values ($1, 'Party') returning id`,
      [home.id],
    )
  })
  const ofAnna = { owner_user_id: home.anna.id }
  const ofHome = { ...ofAnna, household_id: home.id }
  return { ...home, party: occasion?.id ?? '', ofAnna, ofHome }
}

test('a link is taken once, by whoever it is for', async () => {
  const { anna, mum, party, ofAnna, ofHome } = await planning()
  const [aunt, uncle] = await Promise.all([somebody(), somebody()])
  const plan = { ...ofHome, kind: 'plan', plan_kind: 'christmas', room_ids: [mum] }
  const bound = await invite({ ...plan, email: aunt.email })
  const outcomes = []
  // The order matters, and the loop awaits one before the next. The uncle hears 'email_mismatch'
  // while the link is open but 'used' once the aunt has it. The aunt may open it again, and the
  // token in capitals counts as the same.
  for (const [person, token] of [
    [uncle, bound],
    [anna, bound],
    [await somebody({ guest: true }), bound],
    [aunt, bound.toUpperCase()],
    [aunt, bound],
    [uncle, bound],
    [aunt, 'x'],
    [aunt, await invite({ ...plan, email: aunt.email, expires_at: '2026-01-01' })],
  ] as const)
    outcomes.push(await take(person, token))
  expect(outcomes).toEqual([
    'email_mismatch',
    'own',
    'not_registered',
    'ok',
    'ok',
    'used',
    'invalid',
    'expired',
  ])

  const open = await invite({ ...ofHome, kind: 'occasion', occasion_id: party })
  const readers = await Promise.all(Array.from({ length: 4 }, () => somebody()))
  // Four readers open one link twice each, eight calls at once. Whoever wins gets 'ok' both times,
  // and the six calls of the other three get 'used'.
  const taken = await Promise.all([...readers, ...readers].map((reader) => take(reader, open)))
  expect(taken.sort()).toEqual(['ok', 'ok', ...Array(6).fill('used')])

  // Several links to the same thing count as one, however close together they are opened.
  const wishlists = await Promise.all([1, 2, 3].map(() => invite({ ...ofAnna, kind: 'wishlist' })))
  expect(await Promise.all(wishlists.map((token) => take(aunt, token)))).toEqual(['ok', 'ok', 'ok'])
  expect(
    await asOwner((query) => query(`select from shares where user_id = $1 and kind = 'wishlist'`, [aunt.id])),
  ).toHaveLength(1)
})

test('everybody sees of a shared plan what it shows them, also after a person is removed', async () => {
  const home = await planning()
  const { id, anna, ben, cleo, mum, dad } = home
  const add = (name: string, people: string[], planner = anna, values = {}) =>
    planner.adds({ name, occasion_year: 2026, status: 'need_to_get', ...values }, people)
  await add('Scarf', [mum])
  await add('Pipe', [dad])
  await add('Tickets', [mum, dad])
  await add('Album', [mum], ben, { private: true })
  await add('Card', [])
  await add('Old', [mum], anna, { occasion_year: 2025 })

  // The share names Dad, yet Cleo is shown only the Scarf below: a share doesn't lift what is kept
  // from its reader.
  await shareChristmas(home, { room_ids: [mum, dad] }, cleo)
  const readers = {
    anna,
    ben,
    cleo,
    aunt: await shareChristmas(home, { room_ids: [mum, dad] }),
    mumsFriend: await shareChristmas(home, { room_ids: [mum] }),
    dadsOwn: await shareChristmas(home, { room_ids: [mum, dad], themselves: dad }),
    stranger: await somebody(),
  }
  // One sorted string per reader reveals a gift too many as well as one missing. `string_agg` over
  // no rows is null, hence the coalesce.
  const seen = async () => {
    const gifts: Record<string, string> = {}
    for (const [name, reader] of Object.entries(readers)) {
      const [shown] = await asOwner((query) =>
        query<{ names: string }>(
          `select coalesce(string_agg(name, ' ' order by name), '') as names
           from items where id in (select access.gifts_shown_to($1, $2, 'christmas', null))`,
          [reader.id, id],
        ),
      )
      gifts[name] = shown?.names ?? ''
    }
    return gifts
  }
  // The Album is private and missing even for Ben, who added it, and Old is of another year. The
  // aunt isn't shown the Card, which is for nobody, and the friend of Mum's misses the Tickets
  // because Dad is on them too.
  expect(await seen()).toEqual({
    anna: 'Card Pipe Scarf Tickets',
    ben: 'Card Pipe Scarf Tickets',
    // The card may be for Dad.
    cleo: 'Scarf',
    aunt: 'Pipe Scarf Tickets',
    mumsFriend: 'Scarf',
    dadsOwn: 'Scarf',
    stranger: '',
  })
  await asOwner((query) => query('delete from rooms where id = $1', [dad]))
  // The Pipe was for Dad alone and drops out with him. The Tickets are now for Mum only, but stay
  // hidden from those they were hidden from before; otherwise removing Dad would reveal them.
  expect(await seen()).toEqual({
    anna: 'Card Scarf Tickets',
    ben: 'Card Scarf Tickets',
    cleo: 'Scarf',
    aunt: 'Scarf Tickets',
    mumsFriend: 'Scarf',
    dadsOwn: 'Scarf',
    stranger: '',
  })
})

test('a shared occasion shows its gifts, those for people added later too, but nothing kept from the reader', async () => {
  const { id, anna, ben, cleo, mum, dad, party, ofHome } = await planning()
  const plan = { occasion: 'custom', upcoming_occasion_id: party }
  const viewer = await somebody()
  // Both take their links before there is a gift, so what they see later can't have been fixed at
  // that moment.
  for (const reader of [viewer, cleo])
    expect(await take(reader, await invite({ ...ofHome, kind: 'occasion', occasion_id: party }))).toBe('ok')
  await anna.adds({ ...plan, name: 'Scarf' }, [mum])
  await anna.adds({ ...plan, name: 'Pipe' }, [dad])
  await ben.adds({ ...plan, name: 'Album', private: true }, [mum])
  const sees = (reader: { id: string }, kind: string) =>
    asOwner(async (query) =>
      (
        await query<{ name: string }>(
          `select name from items where id in (select access.gifts_shown_to($1, $2, 'occasion', $3, $4)) order by name`,
          [reader.id, id, party, kind],
        )
      ).map((gift) => gift.name),
    )
  expect(await sees(viewer, 'occasion')).toEqual(['Pipe', 'Scarf'])
  expect(await sees(viewer, 'plan')).toEqual([])
  expect(await sees(cleo, 'occasion')).toEqual(['Scarf'])
})

test('whoever joins a household finds what was decided for them before', async () => {
  const { id, anna, mum, dad, ofHome } = await planning()
  await anna.adds({ name: 'Scarf' }, [mum])
  await anna.adds({ name: 'Tickets' }, [mum, dad])
  const newcomer = await somebody()
  const member_id = await invitedMember(id, newcomer.email)
  // The newcomer hasn't joined yet, so this goes by address and must take effect once they do.
  await asOwner((query) => keepFrom(query, { household: id, person: dad, reader: newcomer.email }))
  const token = await invite({ ...ofHome, kind: 'household', member_id, email: newcomer.email })
  const sees = async () =>
    (
      await newcomer.does((query) =>
        query<{ name: string }>('select name from api.items where household_id = $1', [id]),
      )
    ).map((gift) => gift.name)
  expect(await sees()).toEqual([])
  expect([await take(newcomer, token), await take(newcomer, token)]).toEqual(['ok', 'ok'])
  expect(await sees()).toEqual(['Scarf'])
  await asOwner((query) => query('delete from household_members where id = $1', [member_id]))
  // Opening the link again was 'ok' while they were a member. After the removal it is 'invalid',
  // so an old link is no way back in.
  expect([await take(newcomer, token), await sees()]).toEqual(['invalid', []])
})

test.runIf(inject('postgres'))('somebody may join at the moment they are removed', async () => {
  const { id, ofHome } = await planning()
  // Chance decides who goes first, hence the many rounds: 'ok' if the link is taken first,
  // 'invalid' if the member is removed first. An error on either side, such as a deadlock, rejects
  // and fails the test.
  for (let round = 0; round < 20; round++) {
    const newcomer = await somebody()
    const member_id = await invitedMember(id, newcomer.email)
    const token = await invite({ ...ofHome, kind: 'household', member_id, email: newcomer.email })
    const [outcome] = await Promise.all([
      take(newcomer, token),
      asOwner(async (query) => {
        // Their link first, as whoever takes it does.
        await query('select from shares where member_id = $1 for update', [member_id])
        // Deleting without that lock could hold the member while `take` holds the link, each
        // waiting for the other.
        await query('delete from household_members where id = $1', [member_id])
      }),
    ])
    expect(['ok', 'invalid']).toContain(outcome)
  }
})

async function invitedMember(household: string, email: string) {
  const [member] = await asOwner((query) =>
    query<{ id: string }>(
      `insert into household_members (household_id, role, status, member_email)
       values ($1, 'co_planner', 'invited', $2) returning id`,
      [household, email],
    ),
  )
  return member?.id
}

test('an invitation waits as long as pages say', async () => {
  // `now()` stands still within a transaction, so the difference is exact and can be compared by
  // equality. `unnest` pairs the two arrays by position: 'plan' with its own span, 'household'
  // with `other`.
  const waits = await asOwner((query) =>
    query<{ as_said: boolean }>(
      `select access.unused_until(kind) - now() = said::interval as as_said
       from unnest($1::text[], $2::text[]) pages (kind, said)`,
      [
        ['plan', 'household'],
        [invitationLifetime.plan, invitationLifetime.other],
      ],
    ),
  )
  expect(waits.map(({ as_said }) => as_said)).toEqual([true, true])
})
