/*
 * Checks against the database how several people plan in one household: invitations by token,
 * removal and return, who sees which person, and the Secret Santa draw. Each test builds its own
 * household and acts as one of its people through `does` or `calls`, while `asOwner` reads and
 * arranges rows directly. The api functions want a membership id rather than a user id, so tests
 * look it up with `membersOf` or take it from `invites`. The tests that hold a transaction open
 * while others work run only where `postgres` is provided.
 */
import { setTimeout } from 'node:timers/promises'
import { expect, inject, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { invite, shareChristmas, take } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>

/**
 * Gives back the id of the membership and not of the link, so that several invitations of one
 * person can be compared.
 */
const invites = (owner: Person, household: string, email: string, token: string) =>
  owner.does(async (query) => {
    const [link] = await query<{ member_id: string }>('select * from access.invite_co_planner($1, $2, $3)', [
      household,
      email,
      token,
    ])
    return link?.member_id
  })

/**
 * A token that was never made yields no row and so `undefined`, which is different from an expired
 * or used one.
 */
const stateOf = async (token: string) => {
  const [link] = await asOwner((query) =>
    query<{ status: string }>(`select status from access.inspect_share($1, 'household')`, [token]),
  )
  return link?.status
}

test('a new link to somebody invited ends the one before, and keeps what was decided about them', async () => {
  const { id, anna, ben, dad } = await household()
  const newcomer = await somebody()
  const member = await invites(anna, id, newcomer.email, 'first')
  // This is decided while the newcomer has not yet accepted. It has to outlast three more links,
  // which is why they see Mum alone once they are in.
  await anna.calls('set_recipient_member_visibility', { _room_id: dad, _member_id: member, _can_view: false })
  const links = ['second', 'third', 'fourth']
  // The three are sent at once, so which of them ends up as the latest is open. All must lead to
  // the membership that the first link made.
  const members = await Promise.all(links.map((token) => invites(anna, id, newcomer.email, token)))
  expect(members).toEqual([member, member, member])
  const open = await Promise.all(['first', ...links].map(stateOf))
  expect(open.filter((status) => status === 'valid')).toHaveLength(1)

  // `open` has the order of the tokens, so the place of 'valid' is that of the one link still
  // open. If the states were used, used, valid, used, this would pick 'third'.
  const token = ['first', ...links][open.indexOf('valid')] ?? ''
  // The parts of the array run from left to right, so the state is read after the attempt:
  // somebody else's try must not use the link up.
  expect([await take(ben, token), await stateOf(token)]).toEqual(['email_mismatch', 'valid'])
  expect([await take(newcomer, token), await stateOf(token)]).toEqual(['ok', 'used'])
  const people = await newcomer.does((query) =>
    query('select name from api.rooms where household_id = $1', [id]),
  )
  expect(people).toEqual([{ name: 'Mum' }])

  const late = await somebody()
  await invites(anna, id, late.email, 'late')
  // `now()` is the start of this transaction, so the time has passed when the next ones look.
  await asOwner((query) => query(`update shares set expires_at = now() where email = $1`, [late.email]))
  expect([await stateOf('late'), await take(late, 'late'), await stateOf('never made')]).toEqual([
    'expired',
    'expired',
    undefined,
  ])

  await expect(invites(anna, id, newcomer.email, 'fifth')).rejects.toThrow('plans with you already')
  await expect(invites(ben, id, 'x@example.test', 'sixth')).rejects.toThrow('permission denied')
  // The household is the guest's own, so it is being a guest that gets them refused, not asking
  // for somebody else's household.
  const guest = await somebody({ guest: true })
  const [own] = await guest.does((query) =>
    query<{ id: string }>('select api.ensure_default_household() as id'),
  )
  await expect(invites(guest, own?.id ?? '', 'x@example.test', 'seventh')).rejects.toThrow(
    'permission denied',
  )
})

test('whoever is removed and invited again is kept from the same people', async () => {
  const { id, anna, cleo, dad } = await household()
  await asOwner((query) =>
    query('update household_members set member_email = $1 where user_id = $2', [cleo.email, cleo.id]),
  )
  const people = async () => {
    const rows = await cleo.does((query) =>
      query<{ name: string }>('select name from api.rooms where household_id = $1 order by name', [id]),
    )
    return rows.map(({ name }) => name)
  }
  // Looks the membership up by user each time rather than keeping an id from before, and returns
  // the one that the new invitation gave. The empty list in between shows that the removal took
  // effect before the return.
  const returns = async (token: string) => {
    const member = (await membersOf(id)).find(({ user_id }) => user_id === cleo.id)
    await anna.calls('remove_household_member', { _household_id: id, _member_id: member?.id })
    expect(await people()).toEqual([])
    const again = await invites(anna, id, cleo.email, token)
    expect(await take(cleo, token)).toBe('ok')
    return again
  }
  expect(await people()).toEqual(['Mum'])
  // Two rounds, because the second one removes a membership that itself came from an invitation,
  // and Dad must still be hidden after it.
  await returns(`once ${id}`)
  const member = await returns(`twice ${id}`)
  expect(await people()).toEqual(['Mum'])
  // What the owner decided last holds.
  await anna.calls('set_recipient_member_visibility', { _room_id: dad, _member_id: member, _can_view: true })
  await returns(`three times ${id}`)
  expect(await people()).toEqual(['Dad', 'Mum'])
})

test('whoever lost a household is told until they have read it or are back, and nobody else is', async () => {
  const { id, anna, ben, cleo } = await household()
  const stranger = await somebody()
  // `->>` gives text, hence the cast to a boolean.
  const isTold = async (person: Person) => {
    const [opened] = await person.does((query) =>
      query<{ told: boolean }>(`select (api.open_planning() ->> 'has_lost_household')::boolean as told`),
    )
    return opened?.told
  }
  // The answers stand in the order Anna, Ben, Cleo, stranger, as in the lists they are compared
  // with below.
  const areTold = async () => [
    await isTold(anna),
    await isTold(ben),
    await isTold(cleo),
    await isTold(stranger),
  ]
  const removes = async ({ id: user }: Person) => {
    const member = (await membersOf(id)).find(({ user_id }) => user_id === user)
    await anna.calls('remove_household_member', { _household_id: id, _member_id: member?.id })
  }
  expect(await areTold()).toEqual([false, false, false, false])
  // The stranger never takes this link. An invitation alone is no household to lose, so they must
  // not be told later on.
  await invites(anna, id, stranger.email, `unused ${id}`)
  // As it is where a guest's list became their own.
  await asOwner((query) => query('delete from profiles where user_id = $1', [cleo.id]))
  await removes(ben)
  await removes(cleo)
  expect(await areTold()).toEqual([false, true, true, false])
  // The two ways in which the notice ends: Ben has read it, Cleo is a member again.
  await ben.calls('know_lost_household')
  await invites(anna, id, cleo.email, `back ${id}`)
  expect([await take(cleo, `back ${id}`), await areTold()]).toEqual(['ok', [false, false, false, false]])

  // The household goes with Anna's account. Cleo was back in it and loses it a second time, while
  // Ben had left before and has read his notice.
  await asOwner((query) => query('select access.delete_account($1)', [anna.id]))
  expect([await isTold(ben), await isTold(cleo)]).toEqual([false, true])
})

test('only the owner removes co-planners and decides whom they see, and stays themselves', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const rows = () =>
    anna.does((query) =>
      query<{ member_id: string; can_view: boolean }>('select * from api.get_recipient_visibility($1)', [
        dad,
      ]),
    )
  // The rows carry no names here, so the test counts on the owner coming first, which the next
  // check confirms.
  const [owner, first, second] = await rows()
  expect(await rows()).toMatchObject([
    { member_role: 'owner', is_current: true, can_view: true },
    { member_status: 'active', is_current: false },
    { member_status: 'active', is_current: false },
  ])
  const hides = (person: typeof anna, member?: string) =>
    person.calls('set_recipient_member_visibility', { _room_id: mum, _member_id: member, _can_view: false })
  const removes = (person: typeof anna, member?: string) =>
    person.calls('remove_household_member', { _household_id: id, _member_id: member })
  // Both calls must refuse the same two things. Ben is turned away whichever co-planner the second
  // row is, himself included, and Anna cannot hide people from herself or remove herself.
  for (const does of [hides, removes]) {
    await expect(does(ben, second?.member_id)).rejects.toThrow('permission denied')
    await expect(does(anna, owner?.member_id)).rejects.toThrow('not a co-planner')
  }
  // A co-planner who asks gets an empty list and no error.
  expect(await cleo.does((query) => query('select * from api.get_recipient_visibility($1)', [mum]))).toEqual(
    [],
  )

  await removes(anna, first?.member_id)
  await removes(anna, second?.member_id)
  expect(await rows()).toHaveLength(1)
  // `select from` without columns still returns one empty row for each match, so an empty array
  // means that Cleo sees nobody.
  expect([await ben.gifts(), await cleo.does((query) => query('select from api.rooms'))]).toEqual([[], []])
})

/**
 * Reads the table itself, so it also finds members whom the person acting could not list. Tests
 * further up can use it, since their bodies run only after the whole module has loaded.
 */
const membersOf = (household: string) =>
  asOwner((query) =>
    query<{ id: string; user_id: string }>(
      'select id, user_id from household_members where household_id = $1',
      [household],
    ),
  )

test.runIf(inject('postgres'))(
  'others save while a co-planner is removed, and hand them nothing',
  async () => {
    const { id, mum, anna, ben, cleo } = await household()
    // Sorting by id settles that the one who stays has the lower id and the one who leaves the
    // higher, so the test does not vary with the ids that were drawn.
    const [kept, removed] = (await membersOf(id))
      .filter(({ user_id }) => user_id !== anna.id)
      .sort((a, b) => (a.id < b.id ? -1 : 1))
    const other = kept?.user_id === ben.id ? ben : cleo
    const toBuy = await anna.adds({ status: 'need_to_get' }, [mum])
    const task = { _item_id: toBuy.id, _assignee_user_id: removed?.user_id }
    let changes: Promise<PromiseSettledResult<unknown>[]> | undefined
    // Anna's transaction stays open until this callback ends, so the others start after the
    // removal has been made but before it is committed.
    await anna.does(async (query) => {
      await query('select api.remove_household_member($1, $2)', [id, removed?.id])
      // These may have to wait for Anna's transaction to end, so they are kept in `changes` and
      // awaited after it. `allSettled` turns the expected refusal into a value instead of an
      // unhandled rejection.
      changes = Promise.allSettled([
        other.adds({ name: 'Late' }, [mum]),
        other.calls('set_shopping_responsibility', task),
      ])
      // Gives the others a second to finish or to get stuck. Waiting for `changes` alone could
      // hang, if they in turn wait for this transaction.
      await Promise.race([changes, setTimeout(1_000)])
    })
    expect(await changes).toMatchObject([{ value: { name: 'Late' } }, { reason: { detail: 'not_a_helper' } }])
    const versions = await asOwner((query) => query('select member_id as id from member_versions'))
    // The gift saved meanwhile must not leave a version for the member who has just gone.
    expect(versions).not.toContainEqual({ id: removed?.id })
  },
)

test.runIf(inject('postgres'))(
  'a co-planner with shares of their own is removed while others look at the plans',
  async () => {
    const { id, mum, anna, ben } = await household()
    await asOwner((query) =>
      query('update household_members set member_email = $1 where user_id = $2', [ben.email, ben.id]),
    )
    await shareChristmas({ id, anna }, { room_ids: [mum] }, ben)
    const unused = { id: '00000000-0000-4000-8000-000000000000', kind: 'plan', plan_kind: 'birthdays' }
    await invite({ ...unused, owner_user_id: anna.id, household_id: id, email: ben.email, room_ids: [mum] })
    const member = (await membersOf(id)).find(({ user_id }) => user_id === ben.id)
    let removal: Promise<unknown> | undefined
    await asOwner(async (query) => {
      // Row locks last until the transaction ends. One share is locked, then the removal starts,
      // then all shares of the household are asked for. If the removal held one of the others
      // while it waited for this one, each side would wait for the other and Postgres would break
      // one off with a deadlock error.
      await query('select from shares where id = $1 for key share', [unused.id])
      // Not awaited here, since it may need the row locked above, which is free only after this
      // callback.
      removal = anna.calls('remove_household_member', { _household_id: id, _member_id: member?.id })
      await Promise.race([removal, setTimeout(500)])
      await query('select from shares where household_id = $1 for key share', [id])
    })
    await removal
  },
)

/**
 * The state as one member reads it. `assignment_member_id` is the membership they give to, and
 * null when they have no part in a draw. Somebody who is no longer in the household gets null in
 * place of the whole state.
 */
interface Draw {
  draw_active: boolean
  can_manage: boolean
  participant_count: number
  assignment_member_id: string | null
}

test('in a Secret Santa everyone gives and gets once, and knows their own pairing only', async () => {
  const { id, anna, ben, cleo } = await household()
  const everyone = [anna, ben, cleo]
  const sees = (person: typeof anna) =>
    person.calls<Draw | null>('get_secret_santa_state', { _household_id: id })
  const draws = () => anna.calls('create_secret_santa_draw', { _household_id: id })

  await expect(ben.calls('create_secret_santa_draw', { _household_id: id })).rejects.toThrow('permission')
  expect(await sees(ben)).toMatchObject({ draw_active: false, can_manage: false, participant_count: 3 })
  // Three at the same moment, of which one must win and exactly two be refused.
  const several = await Promise.allSettled([draws(), draws(), draws()])
  const refused = several.flatMap((draw) => (draw.status === 'rejected' ? [draw.reason.message] : []))
  expect(refused).toEqual(Array(2).fill('A Secret Santa draw already exists for this household.'))

  const members = await membersOf(id)
  const own = (person: typeof anna) => members.find(({ user_id }) => user_id === person.id)?.id
  const given = await Promise.all(everyone.map(async (person) => (await sees(person))?.assignment_member_id))
  // If one person were drawn twice, the set would hold two ids and not match the three members.
  expect(new Set(given)).toEqual(new Set(members.map((member) => member.id)))
  // `given` has the order of `everyone`, so the same place in both belongs to one person, and
  // nobody may hold their own membership.
  expect(everyone.filter((person, place) => given[place] === own(person))).toEqual([])

  // Whoever comes later has no part in it, and whoever leaves ends it.
  const late = await somebody()
  await asOwner((query) =>
    query(
      `insert into household_members (household_id, user_id, role, status) values ($1, $2, 'co_planner', 'active')`,
      [id, late.id],
    ),
  )
  const [told] = await late.does((query) =>
    query<{ state: Draw }>('select api.get_secret_santa_state($1) as state', [id]),
  )
  // Late has come since the draw, so both the newcomer and those who take part are shown that
  // membership as left out.
  const left_out = [(await membersOf(id)).find(({ user_id }) => user_id === late.id)?.id]
  expect(told?.state).toMatchObject({ draw_active: false, assignment_member_id: null, left_out })
  expect(await sees(anna)).toMatchObject({ draw_active: true, participant_count: 3, left_out })
  // Three drew, so the count stays at 3 although Cleo is gone. Nobody counts as left out once no
  // draw is active, even though Late is still there.
  await anna.calls('remove_household_member', { _household_id: id, _member_id: own(cleo) })
  expect(await sees(anna)).toMatchObject({ draw_active: false, participant_count: 3, left_out: [] })
  expect(await sees(cleo)).toBeNull()

  // Those who stay read that it ended, until there is another.
  expect(await sees(ben)).toMatchObject({ draw_active: false, has_ended: true })
  // A draw that the owner clears is not one that ended by itself, so `has_ended` goes back to
  // false.
  await draws()
  await anna.calls('clear_secret_santa_draw', { _household_id: id })
  expect(await sees(ben)).toMatchObject({ draw_active: false, has_ended: false })
  // With no draw active, somebody leaving ends nothing.
  await asOwner((query) => query('delete from household_members where user_id = $1', [late.id]))
  expect(await sees(ben)).toMatchObject({ has_ended: false })

  await asOwner((query) => query(`delete from household_members where role <> 'owner'`))
  await expect(draws()).rejects.toThrow('at least one co-planner')
})
