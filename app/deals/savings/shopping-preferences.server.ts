import { service } from '~/server/service'
import { normaliseRetailerAvoidances, type ShoppingPreferences } from './shopping-preferences'

interface Caller {
  userId: string
}

export async function readShoppingPreferences({ userId }: Caller): Promise<ShoppingPreferences> {
  const { database } = await service()
  const [stored] = await database.transaction((query) =>
    query<ShoppingPreferences>(
      'select retailer_avoidances as "retailerAvoidances" from shopping_preferences where user_id = $1',
      [userId],
    ),
  )
  return stored ?? { retailerAvoidances: [] }
}

export async function storeShoppingPreferences(
  given: string[],
  { userId }: Caller,
): Promise<ShoppingPreferences> {
  const retailerAvoidances = normaliseRetailerAvoidances(given)
  const { database } = await service()
  await database.transaction((query) =>
    query(
      `insert into shopping_preferences (user_id, retailer_avoidances) values ($1, $2)
       on conflict (user_id) do update set retailer_avoidances = excluded.retailer_avoidances`,
      [userId, retailerAvoidances],
    ),
  )
  return { retailerAvoidances }
}
