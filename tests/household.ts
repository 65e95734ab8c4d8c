import { randomUUID } from 'node:crypto'
import type { Query } from '~/server/database/database'
import { somebody, testDatabase } from './database'

export type Planner = Awaited<ReturnType<typeof household>>['anna']
export type Gift = Record<string, unknown> & {
  id: string
  updated_at: string
  item_recipients: ReturnType<typeof recipients>
}

/** The people of a gift as they come with it, the primary one first. */
export const recipients = (...people: string[]) =>
  people.map((room_id, place) => ({ room_id, is_primary: place === 0 }))

/** Anna's household. Ben and Cleo plan in it too, but Anna keeps Dad from Cleo. */
export async function household() {
  const [anna, ben, cleo] = await Promise.all([somebody(), somebody(), somebody()])
  const [mum, dad] = [randomUUID(), randomUUID()]
  const id = await call<string>(anna, 'ensure_default_household')
  await asOwner(async (query) => {
    await query(
      `insert into household_members (household_id, user_id, role, status, member_email)
       select $1, id, 'co_planner', 'active', email from users where id = any ($2)`,
      [id, [ben.id, cleo.id]],
    )
    await query(`insert into rooms (id, household_id, name) values ($2, $1, 'Mum'), ($3, $1, 'Dad')`, [
      id,
      mum,
      dad,
    ])
    await keepFrom(query, { household: id, person: dad, reader: cleo.email })
  })
  return { id, mum, dad, anna: planner(anna, id), ben: planner(ben, id), cleo: planner(cleo, id) }
}

/** Whoever reads this address's mail may not know what this person is given. */
export const keepFrom = (query: Query, kept: { household: string; person: string; reader: string }) =>
  query('insert into kept_from_readers values ($1, $2, address_hash($3)) on conflict do nothing', [
    kept.household,
    kept.person,
    kept.reader,
  ])

/** Past all rules, as the server itself. */
export async function asOwner<T>(work: (query: Query) => Promise<T>) {
  return (await testDatabase()).asServer(work)
}

type Somebody = Awaited<ReturnType<typeof somebody>>

/** What somebody can do in a household, with their own rights. */
function planner(person: Somebody, householdId: string) {
  const gifts = () =>
    person.does((query) =>
      query<Gift>('select * from api.items where household_id = $1 order by created_at desc', [householdId]),
    )
  /** The gift as this person sees it now. */
  const sees = async (id: string) => {
    const gift = (await gifts()).find((seen) => seen.id === id)
    if (!gift) throw new Error('This gift is hidden or gone.')
    return gift
  }
  const calls = <Answer>(procedure: string, named?: object) => call<Answer>(person, procedure, named)
  return {
    ...person,
    calls,
    gifts,
    sees,
    /** Adds a gift for these people; a private one is hidden from everybody else. */
    adds: async (values: { private?: boolean; [detail: string]: unknown }, people: string[] = []) => {
      const id = await calls<string>('create_item_with_recipients_atomic', {
        _household_id: householdId,
        _values: { name: 'Scarf', ...values },
        _room_ids: people,
      })
      if (values.private)
        await asOwner((query) =>
          query('update items set private_owner_user_id = $2 where id = $1', [id, person.id]),
        )
      return sees(id)
    },
    /** Saves the gift as it was last seen, and sees it again. */
    changes: async (last: Gift, patch: object, people: string[] | null = null) => {
      await calls('update_item_with_recipients_checked', {
        _item_id: last.id,
        _patch: patch,
        _room_ids: people,
        _expected_updated_at: last.updated_at,
      })
      return sees(last.id)
    },
  }
}

async function call<Answer>(person: Somebody, procedure: string, named: object = {}): Promise<Answer> {
  const given = Object.keys(named).map((name, position) => `${name} => $${position + 1}`)
  const [row] = await person.does((query) =>
    query<{ answer: Answer }>(`select api.${procedure}(${given}) as answer`, Object.values(named)),
  )
  if (!row) throw new Error(`${procedure} answered nothing.`)
  return row.answer
}
