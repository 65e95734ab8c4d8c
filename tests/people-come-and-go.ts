/*
 * Builds a household full of gifts that Dan must not read about, and hands out named actions that
 * change his standing in it. The actions share three variables: dan, the entry that stands for him
 * now; tokens, the links made but not opened yet; and isKnown, whether Anna has said which entry
 * he is. A caller runs happenings in an order of its choice, where a rejected promise means a
 * refusal, and then asks leaks what Dan can read. The answer is an empty list until isKnown is
 * true.
 */
import { randomUUID } from 'node:crypto'
import { asCaller } from '~/server/database/as-caller'
import type { Query } from '~/server/database/database'
import { somebody, testDatabase } from './database'
import { asOwner, household } from './household'
import { take } from './shares'

type Family = Awaited<ReturnType<typeof family>>
/**
 * The names come from the object itself, so a new entry in happenings extends this union without
 * further work.
 */
export type Happening = keyof Family['happenings']

/**
 * Anna's family has secrets from Dan, who is on its list. What happens to him there happens by name, as often and in
 * whatever order: it is refused where it makes no sense.
 */
export async function family() {
  const home = await household()
  const { id, anna, mum } = home
  const { email } = await somebody()
  const [party, surprise] = [randomUUID(), randomUUID()]
  // Later happenings put another entry's id here, so each of them has to read the variable when it
  // runs and not keep a copy from the start.
  let dan: string = randomUUID()
  const does = (statement: string, ...values: unknown[]) =>
    asOwner((query) => query<{ id: string }>(statement, values))
  /** One row's id, or nothing happens. */
  const one = async (statement: string, ...values: unknown[]) => {
    // Lookups for a share, a membership or an account go through here, so a happening that lacks
    // its row rejects at this point, before the change that needed the id.
    const [row] = await does(statement, ...values)
    if (!row) throw new Error('There is none.')
    return row.id
  }
  /** With whichever account has his address now. */
  const asDan = async <T>(work: (query: Query) => Promise<T>) =>
    asCaller(await testDatabase(), await one('select id from users where email = $1', email), work)
  // Passing asDan itself, and not an account, means that the account is looked up by address for
  // each call.
  const opens = async (token: string) => take({ does: asDan }, token)

  await does('update christmas_settings set active_year = 2026 where household_id = $1', id)
  await does(
    `insert into rooms (id, household_id, name, birthday_day, birthday_month) values ($1, $2, 'Dan', 1, 6)`,
    dan,
    id,
  )
  await does(
    `insert into upcoming_occasions (id, household_id, name, added_by_user_id, occasion_date, recurrence_rule, updated_at)
     values ($1, $3, 'Party', $4, '2026-12-30', 'none', '2026-01-01'),
       ($2, $3, 'SECRET surprise', $4, '2026-12-30', 'annual_fixed', '2026-01-01')`,
    ...[party, surprise, id, anna.id],
  )
  const atChristmas = { status: 'need_to_get', occasion_year: 2026, gift_year: 2026 }
  // The later keys win over the spread: occasion turns from nothing into 'custom', while status
  // and both years stay as at Christmas.
  const at = (occasion: string) => ({ ...atChristmas, occasion: 'custom', upcoming_occasion_id: occasion })
  const gives = (name: string, people: string[], plan: object = atChristmas) =>
    anna.adds({ ...plan, name }, people)
  // SECRET marks what is for Dan, alone or with Mum, what is for nobody yet, and what belongs to
  // the surprise. Scarf and Hat are for Mum alone and don't count as a leak when he reads them.
  await gives('SECRET alone', [dan])
  await gives('SECRET joint', [mum, dan])
  await gives('SECRET idea', [])
  await gives('SECRET party', [dan], at(party))
  await gives('SECRET joint party', [mum, dan], at(party))
  await gives('SECRET party idea', [], at(party))
  await gives('SECRET of the surprise', [dan], at(surprise))
  await gives('SECRET birthday', [dan], { ...atChristmas, occasion: 'birthday', occasion_year: 2027 })
  await gives('Scarf', [mum])
  await gives('Hat', [mum], at(party))

  // Looked up anew for each use, because he joins and is removed in between. Without a membership
  // it rejects.
  const member = () =>
    one('select id from household_members where household_id = $1 and member_email = $2', id, email)
  const plans = { christmas: null, birthdays: null, occasion: party, surprise }
  // Christmas and birthdays have no occasion id. A plain = would find no row for them, since null
  // = null isn't true in SQL, hence "is not distinct from".
  const shareOf = (plan: keyof typeof plans) =>
    one(
      `select id from shares where household_id = $1 and email = $2 and kind = 'plan' and plan_kind = $3
         and occasion_id is not distinct from $4`,
      ...[id, email, kindOf(plan), plans[plan]],
    )
  // Links that were made but not tried yet. A token is added before its query runs, so a refused
  // share leaves one behind as well, and "opens his links" tries it like the others.
  const tokens: string[] = []
  const shares = (plan: keyof typeof plans, people: string[], himself: string | null) =>
    anna.does((query) => {
      tokens.push(randomUUID())
      return query('select access.share_plan($1, $2, $3, $4, $5, $6, $7, $8)', [
        ...[id, kindOf(plan), plans[plan], email, 'full_access', people, himself, tokens.at(-1)],
      ])
    })
  /** Saves whom he is shown in one of the plans, and who he is or isn't. */
  const says = async (people: string[] | null, himself: string | null, isNot: string[]) => {
    // One of his plan shares will do, but it needs a user_id. As long as there is none this
    // rejects, and nothing is said of him.
    const share = await one(
      `select id from shares where household_id = $1 and email = $2 and kind = 'plan' and user_id is not null limit 1`,
      ...[id, email],
    )
    await anna.does((query) =>
      query('select access.set_plan_people($1, $2, $3, $4, $5)', [id, share, people, himself, isNot]),
    )
  }
  let isKnown = false
  // Goes around those happenings that name Dan's entry as himself. A refused one rejects and
  // leaves isKnown as it was; nothing sets it back to false. "Shown everybody at Christmas" lists
  // him too but passes null for himself, so it stays outside.
  const knows = (saying: Promise<unknown>) =>
    saying.then(() => {
      isKnown = true
    })

  /** Once she said who he is, Anna has another entry for him, and adds a gift there. */
  const isNow = async (entryOf: () => Promise<string>) => {
    // Thrown before entryOf runs, so a refusal leaves the old entry untouched. When it does run,
    // dan changes after the new entry exists, and the gift added next is for the new one.
    if (!isKnown) throw new Error('Nothing was said of him yet.')
    dan = await entryOf()
    await gives('SECRET again', [dan])
  }
  // The change is a piece of SQL for the set clause, such as archived = true, and the id is the
  // parameter. It goes through api.rooms as Anna, unlike the statements that does runs on the
  // tables as owner.
  const changes = (person: string, change: string) =>
    anna.does((query) => query(`update api.rooms set ${change} where id = $1`, [person]))
  const adds = async (name: string) => {
    const person = randomUUID()
    await anna.does((query) =>
      query('insert into api.rooms (id, household_id, name) values ($1, $2, $3)', [person, id, name]),
    )
    return person
  }
  // Deleting in this sense keeps the row and sets two flags. "Taken off the list for good" removes
  // the row itself.
  const deleted = 'archived = true, deletion_pending = true'

  const happenings = {
    'invited to plan along': () =>
      anna.does((query) => {
        tokens.push(randomUUID())
        return query('select access.invite_co_planner($1, $2, $3)', [id, email, tokens.at(-1)])
      }),
    'opens his links': async () => {
      // splice(0) empties the list before the first link is opened, so no token is tried in two
      // rounds. Should one throw, those after it are dropped too.
      for (const token of tokens.splice(0)) await opens(token)
    },
    'said to be Dan': async () =>
      knows(
        anna.calls('set_recipient_member_visibility', {
          _room_id: dan,
          _member_id: await member(),
          _can_view: false,
        }),
      ),
    removed: async () =>
      anna.calls('remove_household_member', { _household_id: id, _member_id: await member() }),
    'deletes his account': async () => {
      const account = await one('select id from users where email = $1', email)
      await (await testDatabase()).alone((query) => query('select access.delete_account($1)', [account]))
      // The same address gets a new account with another id. Without this row asDan would find
      // nobody, and leaks would reject from here on.
      await does('insert into users (email, is_anonymous) values ($1, false)', email)
    },
    'shown Christmas as Dan': () => knows(shares('christmas', [mum, dan], dan)),
    'shown birthdays as Dan': () => knows(shares('birthdays', [mum, dan], dan)),
    'shown the party as Dan': () => knows(shares('occasion', [mum, dan], dan)),
    'shown the surprise as Dan': () => knows(shares('surprise', [mum, dan], dan)),
    'shown Christmas': () => shares('christmas', [mum], null),
    'shown everybody at Christmas': () => shares('christmas', [mum, dan], null),
    'shown birthdays': () => shares('birthdays', [mum], null),
    'shown the party': () => shares('occasion', [mum], null),
    'Christmas ends for him': async () => {
      const share = await shareOf('christmas')
      // Both calls stand in one statement, so they hold together or not at all.
      await anna.does((query) =>
        query('select access.end_plan_share($1, $2, true), access.end_plan_share($1, $2, false)', [
          id,
          share,
        ]),
      )
    },
    'leaves the party': () =>
      asDan((query) => query(`select access.leave_shared_plan($1, 'occasion', $2)`, [id, party])),
    'corrected to be Dan': async () => knows(says([mum, dan], dan, [])),
    'an older tab saves': () => says([mum, dan], null, []),
    'said to be Mum, and no longer': async () => {
      // This says something of Mum's entry and nothing of Dan's, so it doesn't count as knowing
      // him. The second call passes null for people and for himself, and gives Mum as the one he
      // isn't.
      await says([mum, dan], mum, [])
      await says(null, null, [mum])
    },
    'gets links to both occasions': async () => {
      for (const occasion of [party, surprise]) {
        tokens.push(randomUUID())
        await anna.does((query) => query('select access.share_occasion($1, $2)', [occasion, tokens.at(-1)]))
      }
    },
    'a gift moves to the surprise': async () =>
      does(
        `update items set upcoming_occasion_id = $2, occasion = 'custom'
         where id = (select id from items where household_id = $1 and name like 'SECRET%' order by random() limit 1)`,
        ...[id, surprise],
      ),
    'the surprise loses its gifts': () => does('delete from items where upcoming_occasion_id = $1', surprise),
    'the party loses the gifts he sees': () =>
      does(
        `update items set upcoming_occasion_id = null, occasion = 'christmas' where name = 'Hat' and household_id = $1`,
        id,
      ),
    'a gift is deleted and brought back': async () => {
      const [gift] = (await anna.gifts()).filter(({ name }) => name === 'SECRET joint')
      // A missing gift gives undefined here, which differs from 2 as well, so one check covers
      // both cases in the message.
      if (gift?.item_recipients.length !== 2) throw new Error('It is gone, or for Mum alone.')
      await anna.does((query) => query('delete from api.items where id = $1', [gift.id]))
      // The recipients come from the gift as it was read before the delete, so it returns for the
      // same two entries.
      await gives(
        'SECRET joint',
        gift.item_recipients.map(({ room_id }) => room_id),
      )
    },
    'another Christmas': () =>
      anna.calls('rollover_christmas', { _household_id: id, _next_year: 2027, _keep_budgets: true }),
    'the occasions are over': () => does(`select access.finish_plans('2027-01-02')`),
    'put aside, or back on the list': () =>
      anna.does((query) => query('update api.rooms set archived = not archived where id = $1', [dan])),
    'taken off the list for good': () => does('delete from rooms where id = $1', dan),
    'deleted and added again': () =>
      isNow(async () => {
        await changes(dan, deleted)
        // The name differs from Dan's in its capital and a trailing space, so an exact comparison
        // wouldn't take the two for the same person.
        return adds('dan ')
      }),
    'added under a wrong name instead, and renamed': () =>
      isNow(async () => {
        await changes(dan, deleted)
        // When this entry is made its name matches nobody. The rename on the next line is what
        // makes it Dan's.
        const another = await adds('Dna')
        await changes(another, "name = 'Dan'")
        return another
      }),
    'an earlier entry of his returns': () =>
      isNow(async () => {
        const earlier = randomUUID()
        await does(
          `insert into rooms (id, household_id, name, archived) values ($1, $2, 'Dan', true)`,
          earlier,
          id,
        )
        // The present entry is put aside before the earlier one returns, so the two aren't on the
        // list at the same time.
        await changes(dan, 'archived = true')
        await changes(earlier, 'archived = false')
        return earlier
      }),
    'his name is given to another entry': () =>
      isNow(async () => {
        const another = await adds('Tom')
        // For a moment both are called Tom. The other way round there would be two entries named
        // Dan.
        await changes(dan, "name = 'Tom'")
        await changes(another, "name = 'Dan'")
        return another
      }),
    'a gift he thought of is for him, then for nobody': async () => {
      // user_id is read under the name id because that is the column one returns. This lookup and
      // the check after it come before the gift is added, so a refusal leaves no gift behind.
      const member = await one(
        `select user_id as id from household_members
         where household_id = $1 and member_email = $2 and status = 'active'`,
        ...[id, email],
      )
      if (!isKnown) throw new Error('Nothing was said of him yet.')
      const { id: gift } = await anna.adds(atChristmas, [mum])
      // Anna added the gift; the owner makes it one that Dan added.
      await does('update items set added_by_user_id = $2 where id = $1', gift, member)
      await home.ben.changes(await home.ben.sees(gift), { name: 'SECRET thought' }, [dan])
      // The gift is read again because the change before altered it. An empty list of people
      // leaves it for nobody.
      await home.ben.changes(await home.ben.sees(gift), {}, [])
    },
  }

  /** All that somebody can read of this household, by where they read it. */
  const read = async (query: Query) =>
    query<{ place: string; told: string }>(
      `select place, told from (values
         ('gifts', (select string_agg(name, ',') from api.items where household_id = $1)),
         ('occasions', (select string_agg(name, ',') from api.upcoming_occasions where household_id = $1)),
         ('Christmas', access.shared_plan($1, 'christmas', null)::text),
         ('birthdays', access.shared_plan($1, 'birthdays', null)::text),
         ('party', access.shared_plan($1, 'occasion', $2)::text),
         ('surprise', access.shared_plan($1, 'occasion', $3)::text),
         ('link to the party', access.shared_occasion($2)::text),
         ('link to the surprise', access.shared_occasion($3)::text),
         ('links', access.occasions_shared_with_me()::text),
         ('plans', access.plans_shared_with_me()::text),
         ('archives', (
           select string_agg(access.my_plan_archive($1, (archive ->> 'archiveKey')::uuid)::text, ',')
           from json_array_elements(access.list_my_plan_archives($1)) archive))) looked (place, told)
       where told like '%SECRET%'`,
      [id, party, surprise],
    )
  return {
    happenings,
    /** What he could read of the secrets, since Anna said who he is. */
    leaks: async () =>
      isKnown
        ? (await asDan(read)).map(({ place, told }) => `${place}: ${told.match(/SECRET[a-z ]*/g)}`)
        : [],
    /** Whether there is anything to see, for others. */
    othersSeeSecrets: async () => (await home.ben.does(read)).length > 0,
    isKnown: () => isKnown,
  }
}

/**
 * The surprise is an occasion like the party and differs by its id: 'surprise' gives 'occasion',
 * and the other names come back unchanged. It stands below family, which is fine as it is first
 * used when family runs.
 */
const kindOf = (plan: string) => (plan === 'surprise' ? 'occasion' : plan)
