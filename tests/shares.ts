import { createHash, randomBytes } from 'node:crypto'
import { somebody } from './database'
import { asOwner, keepFrom } from './household'

type Person = Awaited<ReturnType<typeof somebody>>

/** Makes a link to something shared, and answers its token. */
export async function invite(about: Record<string, unknown>) {
  const token = randomBytes(32).toString('hex')
  const values = { expires_at: '2099-01-01', ...about }
  const names = Object.keys(values)
  await asOwner((query) =>
    query(
      `insert into shares (token_hash, ${names}) values ($1, ${names.map((_name, place) => `$${place + 2}`)})`,
      [createHash('sha256').update(token).digest(), ...Object.values(values)],
    ),
  )
  return token
}

/** Opens a link, and answers what came of it. */
export async function take(person: Pick<Person, 'does'>, token: string) {
  const [taken] = await person.does((query) =>
    query<{ outcome: string }>('select outcome from access.take_share($1)', [token]),
  )
  return taken?.outcome
}

/** Shares the household's Christmas with somebody new, or with this person, who may be `themselves` on the list. */
export async function shareChristmas(
  household: { id: string; anna: Person },
  { themselves, ...about }: { room_ids: string[]; themselves?: string; permission_level?: number },
  person?: Person,
) {
  const reader = person ?? (await somebody())
  const link = { kind: 'plan', plan_kind: 'christmas', email: reader.email, ...about }
  if (themselves)
    await asOwner((query) =>
      keepFrom(query, { household: household.id, person: themselves, reader: reader.email }),
    )
  const token = await invite({ owner_user_id: household.anna.id, household_id: household.id, ...link })
  if ((await take(reader, token)) !== 'ok') throw new Error('The plan could not be shared.')
  return reader
}
