/*
 * Checks who can be given the shopping for a gift, and who hears of it, in a Christmas plan shared
 * at three permission levels. Each test starts from sharedChristmas, hands out tasks with hands
 * and reads them back through tasks, which answers for the person asking. Tasks and household
 * claims exclude each other, so some tests cross over to the claim calls.
 */
import { expect, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { shareChristmas } from '~/tests/shares'

type Person = Awaited<ReturnType<typeof somebody>>

/** A Christmas with a gift each for Mum and Dad, shared with all kinds of people. */
async function sharedChristmas() {
  const home = await household()
  // Both gifts below are for 2026, so that is made the active year, whatever the date on which the
  // tests run.
  const { id, anna, mum, dad } = home
  await asOwner((query) =>
    query('update christmas_settings set active_year = 2026 where household_id = $1', [id]),
  )
  const add = (person: string) => anna.adds({ occasion_year: 2026, status: 'need_to_get' }, [person])
  // blind is the room that stands for the person joining. The father gets Dad's, so the pipe is a
  // gift he must not hear about.
  const join = (permission_level: number, blind?: string) =>
    shareChristmas(home, { room_ids: [mum, dad], permission_level, themselves: blind })
  return {
    ...home,
    scarf: await add(mum),
    pipe: await add(dad),
    viewer: await join(1),
    aunt: await join(2),
    uncle: await join(2),
    father: await join(3, dad),
    /** The gifts whose buyer this person knows. */
    tasks: async (person: Person) => {
      // Calls the function as the person themselves, since the answer covers the tasks they may
      // know of, not just their own.
      const [row] = await person.does((query) =>
        query<{ answer: { responsibilities: { item_id: string }[] } }>(
          'select api.get_shopping_responsibilities($1) as answer',
          [id],
        ),
      )
      return row?.answer.responsibilities
    },
  }
}

const hands = (by: Person, gift: { id: string }, to: Person | null) =>
  by.does((query) => query('select api.set_shopping_responsibility($1, $2)', [gift.id, to?.id ?? null]))

test('shopping goes to one of those who see the gift, never to the one it is for', async () => {
  const { anna, cleo, scarf, pipe, viewer, aunt, uncle, father, tasks } = await sharedChristmas()
  const stranger = await somebody()
  // Four reasons, one refusal: the pipe is for the father, Cleo is kept from Dad's gifts, the
  // viewer has the lowest level and the stranger has no share.
  for (const to of [father, cleo, viewer, stranger])
    await expect(hands(anna, pipe, to)).rejects.toThrow("can't take this task")
  // To those who may not see the pipe it is simply not there. The viewer below is told about their
  // permission instead.
  for (const by of [father, cleo, stranger])
    await expect(hands(by, pipe, by)).rejects.toThrow('no longer there to buy')
  await expect(hands(viewer, pipe, viewer)).rejects.toThrow("You can't do this")

  // Whoever comes first wins both of their calls, because taking a task one already has succeeds;
  // both calls of the other fail. Hence two and two, whoever is faster.
  const race = await Promise.allSettled([aunt, uncle, aunt, uncle].map((who) => hands(who, pipe, who)))
  expect(race.map(({ status }) => status).sort()).toEqual(['fulfilled', 'fulfilled', 'rejected', 'rejected'])
  await expect(anna.calls('claim_household_gift', { _item_id: pipe.id })).rejects.toThrow(
    'already buying this gift',
  )
  await hands(father, scarf, uncle)
  // The third argument hands the task over only if nobody else has it: repeating it for the uncle
  // passes, and passing it on to the aunt fails.
  const handsIfFree = (to: Person) =>
    father.does((query) => query('select api.set_shopping_responsibility($1, $2, true)', [scarf.id, to.id]))
  // He has it already.
  await handsIfFree(uncle)
  await expect(handsIfFree(aunt)).rejects.toThrow('assigned to someone else')

  const known = await Promise.all([anna, aunt, uncle, father, cleo, viewer, stranger].map(tasks))
  // Both gifts have a buyer now. The father and Cleo hear of the scarf alone, as the pipe is for
  // Dad; the viewer and the stranger hear of none.
  expect(known.map((gifts) => gifts?.length)).toEqual([2, 2, 2, 1, 1, 0, 0])
  expect(await tasks(father)).toMatchObject([
    { item_id: scarf.id, is_mine: false, assignee_label: uncle.id, can_release: true, needs_help: false },
  ])
})

test('tasks are left to others together with the sight of their gift', async () => {
  const { id, anna, cleo, mum, dad, scarf, pipe, aunt, tasks } = await sharedChristmas()
  // Read as Anna, who sees both gifts, so a task missing here is gone and not just hidden from the
  // reader.
  const left = async () => (await tasks(anna))?.map((task) => task.item_id)
  const share = (change: string) =>
    asOwner((query) => query(`${change} where household_id = $1 and user_id = $2`, [id, aunt.id]))
  await hands(aunt, scarf, aunt)
  await hands(aunt, pipe, aunt)
  await share(`update shares set room_ids = array['${mum}'::uuid]`)
  expect(await left()).toEqual([scarf.id])
  // The aunt's share covers Mum alone by now. A gift for Mum and Dad needs both, so she loses the
  // task.
  await anna.changes(scarf, {}, [mum, dad])
  expect(await left()).toEqual([])

  // The scarf has changed since it was first added, so it is read again before it goes back to
  // Mum.
  await anna.changes(await anna.sees(scarf.id), {}, [mum])
  await hands(aunt, scarf, aunt)
  await share('delete from shares')
  expect(await left()).toEqual([])
  // The same rule for a member of the household: Cleo's claim ends once Dad is among the people.
  await cleo.calls('claim_household_gift', { _item_id: scarf.id })
  await anna.changes(await anna.sees(scarf.id), {}, [mum, dad])
  expect(await left()).toEqual([])
})

test('somebody who plans alone hears of those who shop in their shared plan', async () => {
  const { id, anna, ben, cleo, scarf, aunt } = await sharedChristmas()
  // Leaves Anna as the only member. Coordination would be off for her then, but the aunt's task
  // turns it on.
  await asOwner((query) =>
    query('delete from household_members where household_id = $1 and user_id in ($2, $3)', [
      id,
      ben.id,
      cleo.id,
    ]),
  )
  await hands(aunt, scarf, aunt)
  const claims = (person: Person) =>
    person.does((query) => query('select api.get_household_gift_claims($1) as answer', [id]))
  expect(await claims(anna)).toMatchObject([
    { answer: { coordination_enabled: true, claims: [{ item_id: scarf.id, is_mine: false }] } },
  ])
  // The aunt isn't a member, so the household's list stays shut to her even for the gift she is
  // buying herself.
  expect(await claims(aunt)).toEqual([{ answer: { coordination_enabled: false, claims: [] } }])
})
