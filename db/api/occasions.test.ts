import { randomUUID } from 'node:crypto'
import { expect, inject, test } from 'vitest'
import { asOwner, household, type Planner, recipients } from '~/tests/household'

const add = async (planner: Planner, household_id: string, about: object) => {
  const values = { household_id, ...about }
  const names = Object.keys(values)
  const [occasion] = await planner.does((query) =>
    query<{ id: string }>(
      `insert into api.upcoming_occasions (${names}) values (${names.map((_name, place) => `$${place + 1}`)})
       returning id`,
      Object.values(values),
    ),
  )
  return occasion?.id ?? ''
}
const change = (planner: Planner, id: string, name: string) =>
  planner.does((query) =>
    query('update api.upcoming_occasions set name = $2 where id = $1 returning name', [id, name]),
  )
const remove = (planner: Planner, id: string) =>
  planner.does((query) => query('delete from api.upcoming_occasions where id = $1 returning id', [id]))
const seenBy = async (planner: Planner, household: string) =>
  (
    await planner.does((query) =>
      query<{ name: string; day: string; over: boolean }>(
        `select name, occasion_date as day, archived_at is not null as over
         from api.upcoming_occasions where household_id = $1 order by occasion_date, name`,
        [household],
      ),
    )
  ).map(({ name, day, over }) => `${name} ${day}${over ? ' over' : ''}`)

/** Makes the occasions of a household look untouched since this day. */
const untouchedSince = (household: string, day: string) =>
  asOwner(async (query) => {
    await query('alter table upcoming_occasions disable trigger renew_revision')
    await query('update upcoming_occasions set updated_at = $2 where household_id = $1', [household, day])
    await query('alter table upcoming_occasions enable trigger renew_revision')
  })
const finishPlans = (moment: string) => asOwner((query) => query('select access.finish_plans($1)', [moment]))

test('an occasion ends the day after its date, and a yearly one has its next in its place', async () => {
  const { id, anna, mum } = await household()
  const wedding = await add(anna, id, { name: 'Wedding', occasion_date: '2024-03-10' })
  const ring = await anna.adds({ occasion: 'custom', upcoming_occasion_id: wedding }, [mum])
  await add(anna, id, {
    name: 'Anniversary',
    occasion_date: '2024-03-10',
    recurrence_rule: 'annual_fixed',
  })
  await add(anna, id, {
    name: 'Mothering Sunday',
    occasion_date: '2024-03-10',
    occasion_type: 'mothers_day',
    recurrence_rule: 'uk_mothering_sunday',
  })
  await untouchedSince(id, '2024-03-01')
  await finishPlans('2024-03-10T23:59Z')
  expect(await seenBy(anna, id)).toEqual(
    ['Anniversary', 'Mothering Sunday', 'Wedding'].map((name) => `${name} 2024-03-10`),
  )

  const after = [
    'Anniversary 2024-03-10 over',
    'Mothering Sunday 2024-03-10 over',
    'Wedding 2024-03-10 over',
    'Mothering Sunday 2027-03-07',
    'Anniversary 2027-03-10',
  ]
  // Nobody was there for two years.
  for (const day of ['2026-06-01', '2026-06-01', '2026-06-02']) {
    await finishPlans(day)
    expect(await seenBy(anna, id)).toEqual(after)
  }
  expect(await change(anna, wedding, 'Big day')).toEqual([])
  expect(await remove(anna, wedding)).toEqual([])
  expect(await anna.calls('list_archive_summaries', { _household_id: id })).toMatchObject([
    { title: 'Wedding', dateLabel: '2024-03-10', giftCount: 1, needsSortingCount: 1 },
  ])
  expect(await anna.sees(ring.id)).toEqual(ring)
})

test.runIf(inject('postgres'))(
  'occasions end without waiting for one that is just being changed',
  async () => {
    const { id, anna } = await household()
    const changing = await add(anna, id, { name: 'Changing', occasion_date: '2024-03-10' })
    await add(anna, id, { name: 'Wedding', occasion_date: '2024-03-10' })
    await untouchedSince(id, '2024-03-01')
    await asOwner(async (query) => {
      await query('select from upcoming_occasions where id = $1 for update', [changing])
      await finishPlans('2024-03-11')
    })
    expect(await seenBy(anna, id)).toEqual(['Changing 2024-03-10', 'Wedding 2024-03-10 over'])
  },
)

test('an occasion added again under its id, as after an answer that got lost, stays one', async () => {
  const { id: household_id, anna } = await household()
  const party = randomUUID()
  const addParty = () =>
    anna.does((query) =>
      query(
        `insert into api.upcoming_occasions (id, household_id, name) values ($1, $2, 'Party')
         on conflict (id) do nothing returning id`,
        [party, household_id],
      ),
    )
  expect(await addParty()).toEqual([{ id: party }])
  expect(await addParty()).toEqual([])
  expect(await seenBy(anna, household_id)).toEqual(['Party null'])
})

test('a slip in the year can be mended until midnight', async () => {
  const { id, anna } = await household()
  await add(anna, id, { name: 'Wedding', occasion_date: '2020-08-01' })
  const today = new Date()
  await finishPlans(today.toISOString())
  expect(await seenBy(anna, id)).toEqual(['Wedding 2020-08-01'])
  today.setDate(today.getDate() + 2)
  await finishPlans(today.toISOString())
  expect(await seenBy(anna, id)).toEqual(['Wedding 2020-08-01 over'])
})

test('an occasion without a date ends when somebody says so, once', async () => {
  const { id, anna, ben, mum } = await household()
  const baby = await add(anna, id, { name: 'New baby' })
  const dated = await add(anna, id, { name: 'Wedding', occasion_date: '2090-01-01' })
  await anna.adds({ name: 'Pram', occasion: 'custom', upcoming_occasion_id: baby }, [mum])
  const stranger = await household()
  const finishes = (planner: Planner, occasion: string) =>
    planner.calls('finish_undated_upcoming_occasion', { _household_id: id, _occasion_id: occasion })

  expect(await finishes(stranger.anna, baby)).toBe(false)
  expect(await finishes(anna, dated)).toBe(false)
  expect((await Promise.all([finishes(anna, baby), finishes(ben, baby)])).sort()).toEqual([false, true])
  expect(await anna.calls('list_needs_sorting', { _household_id: id })).toMatchObject({
    items: [{ name: 'Pram', sourceLabel: 'New baby · Mum' }],
  })
})

test("an occasion with gifts can't be deleted, and looks deleted to whoever may not see them", async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const party = await add(cleo, id, { name: 'Party' })
  const into = (occasion: string, planner: Planner, person: string) =>
    planner.adds({ occasion: 'custom', upcoming_occasion_id: occasion }, [person])
  const surprise = await into(party, anna, dad)

  await expect(remove(anna, party)).rejects.toThrow('This occasion still has gifts')
  expect(await remove(cleo, party)).toEqual([{ id: party }])
  expect(await seenBy(cleo, id)).toEqual([])
  expect(await remove(cleo, party)).toEqual([])
  await expect(into(party, cleo, mum)).rejects.toThrow('over or was removed')
  expect(await seenBy(anna, id)).toEqual(['Party null'])
  expect(await anna.sees(surprise.id)).toEqual(surprise)
  await expect(
    asOwner((query) => query('delete from upcoming_occasions where id = $1', [party])),
  ).rejects.toThrow()

  await into(party, anna, mum)
  expect(await seenBy(cleo, id)).toEqual(['Party null'])
  await asOwner((query) => query('delete from items where upcoming_occasion_id = $1', [party]))
  expect(await remove(anna, party)).toEqual([{ id: party }])
  expect(await seenBy(anna, id)).toEqual([])
})

test('an occasion is kept from whoever may see none of its gifts, but for the one who added it', async () => {
  const { id, anna, ben, cleo, mum, dad } = await household()
  const party = await add(anna, id, {
    name: "Dad's surprise party",
    occasion_date: '2024-03-10',
    recurrence_rule: 'annual_fixed',
  })
  const herOwn = await add(cleo, id, { name: 'Picnic' })
  const others = await add(anna, id, { name: 'Wedding' })
  const into = (occasion: string, ...people: string[]) =>
    anna.adds({ occasion: 'custom', upcoming_occasion_id: occasion }, people)
  const sees = async (planner: Planner) =>
    (await seenBy(planner, id)).map((occasion) => occasion.replace(/ (null|2.*)$/, ''))
  const everything = ["Dad's surprise party", 'Picnic', 'Wedding']
  expect(await sees(cleo)).toEqual(everything)

  await into(party, dad)
  await into(party, mum, dad)
  await into(herOwn, dad)
  await into(others, dad)
  await into(others, mum)
  expect(await sees(cleo)).toEqual(['Picnic', 'Wedding'])
  expect(await sees(ben)).toEqual(everything)
  const exported = (planner: Planner) =>
    planner.does((query) => query<{ data: string }>('select access.my_data()::text as data'))
  expect((await exported(ben))[0]?.data).toContain('surprise')
  expect((await exported(cleo))[0]?.data).not.toContain('surprise')

  // Neither its next year nor its end tells of it, nor that its gifts are gone.
  await untouchedSince(id, '2024-03-01')
  await finishPlans('2024-03-11T12:00Z')
  expect(await sees(anna)).toEqual(["Dad's surprise party", ...everything])
  await asOwner((query) => query('delete from items where upcoming_occasion_id = $1', [party]))
  expect(await sees(cleo)).toEqual(['Picnic', 'Wedding'])

  // Nor that what she saw in it has moved. An expense is no gift, and what she adds is hers to see.
  await asOwner((query) =>
    query(
      `update items set upcoming_occasion_id = null
       where upcoming_occasion_id = $1 and exists (select from item_recipients where item_id = id and room_id = $2)`,
      [others, mum],
    ),
  )
  expect(await sees(cleo)).toEqual(['Picnic'])
  await anna.adds({ occasion: 'custom', upcoming_occasion_id: others, is_extra_expense: true })
  const unsaid = await add(anna, id, { name: 'Outing' })
  await anna.adds({ occasion: 'custom', upcoming_occasion_id: unsaid })
  expect(await sees(cleo)).toEqual(['Picnic'])
  await cleo.adds({ occasion: 'custom', upcoming_occasion_id: herOwn })
  await into(others, mum)
  expect(await sees(cleo)).toEqual(['Picnic', 'Wedding'])

  // From now on Mum is kept from Ben.
  const [member] = await asOwner((query) =>
    query<{ id: string }>('select id from household_members where household_id = $1 and user_id = $2', [
      id,
      ben.id,
    ]),
  )
  const brunch = await add(anna, id, { name: 'Brunch' })
  await into(brunch, mum)
  expect(await sees(ben)).toContain('Brunch')
  await anna.calls('set_recipient_member_visibility', {
    _room_id: mum,
    _member_id: member?.id,
    _can_view: false,
  })
  expect(await sees(ben)).not.toContain('Brunch')
  expect(await sees(ben)).toContain('Wedding')
  expect(await sees(cleo)).toContain('Brunch')

  // What somebody keeps to themselves takes the occasion from nobody.
  await asOwner((query) => query('delete from items where upcoming_occasion_id = $1', [brunch]))
  await cleo.adds({ occasion: 'custom', upcoming_occasion_id: brunch, private: true })
  expect(await sees(anna)).toContain('Brunch')
})

test('next year’s occasion is there for whoever saw gifts at the last one', async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const yearly = { occasion_date: '2024-03-10', recurrence_rule: 'annual_fixed' }
  const hunt = await add(anna, id, { name: 'Egg hunt', ...yearly })
  for (const person of [dad, mum])
    await anna.adds({ occasion: 'custom', upcoming_occasion_id: hunt }, [person])
  await untouchedSince(id, '2024-03-01')
  await finishPlans('2024-03-11T12:00Z')
  const [last = '', next = ''] = await seenBy(cleo, id)
  expect([last, next]).toEqual(['Egg hunt 2024-03-10 over', expect.stringMatching(/^Egg hunt 20\d\d/)])
})

test('a gift joins an occasion that is still to come, and is listed for whoever may see it', async () => {
  const { id, anna, cleo, mum, dad } = await household()
  const wedding = await add(anna, id, { name: 'Wedding', occasion_date: '2090-06-01' })
  const baby = await add(anna, id, { name: 'New baby' })
  const gives = (planner: Planner, occasion: string, name: string, people: string[]) =>
    planner.calls<string>('create_upcoming_occasion_item_atomic', {
      _household_id: id,
      _upcoming_occasion_id: occasion,
      _values: { name, occasion: 'christmas', occasion_year: 2026, upcoming_occasion_id: baby },
      _room_ids: people,
    })
  const listed = (planner: Planner, occasion = wedding) =>
    planner.calls('list_upcoming_occasion_item_ids', { _household_id: id, _upcoming_occasion_id: occasion })

  const teapot = await gives(anna, wedding, 'Teapot', [mum])
  const towels = await gives(anna, wedding, 'Towels', [mum, dad])
  expect(await anna.sees(towels)).toMatchObject({
    occasion: 'custom',
    occasion_year: 2090,
    gift_year: null,
    upcoming_occasion_id: wedding,
    item_recipients: recipients(mum, dad),
  })
  expect(await listed(anna)).toEqual([towels, teapot])
  expect(await listed(cleo)).toEqual([teapot])
  await cleo.does((query) =>
    query(`update api.upcoming_occasions set occasion_date = '2091-06-01' where id = $1`, [wedding]),
  )
  expect(await anna.sees(towels)).toMatchObject({ occasion_year: 2091 })
  expect(await listed(anna, baby)).toEqual([])

  await anna.calls('finish_undated_upcoming_occasion', { _household_id: id, _occasion_id: baby })
  await expect(gives(anna, baby, 'Pram', [mum])).rejects.toThrow('over or was removed')
  const stranger = await household()
  await expect(gives(stranger.anna, wedding, 'Vase', [])).rejects.toThrow('over or was removed')
  expect(await listed(stranger.anna)).toEqual([])
  expect(await anna.gifts()).toHaveLength(2)
})

test('strangers neither see, add nor change occasions', async () => {
  const { id, anna } = await household()
  const stranger = await household()
  const party = await add(anna, id, { name: 'Party' })
  expect(await seenBy(stranger.anna, id)).toEqual([])
  expect(await change(stranger.anna, party, 'Mine')).toEqual([])
  expect(await remove(stranger.anna, party)).toEqual([])
  await expect(add(stranger.anna, id, { name: 'Mine' })).rejects.toMatchObject({ code: '42501' })
})
