import { PLAN_PERMISSION_LABELS } from '../plan-address'
import type { PlanAccess, PlanSharePerson } from './plan-shares'

/** "Shop together · Grandma, Grandad". */
export function accessInWords(
  { permissionLevel, roomIds }: Pick<PlanAccess, 'permissionLevel' | 'roomIds'>,
  people: readonly PlanSharePerson[],
  nobody: string,
) {
  const names = people.filter(({ id }) => roomIds.includes(id)).map(({ name }) => name)
  return `${PLAN_PERMISSION_LABELS[permissionLevel]} · ${names.join(', ') || nobody}`
}
