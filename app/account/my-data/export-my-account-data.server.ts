import { asCaller } from '~/server/database/as-caller'
import { refusal } from '~/server/http/refusal'
import { service } from '~/server/service'

/** Everything about somebody with an account, as the database writes it. */
export async function readMyAccountData({ userId }: { userId: string }) {
  const { database } = await service()
  const [row] = await asCaller(database, userId, (query) =>
    query<{ data: string }>('select access.my_data()::text as data where access.is_registered()'),
  )
  if (!row) throw refusal('account_needed')
  return row.data
}
