/*
 * Follows people through being put aside, deleted, removed for good and added again, and checks
 * what becomes of their gifts and of the secrecy around them. Planners act through `api.rooms` and
 * the api functions, while `asOwner` and `changePeople` write to the tables directly, mostly to
 * set up states and dates. In the household that the tests start from, Dad is kept from Cleo, and
 * much of what follows rests on that.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { asOwner, household, keepFrom, type Planner, recipients } from '~/tests/household'

/**
 * `change` becomes part of the statement as it stands, so it must be a valid list of assignments.
 * Each row returned carries the new `updated_at`, which a removal has to name as the revision it
 * expects.
 */
async function changePeople(people: string[], change: string) {
  return asOwner((query) =>
    query<{ updated_at: string }>(`update rooms set ${change} where id = any ($1) returning updated_at`, [
      people,
    ]),
  )
}

test('somebody removed for good takes along the gifts for them alone, hidden ones too', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  await anna.adds({}, [dad])
  // Anna cannot see this one, yet it has to go when she removes Dad. That is why the outcome is
  // read as Ben.
  await ben.adds({ private: true }, [dad])
  const joint = await anna.adds({}, [dad, mum])

  const removes = (planner: Planner, revision?: string) =>
    planner.calls('permanently_delete_room_checked', {
      _household_id: id,
      _room_id: dad,
      _expected_updated_at: revision,
    })
  // Three refusals with one message. First the revision is current but Dad is not archived, then
  // he is archived but the revision is the old one, and last both are right but Cleo may not see
  // him.
  const [active] = await changePeople([dad], "notes = 'Tea'")
  await expect(removes(anna, active?.updated_at)).rejects.toThrow('TOV_DATA_INTEGRITY_CONFLICT')
  const [archived] = await changePeople([dad], 'archived = true')
  await expect(removes(anna, active?.updated_at)).rejects.toThrow('TOV_DATA_INTEGRITY_CONFLICT')
  await expect(removes(cleo, archived?.updated_at)).rejects.toThrow('TOV_DATA_INTEGRITY_CONFLICT')

  await removes(anna, archived?.updated_at)
  expect(await ben.gifts()).toMatchObject([{ id: joint.id, item_recipients: recipients(mum) }])
})

test('people deleted thirty days ago go, with the gifts they shared', async () => {
  const { anna, mum, dad } = await household()
  await anna.adds({}, [mum, dad])
  // For nobody from the start, so it must not be mistaken for a gift that lost its people.
  const nobodys = await anna.adds({})
  await changePeople([mum, dad], 'archived = true, deletion_pending = true')
  // The dates need an update of their own, because those sent along with a deletion do not hold,
  // as the test with a clock years behind shows.
  await changePeople([mum, dad], "deleted_at = '2026-03-01', delete_after = '2026-03-31'")
  const left = async (day: string) => {
    await asOwner((query) => query('select access.remove_deleted_people($1)', [day]))
    return anna.gifts()
  }
  // 1 March and thirty days make 31 March. A minute before that day both gifts are there, and at
  // its very start the people are gone, so the limit itself counts as over.
  expect(await left('2026-03-30 23:59')).toHaveLength(2)
  expect(await left('2026-03-31 00:00')).toEqual([nobodys])
})

test.each([
  ['put aside', 'update rooms set archived = true where id = $1'],
  ['gone for good', 'delete from rooms where id = $1'],
])('a secret that is %s is one again when somebody adds them who saw them', async (_how, removal) => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  await asOwner(async (query) => {
    // Mum gets a name without any letters and is hidden from Cleo as well, so that there is a
    // secret of each kind to find again.
    await query(`update rooms set name = '🎄' where id = $1`, [mum])
    await keepFrom(query, { household: id, person: mum, reader: cleo.email })
    for (const person of [mum, dad]) await query(removal, [person])
  })
  // Adds somebody as `typed` and, if that differs, renames them to `name`. The answers are those
  // of Anna, Ben and Cleo in this order, `undefined` for whoever does not see the person.
  const adds = async (planner: Planner, name: string, typed = name) => {
    await planner.does((query) =>
      query('insert into api.rooms (household_id, name) values ($1, $2)', [id, typed]),
    )
    if (typed !== name)
      await planner.does((query) =>
        query('update api.rooms set name = $3 where household_id = $1 and name = $2', [id, typed, name]),
      )
    const seen = [anna, ben, cleo].map((member) =>
      member.does((query) =>
        query<{ is_kept_secret: boolean }>(
          'select is_kept_secret from api.rooms where household_id = $1 and name = $2',
          [id, name],
        ),
      ),
    )
    return (await Promise.all(seen)).map(([person]) => person?.is_kept_secret)
  }
  // Anna as the owner is told of the secret, Ben sees the person but not that they are kept from
  // somebody, and Cleo sees nobody. Capitals and the space at the end make no difference.
  expect(await adds(anna, 'DAD ')).toEqual([true, false, undefined])
  expect(await adds(ben, 'dad')).toEqual([true, false, undefined])
  // Dots make no difference either, and the secret found by the first name stays when the person
  // is then called something else.
  expect(await adds(anna, 'D.A.D.', 'Dda')).toEqual([true, false, undefined])
  expect(await adds(ben, 'dad?', 'Dda')).toEqual([true, false, undefined])
  expect(await adds(anna, 'Dan')).toEqual([false, false, false])
  // Compared by their letters alone, this and Mum's tree would both be empty and so the same name.
  expect(await adds(anna, '👶')).toEqual([false, false, false])
  // He would miss himself.
  expect(await adds(cleo, 'Dad!')).toEqual([false, false, false])
  expect(await adds(cleo, '(Dad)', 'Me')).toEqual([false, false, false])
})

test('of two people of one name on the list, one may be a secret alone', async () => {
  const { id, anna, ben, dad } = await household()
  const namesake = randomUUID()
  const changes = (planner: Planner, person: string, change: string) =>
    planner.does((query) => query(`update api.rooms set ${change} where id = $1`, [person]))
  // Asked as Anna, because only the owner is told.
  const isSecret = async () => {
    const [person] = await anna.does((query) =>
      query<{ is_kept_secret: boolean }>('select is_kept_secret from api.rooms where id = $1', [namesake]),
    )
    return person?.is_kept_secret
  }
  await anna.does((query) =>
    query(`insert into api.rooms (id, household_id, name) values ($1, $2, 'Dad')`, [namesake, id]),
  )
  // Giving a name is what makes somebody a secret again. While the first Dad is still on the list,
  // the name may mean him, so going away from it and back changes nothing.
  await changes(anna, namesake, `name = 'Dad (Tom’s)'`)
  await changes(anna, namesake, `name = 'Dad'`)
  await changes(anna, dad, 'archived = true')
  expect(await isSecret()).toBe(false)
  // The first Dad gives up the name, but nobody has given it to the namesake anew, so they stay as
  // they were.
  await changes(anna, dad, `archived = false, name = 'Grandpa'`)
  expect(await isSecret()).toBe(false)
  // By now nobody else on the list is called so.
  await changes(ben, namesake, `name = 'Tom'`)
  await changes(ben, namesake, `name = 'Dad'`)
  expect(await isSecret()).toBe(true)
})

test('whoever the owner shows again stays so when they are put aside and restored, or renamed back', async () => {
  const { id, anna, ben, cleo, dad } = await household()
  const namesake = randomUUID()
  const changes = (planner: Planner, person: string, change: string) =>
    planner.does((query) => query(`update api.rooms set ${change} where id = $1`, [person]))
  const cleoSees = async () =>
    (await cleo.does((query) => query('select from api.rooms where id = $1', [namesake]))).length > 0
  // With Dad deleted his name is free, so the next person who gets it is taken for him and hidden
  // from Cleo.
  await changes(anna, dad, 'archived = true, deletion_pending = true')
  await anna.does((query) =>
    query(`insert into api.rooms (id, household_id, name) values ($1, $2, 'Dad')`, [namesake, id]),
  )
  expect(await cleoSees()).toBe(false)
  const [member] = await asOwner((query) =>
    query<{ id: string }>('select id from household_members where household_id = $1 and user_id = $2', [
      id,
      cleo.id,
    ]),
  )
  await anna.calls('set_recipient_member_visibility', {
    _room_id: namesake,
    _member_id: member?.id,
    _can_view: true,
  })
  // The last two turns give the name anew, which would hide the person again if the owner's
  // decision did not come first.
  const turns = ['archived = true', 'archived = false', `name = 'Dda'`, `name = 'Dad'`]
  for (const change of turns) await changes(ben, namesake, change)
  expect(await cleoSees()).toBe(true)
  // That was said of nobody else who is called so.
  const another = randomUUID()
  await anna.does((query) =>
    query(`insert into api.rooms (id, household_id, name) values ($1, $2, 'Dad')`, [another, id]),
  )
  expect(await cleo.does((query) => query('select from api.rooms where id = $1', [another]))).toEqual([])
})

test('a secret who is gone can be added under the id they had, as when an answer got lost', async () => {
  const { id, anna, dad } = await household()
  await asOwner((query) => query('delete from rooms where id = $1', [dad]))
  // `returning` checks that the answer to the insert itself already tells of the secret, without a
  // second look.
  const adds = 'insert into api.rooms (id, household_id, name) values ($1, $2, $3) returning is_kept_secret'
  expect(await anna.does((query) => query(adds, [dad, id, 'Dad']))).toEqual([{ is_kept_secret: true }])
})

test('thirty days are thirty days, also for a phone whose clock is years behind, and once more', async () => {
  const { anna, dad } = await household()
  const longAgo = "deleted_at = '2020-01-01', delete_after = '2020-01-31'"
  // Clears up as if 29 days had passed. Somebody deleted just now has a day left, while somebody
  // with the dates from 2020 goes. `known` also checks that the deletion does not lie in the
  // future.
  const isKept = async () => {
    await asOwner((query) => query("select access.remove_deleted_people(now() + interval '29 days')"))
    return anna.does((query) =>
      query('select deleted_at <= now() as known from api.rooms where id = $1', [dad]),
    )
  }
  // `when` is added to the assignments, so it has to begin with a comma.
  const deletes = (when = '') =>
    anna.does((query) =>
      query(`update api.rooms set archived = true, deletion_pending = true ${when} where id = $1`, [dad]),
    )
  await deletes(`, ${longAgo}`)
  expect(await isKept()).toEqual([{ known: true }])

  // The dates are put back directly, then Dad is deleted once more although he already was, which
  // must start the thirty days afresh.
  await changePeople([dad], longAgo)
  await deletes()
  expect(await isKept()).toEqual([{ known: true }])
  await changePeople([dad], longAgo)
  // Changing a note is no new deletion, so the old dates stand and he goes.
  await changePeople([dad], "notes = 'Tea'")
  expect(await isKept()).toEqual([])
})

test('a deleted person gets no new gifts, which would go with them, and keeps those they have', async () => {
  const { anna, ben, mum, dad } = await household()
  const [his, hers] = [await anna.adds({}, [dad]), await anna.adds({}, [mum])]
  await changePeople([dad], 'archived = true, deletion_pending = true')
  await expect(ben.adds({}, [dad])).rejects.toThrow('This person was deleted.')
  await expect(ben.changes(hers, {}, [mum, dad])).rejects.toThrow('This person was deleted.')
  // Dad was on this gift before he was deleted, so he may stay on it while Mum joins.
  const joint = await ben.changes(his, { name: 'Hat' }, [dad, mum])
  expect(joint.item_recipients).toEqual(recipients(dad, mum))
})

test('a household can go as a whole', async () => {
  const { id, anna, ben, mum, dad } = await household()
  const gift = await anna.adds({ status: 'need_to_get' }, [mum, dad])
  // The claim makes the gift hang on a member too, so that people, members and gifts all go at
  // once.
  await ben.calls('claim_household_gift', { _item_id: gift.id })
  await asOwner((query) => query('delete from users where id = $1', [anna.id]))
  expect(await asOwner((query) => query('select from items where household_id = $1', [id]))).toEqual([])
})
