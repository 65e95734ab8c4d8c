/*
 * Calls functions of the `access` schema as particular people, to check who may share a
 * household's Christmas plan, with whom, and who on the list stays secret from a reader. Calls
 * that give one value go through `ask`, and `accessOf` and `invites` are built on it. A token from
 * `invites` goes to `take`, which answers with an outcome such as 'ok' or 'invalid'. Steps within
 * a test build on the rows left by those before, so their order matters.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { shareChristmas, take } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>

/**
 * Somebody can be in `roomIds` and `keptSecret` at once: chosen for the share, yet hidden from its
 * reader. What the reader sees is the first without the second.
 */
interface Access {
  active: { id: string; permissionLevel: string; roomIds: string[]; keptSecret: { id: string }[] }[]
  pending: { id: string; email: string; permissionLevel: string }[]
}

/**
 * `call` becomes part of the SQL as written, so what varies belongs in `values`, as $1, $2 and so
 * on. The answer's type isn't checked at run time, and no row gives undefined.
 */
async function ask<Answer>(person: Person, call: string, ...values: unknown[]) {
  const [row] = await person.does((query) =>
    query<{ answer: Answer }>(`select access.${call} as answer`, values),
  )
  return row?.answer as Answer
}

const accessOf = (person: Person, householdId: string) =>
  ask<Access>(person, `access_to_my_plan($1, 'christmas', null)`, householdId)

/** What comes of inviting somebody to the household's Christmas: the token, or why not. */
async function invites(person: Person, householdId: string, email: string, about: object = {}) {
  const given = { level: 'view', people: [] as string[], blind: null, ...about }
  const token = randomUUID()
  try {
    await ask(
      person,
      `share_plan($1, 'christmas', null, $2, $3, $4, $5, $6)`,
      ...[householdId, email, given.level, given.people, given.blind, token],
    )
    return token
  } catch (error) {
    // A refusal is returned as text in place of the token. Where an invitation should succeed,
    // passing the result on to `take` is what shows that it did.
    return error instanceof Error ? error.message : 'failed'
  }
}

test('only the owner of a household decides who sees its plans, and how far they may go', async () => {
  const home = await household()
  const { id, anna, ben, mum, dad } = home
  const cousin = await shareChristmas(home, { room_ids: [mum], permission_level: 4 })
  const invited = await invites(anna, id, 'aunt@example.test', { people: [mum] })
  const before = await accessOf(anna, id)
  const [share, invitation] = [before.active[0]?.id, before.pending[0]?.id]
  // Somebody who owns another household, and names theirs or this one.
  const stranger = await household()
  // Ben and the cousin don't own this household. The stranger owns another, and so would pass a
  // check that looks at ownership alone: naming their own household with a share from this one
  // must fail as well.
  for (const [person, named] of [
    [ben, id],
    [cousin, id],
    [stranger.anna, id],
    [stranger.anna, stranger.id],
  ] as const) {
    expect(await accessOf(person, id)).toEqual({ active: [], pending: [] })
    expect(await ask(person, 'people_i_can_share($1)', id)).toEqual([])
    expect(await invites(person, id, 'friend@example.test', { people: [mum] })).toContain(
      'only the household',
    )
    const people = ask(person, 'set_plan_people($1, $2, $3, null)', named, share, [mum, dad])
    expect(await people.catch(() => false)).toBe(false)
    for (const attempt of [
      ask(person, `set_plan_permission($1, $2, 'full_access')`, named, share),
      ask(person, 'renew_plan_invitation($1, $2, $3)', named, invitation, randomUUID()),
      ask(person, 'end_plan_share($1, $2, true)', named, share),
      ask(person, 'end_plan_share($1, $2, false)', named, invitation),
    ])
      expect(await attempt).toBe(false)
  }
  // An attempt could answer false and still have changed something, so the owner's whole view is
  // compared with the one from before.
  expect(await accessOf(anna, id)).toEqual(before)

  expect(await ask(anna, `set_plan_permission($1, $2, 'view')`, id, share)).toBe(true)
  expect(await ask(anna, 'set_plan_people($1, $2, $3, $4)', id, share, [mum, dad], dad)).toBe(true)
  expect((await accessOf(anna, id)).active).toMatchObject([
    { permissionLevel: 'view', roomIds: expect.arrayContaining([mum, dad]), keptSecret: [{ id: dad }] },
  ])
  // Each ends as what it is: a link that was just taken isn't cancelled as unused.
  expect(await ask(anna, 'end_plan_share($1, $2, false)', id, share)).toBe(false)
  expect(await ask(anna, 'end_plan_share($1, $2, true)', id, share)).toBe(true)
  expect(await ask(anna, 'end_plan_share($1, $2, false)', id, invitation)).toBe(true)
  // The link was for another address, yet the outcome is 'invalid' and not 'email_mismatch': that
  // it was cancelled comes before the question whose it is.
  expect(await take(await somebody(), invited)).toBe('invalid')
})

test('an invitation names people on the list and somebody without access, and its latest link counts', async () => {
  const home = await household()
  const { id, anna, ben, mum, dad } = home
  const elsewhere = await household()
  const aunt = await somebody()
  const refused = 'Somebody you chose is not on your list any more.'
  // Three ways to miss the list: nobody chosen, one of two from another household, and a person to
  // keep secret who isn't among those chosen. One wrong id refuses the whole invitation, even with
  // Mum in it.
  expect(await invites(anna, id, aunt.email)).toContain(refused)
  expect(await invites(anna, id, aunt.email, { people: [mum, elsewhere.mum] })).toContain(refused)
  expect(await invites(anna, id, aunt.email, { people: [mum], blind: dad })).toContain(refused)
  await asOwner((query) =>
    query('update household_members set member_email = $2 where user_id = $1', [ben.id, ben.email]),
  )
  expect(await invites(anna, id, ben.email, { people: [mum] })).toContain('plans with you already')

  const first = await invites(anna, id, aunt.email, { people: [mum] })
  const second = await invites(anna, id, aunt.email, { people: [mum], level: 'edit_gifts' })
  // The older link is tried before the newer is taken, so it fails for having been replaced and
  // not because the aunt has access by then.
  expect([await take(aunt, first), await take(aunt, second)]).toEqual(['invalid', 'ok'])
  expect(await accessOf(anna, id)).toMatchObject({ active: [{ permissionLevel: 'edit_gifts' }], pending: [] })
  expect(await invites(anna, id, aunt.email, { people: [mum] })).toContain('can see this plan already')
})

test('who plans along too is shown and kept from what the owner reads, in every order', async () => {
  const { id, anna, mum, dad } = await household()
  const [uncle, dadHimself] = [await somebody(), await somebody()]
  const isInvited = async ({ email }: Person) => {
    const token = randomUUID()
    const [member] = await anna.does((query) =>
      query<{ member_id: string; kept_from: string[] }>(
        'select * from access.invite_co_planner($1, $2, $3)',
        [id, email, token],
      ),
    )
    return { token, ...member }
  }
  const sees = async (person: Person) => {
    const people = await person.does((query) =>
      query<{ name: string }>(`select name from access.people_in_my_plan($1, 'christmas', null)`, [id]),
    )
    return people.map(({ name }) => name)
  }
  // With Mum and Dad chosen and Dad kept secret, one share reads as [[mum]]. No active share gives
  // an empty outer list, which differs from a share that shows nobody, [[]].
  const reads = async () =>
    (await accessOf(anna, id)).active.map(({ roomIds, keptSecret }) =>
      roomIds.filter((person) => !keptSecret.some(({ id }) => id === person)),
    )

  // Kept from Dad as a co-planner, but shown the plan first.
  const first = await isInvited(uncle)
  await anna.calls('set_recipient_member_visibility', {
    _room_id: dad,
    _member_id: first.member_id,
    _can_view: false,
  })
  // The co-planner link is still unused, but what was decided for that member already holds: the
  // share names Dad, and the uncle sees just Mum.
  await take(uncle, await invites(anna, id, uncle.email, { people: [mum, dad] }))
  expect([await sees(uncle), await reads()]).toEqual([['Mum'], [[mum]]])
  // Joining replaces the share: no active one is left, and the uncle goes on seeing Mum as a
  // member.
  await take(uncle, first.token)
  expect([await sees(uncle), await reads()]).toEqual([['Mum'], []])
  await anna.calls('remove_household_member', { _household_id: id, _member_id: first.member_id })
  expect([await sees(uncle), await reads()]).toEqual([[], []])

  // Shown Dad after all, whatever their address is by now.
  await take(uncle, await invites(anna, id, uncle.email, { people: [mum] }))
  await asOwner((query) =>
    query('update users set email = $1 where id = $2', [`now-${uncle.email}`, uncle.id]),
  )
  const [shared] = (await accessOf(anna, id)).active
  // The last list takes back what was kept secret. It must reach a decision made under the uncle's
  // former address, or Dad would be chosen and still stay hidden.
  await ask(anna, 'set_plan_people($1, $2, $3, null, $4)', id, shared?.id, [mum, dad], [dad])
  expect(await sees(uncle)).toContain('Dad')

  // Whoever is on the list themselves plans along without seeing what they get.
  await take(dadHimself, await invites(anna, id, dadHimself.email, { people: [mum, dad], blind: dad }))
  const second = await isInvited(dadHimself)
  // What `blind` settled for the plan's share carries over to the co-planner invitation, so its
  // answer names Dad before the link is even taken.
  expect(second.kept_from).toEqual(['Dad'])
  await take(dadHimself, second.token)
  expect(await sees(dadHimself)).toEqual(['Mum'])

  // Whoever was taken off the list can still be invited.
  const mumHerself = await somebody()
  await take(mumHerself, await invites(anna, id, mumHerself.email, { people: [mum, dad], blind: mum }))
  await asOwner((query) => query('delete from rooms where id = $1', [mum]))
  // Mum was the one kept secret in this share. With her row gone the invitation still goes
  // through, and there is no name left to give.
  expect(await isInvited(mumHerself)).toMatchObject({ kept_from: [] })
})

test('the owner sees everybody who is kept from a reader, and takes back each alone', async () => {
  const home = await household()
  const { id, anna, mum, dad } = home
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2026 where household_id = $1', [id]),
  )
  await anna.adds({ name: 'Tickets', occasion_year: 2026 }, [mum, dad])
  await shareChristmas(home, { room_ids: [mum], themselves: dad })
  // Also before that person is included.
  const [told] = (await accessOf(anna, id)).active
  expect(told).toMatchObject({ roomIds: [mum], keptSecret: [{ id: dad }] })
  // Null leaves the chosen people or the secret ones as they are, `himself` adds one secret person
  // beside those already there, and `noLonger` takes away just the ones it lists.
  const says = async (people: string[] | null, himself: string | null, noLonger: string[]) => {
    await ask(anna, 'set_plan_people($1, $2, $3, $4, $5)', id, told?.id, people, himself, noLonger)
    const [{ roomIds, keptSecret } = expect.fail()] = (await accessOf(anna, id)).active
    return { shown: roomIds.toSorted(), secret: keptSecret.map((person) => person.id).toSorted() }
  }
  const both = [mum, dad].toSorted()
  expect(await says(null, mum, [])).toEqual({ shown: [mum], secret: both })
  expect(await says([mum, dad], null, [])).toEqual({ shown: both, secret: both })
  expect(await says(null, null, [mum])).toEqual({ shown: both, secret: [dad] })
  // Put aside meanwhile, they can be taken back and put right, too.
  await asOwner((query) => query('update rooms set archived = true where id = $1', [dad]))
  expect(await says(null, null, [dad])).toEqual({ shown: both, secret: [] })
  expect(await says(null, dad, [])).toEqual({ shown: both, secret: [dad] })

  // What was for somebody who is gone, too, is shown to others.
  await asOwner((query) => query('delete from rooms where id = $1', [dad]))
  // This share is made after Dad's row is gone, so Mum alone is left on the Tickets and nothing
  // holds them back.
  const aunt = await somebody()
  await take(aunt, await invites(anna, id, aunt.email, { people: [mum] }))
  const plan = await ask<{ gifts: object[] }>(aunt, `shared_plan($1, 'christmas', null)`, id)
  expect(plan.gifts).toMatchObject([{ name: 'Tickets' }])
})
