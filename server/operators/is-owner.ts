import { ask, type Caller } from '../ask'
import { refusal } from '../http/refusal'

/** Whether the caller runs this service. */
export const isOwner = async (caller: Caller) => (await ask(caller, 'access.is_owner')) === true

export async function insistOnOwner(caller: Caller) {
  if (!(await isOwner(caller))) throw refusal('42501')
}
