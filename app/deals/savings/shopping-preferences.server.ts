/*
 * Reads and stores the list of avoided shops, one row for each user, and always for the user id of
 * the caller.
 */
import { service } from '~/server/service'
import { type AvoidancesChange, type ShoppingPreferences, withChange } from './shopping-preferences'

interface Caller {
  userId: string
}

export async function readShoppingPreferences({ userId }: Caller): Promise<ShoppingPreferences> {
  const { database } = await service()
  const [stored] = await database.asServer((query) =>
    query<ShoppingPreferences>(
      'select retailer_avoidances as "retailerAvoidances" from shopping_preferences where user_id = $1',
      [userId],
    ),
  )
  // Somebody who never saved anything has no row, which reads as an empty list. Reading doesn't
  // create one.
  return stored ?? { retailerAvoidances: [] }
}

/** Stores what somebody changed in the list they saw; what another device changed meanwhile stays. */
export async function storeShoppingPreferences(
  change: AvoidancesChange,
  { userId }: Caller,
): Promise<ShoppingPreferences> {
  const { database } = await service()
  return database.asServer(async (query) => {
    // It also makes others wait who change the list at this moment.
    const [stored] = await query<ShoppingPreferences>(
      `insert into shopping_preferences (user_id, retailer_avoidances) values ($1, '{}')
       on conflict (user_id) do update set retailer_avoidances = shopping_preferences.retailer_avoidances
       returning retailer_avoidances as "retailerAvoidances"`,
      [userId],
    )
    // Applies only the differences. If the user saw A and B and now wants B and D, while A, B and
    // C are stored, then A goes, C stays and D is added: B, C, D.
    const retailerAvoidances = withChange(stored?.retailerAvoidances ?? [], change)
    await query('update shopping_preferences set retailer_avoidances = $2 where user_id = $1', [
      userId,
      retailerAvoidances,
    ])
    // Answers the merged list, which can differ from the one that was sent.
    return { retailerAvoidances }
  })
}
