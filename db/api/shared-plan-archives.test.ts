import { expect, test } from 'vitest'
import { type PricedGift, sumsOfPlan } from '~/app/sharing/plans/plan-sums'
import type { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { invite, shareChristmas, take } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>
interface Archive {
  title: string
  permissionLevel: string
  gifts: (PricedGift & { name: string; recipientNames: string[] })[]
}

/** The finished plans of a household that this person can look back on. */
const looksBack = (household: string, person: Person) =>
  person.does(async (query) => {
    const archives = await query<{ archive: Archive }>(
      `select access.my_plan_archive($1, (listed ->> 'archiveKey')::uuid) as archive
       from json_array_elements(access.list_my_plan_archives($1)) listed`,
      [household],
    )
    return archives.map(({ archive }) => ({ ...archive, ...sumsOfPlan(archive.gifts) }))
  })

test('a Christmas stays as it was shared when it ended, without what its reader must not see', async () => {
  const home = await household()
  const { id, anna, mum, dad } = home
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2099 where household_id = $1', [id]),
  )
  const both = { room_ids: [mum, dad] }
  const [aunt, father] = [
    await shareChristmas(home, { ...both, permission_level: 2 }),
    await shareChristmas(home, { ...both, permission_level: 3, themselves: dad }),
  ]
  const add = (name: string, people: string[], price: number) =>
    anna.adds({ name, price, occasion_year: 2099, status: 'need_to_get' }, people)
  const scarf = await add('Scarf', [mum], 20)
  await add('Pipe', [dad], 5)
  await add('Tickets', [mum, dad], 100)
  await aunt.does((query) => query('select api.set_shopping_responsibility($1, $2)', [scarf.id, aunt.id]))
  await anna.calls('rollover_christmas', { _household_id: id, _next_year: 2100, _keep_budgets: true })
  const newcomer = await shareChristmas(home, both)

  // What becomes of a gift later changes nothing, but for its end.
  await anna.changes(await anna.sees(scarf.id), { name: 'Shawl', price: 1 })
  const christmas = { title: 'Christmas 2099', actualTotal: 0 }
  expect(await looksBack(id, aunt)).toMatchObject([
    {
      ...christmas,
      permissionLevel: 'shop_together',
      plannedTotal: 125,
      gifts: [
        { name: 'Scarf', recipientNames: ['Mum'] },
        { name: 'Pipe' },
        { name: 'Tickets', recipientNames: ['Mum', 'Dad'] },
      ],
    },
  ])
  expect(await looksBack(id, father)).toMatchObject([{ plannedTotal: 20, gifts: [{ name: 'Scarf' }] }])
  expect(await looksBack(id, newcomer)).toEqual([])
  expect(await anna.calls('get_household_gift_claims', { _household_id: id })).toMatchObject({ claims: [] })

  await asOwner((query) => query('delete from items where id = $1', [scarf.id]))
  expect((await looksBack(id, aunt))[0]).toMatchObject({ plannedTotal: 105, gifts: [{ name: 'Pipe' }, {}] })
  expect(await looksBack(id, father)).toEqual([])
  await aunt.does((query) => query(`select access.leave_shared_plan($1, 'christmas', null)`, [id]))
  expect(await looksBack(id, aunt)).toEqual([])
})

test('of several Christmases that end at once, each is kept for those who shared them', async () => {
  const home = await household()
  const { id, anna, mum } = home
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2021 where household_id = $1', [id]),
  )
  const aunt = await shareChristmas(home, { room_ids: [mum] })
  for (const year of [2021, 2022]) {
    const { id: gift } = await anna.adds({ name: `Scarf of ${year}`, occasion_year: 2021 }, [mum])
    await asOwner((query) => query('update items set created_at = $2 where id = $1', [gift, `${year}-11-01`]))
  }
  await anna.calls('rollover_christmas', { _household_id: id, _next_year: 2023, _keep_budgets: true })
  expect(await looksBack(id, aunt)).toMatchObject([
    { title: 'Christmas 2022', gifts: [{ name: 'Scarf of 2022' }] },
    { title: 'Christmas 2021', gifts: [{ name: 'Scarf of 2021' }] },
  ])
})

test('an occasion and a birthday that end are kept for those they were shared with, and can only be looked at', async () => {
  const home = await household()
  const { id, anna, mum, dad } = home
  const year = new Date().getFullYear()
  const [party] = await asOwner(async (query) => {
    await query(`update rooms set birthday_day = 1, birthday_month = 6 where household_id = $1`, [id])
    return query<{ id: string }>(
      `insert into upcoming_occasions (household_id, name, occasion_date, created_at)
       values ($1, 'Party', $2, '2026-01-01') returning id`,
      [id, `${year}-06-20`],
    )
  })
  const aunt = await shareChristmas(home, { room_ids: [mum], permission_level: 4 })
  const plan = {
    kind: 'plan',
    owner_user_id: anna.id,
    household_id: id,
    email: aunt.email,
    permission_level: 4,
  }
  for (const which of [{ plan_kind: 'birthdays' }, { plan_kind: 'occasion', occasion_id: party?.id }])
    expect(await take(aunt, await invite({ ...plan, ...which, room_ids: [mum] }))).toBe('ok')
  await asOwner((query) => query(`update shares set granted_at = '2026-01-01' where household_id = $1`, [id]))
  await anna.adds({ name: 'Cake', occasion: 'birthday', occasion_year: year }, [mum])
  await anna.adds({ name: 'Tie', occasion: 'birthday', occasion_year: year }, [dad])
  const balloon = await anna.adds({ name: 'Balloon', occasion: 'custom', upcoming_occasion_id: party?.id }, [
    mum,
  ])
  await asOwner((query) => query(`select access.finish_plans($1)`, [`${year + 1}-01-02`]))

  expect(await looksBack(id, aunt)).toMatchObject([
    { title: 'Party', permissionLevel: 'full_access', gifts: [{ name: 'Balloon' }] },
    { title: `Mum's Birthday ${year}`, gifts: [{ name: 'Cake' }] },
  ])
  const [shown] = await aunt.does((query) =>
    query(`select access.shared_plan($1, 'occasion', $2) as plan, access.plans_shared_with_me() as plans`, [
      id,
      party?.id,
    ]),
  )
  expect(shown).toMatchObject({ plan: { permissionLevel: 'view', gifts: [{ name: 'Balloon' }] } })
  await expect(
    aunt.does((query) => query('select api.get_shared_plan_gift_revision($1)', [balloon.id])),
  ).rejects.toThrow("can't do this in the shared plan any more")
})

test.each(['christmas', 'birthdays', 'occasion'])(
  'a return that a helper took on stays theirs after the day of a shared %s plan, until it is refunded',
  async (plan_kind) => {
    const home = await household()
    const { id, anna, mum } = home
    const [party] = await asOwner(async (query) => {
      await query('update rooms set birthday_day = 1, birthday_month = 6 where household_id = $1', [id])
      return query<{ id: string }>(
        `insert into upcoming_occasions (household_id, name) values ($1, 'Party') returning id`,
        [id],
      )
    })
    const occasion_id = plan_kind === 'occasion' ? party?.id : null
    const join = async (permission_level: number) => {
      const person = await shareChristmas(home, { room_ids: [mum] })
      await asOwner((query) => query('delete from shares where user_id = $1', [person.id]))
      const share = { plan_kind, occasion_id, room_ids: [mum], permission_level }
      const about = { kind: 'plan', owner_user_id: anna.id, household_id: id, email: person.email }
      expect(await take(person, await invite({ ...about, ...share }))).toBe('ok')
      return person
    }
    const [helper, editor] = [await join(2), await join(3)]
    const [settings] = await asOwner((query) =>
      query<{ active_year: number; birthday_year: number }>(
        `select active_year, access.next_birthday_year(person) as birthday_year
         from christmas_settings join rooms person using (household_id) where person.id = $1`,
        [mum],
      ),
    )
    const plan = {
      christmas: { occasion_year: settings?.active_year },
      birthdays: { occasion: 'birthday', occasion_year: settings?.birthday_year },
      occasion: { occasion: 'custom', upcoming_occasion_id: party?.id },
    }[plan_kind]
    const add = (name: string) =>
      anna.adds({ name, status: 'bought', actual_price: 80, return_by: '2099-01-10', ...plan }, [mum])
    const [coat, hat, scarf] = [await add('Coat'), await add('Hat'), await add('Scarf')]
    const takeOn = (gift: { id: string }, kind: string) =>
      helper.does((query) =>
        query('select api.set_gift_task_responsibility($1, $2, $3, false)', [gift.id, kind, helper.id]),
      )
    await takeOn(coat, 'return_refund')
    await takeOn(scarf, 'return_refund')
    await takeOn(coat, 'wrapping')
    await takeOn(hat, 'wrapping')

    await asOwner(async (query) => {
      if (plan_kind === 'occasion') return query('update upcoming_occasions set archived_at = now()')
      await query('update items set occasion_year = occasion_year - 1 where household_id = $1', [id])
    })
    await asOwner((query) => query('select access.leave_lost_tasks($1, $2)', [helper.id, id]))

    const shown = async (person: Person) => {
      const [row] = await person.does((query) =>
        query<{ plan: { gifts: { name: string; isOnlyToReturn: boolean }[] } }>(
          'select access.shared_plan($1, $2, $3) as plan',
          [id, plan_kind, occasion_id],
        ),
      )
      return row?.plan
    }
    const toReturn = async (person: Person) =>
      (await shown(person))?.gifts.filter((gift) => gift.isOnlyToReturn).map(({ name }) => name)
    const tasks = () =>
      asOwner((query) =>
        query('select item_id, task_kind from item_responsibilities where household_id = $1', [id]),
      )
    expect(await toReturn(helper)).toEqual(['Coat', 'Scarf'])
    // It is kept after all.
    await anna.changes(await anna.sees(scarf.id), { return_by: null })
    expect(await toReturn(helper)).toEqual(['Coat'])
    expect(await toReturn(editor)).toEqual([])
    expect(await tasks()).toEqual([{ item_id: coat.id, task_kind: 'return_refund' }])

    for (const stage of ['returned', 'refund_pending', 'refunded'])
      await helper.does((query) =>
        query('select api.progress_return_responsibility($1, $2)', [coat.id, stage]),
      )
    expect(await anna.sees(coat.id)).toMatchObject({ return_resolved: true })
    expect(await toReturn(helper)).toEqual([])
    expect(await tasks()).toEqual([])
  },
)
