import { asCaller } from '../database/as-caller'
import { refusal } from '../http/refusal'
import { service } from '../service'

interface Caller {
  userId: string
}

/** Whether the caller runs this service. */
export async function isOwner({ userId }: Caller) {
  const { database } = await service()
  const [right] = await asCaller(database, userId, (query) =>
    query<{ held: boolean }>('select access.is_owner() as held'),
  )
  return right?.held === true
}

export async function insistOnOwner(caller: Caller) {
  if (!(await isOwner(caller))) throw refusal('42501')
}
