/*
 * Gathers the whole growth snapshot in one SQL statement, once the caller is known to be an owner.
 * The database builds the JSON in the shape of OwnerGrowthSnapshot, so the keys in the query and
 * the fields of that type have to change together.
 */
import { insistOnOwner } from '~/server/operators/is-owner'
import { service } from '~/server/service'
import type { OwnerGrowthSnapshot } from './growth-event'

/** Looks past the rules for its counts, which name nobody. */
export async function growthFor(caller: { userId: string }) {
  // Has to come first: the query below has no condition on the caller that would hold anybody
  // back.
  await insistOnOwner(caller)
  const { database } = await service()
  const [row] = await database.asServer((query) =>
    query<{ snapshot: OwnerGrowthSnapshot }>(
      `select json_build_object(
         'registered', (select count(*) from users where not is_anonymous),
         'guests', (select count(*) from users where is_anonymous),
         'newsletter', (select count(*) from newsletter_subscribers where status = 'subscribed'),
         'guestUpgradesTracked', (select count(*) from growth_events where type = 'guest_upgraded'),
         'last24Hours', (
           select coalesce(json_object_agg(type, count), '{}')
           from (select type, count(*) from growth_events where at > now() - interval '1 day' group by type) lately),
         'events', (
           select coalesce(json_agg(json_build_object('id', id, 'type', type, 'at', at) order by id desc), '[]')
           from (select * from growth_events order by id desc limit 50) newest),
         'updatedAt', now()) as snapshot`,
    ),
  )
  // A select without a from clause gives one row even when the tables are empty: the counts are
  // then 0, and coalesce supplies empty JSON for the rest.
  if (!row) throw new Error('The counts are missing.')
  return row.snapshot
}
