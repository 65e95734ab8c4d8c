/** Which plan of a household is shared. An occasion names itself by its id, the others have none. */
export interface PlanAddress {
  householdId: string
  planKind: PlanKind
  scopeId: string | null
}

export type PlanKind = 'christmas' | 'birthdays' | 'occasion'

/** How far somebody may go in a shared plan; each level includes those before it. */
export const PLAN_PERMISSION_LABELS = {
  view: 'View',
  shop_together: 'Shop together',
  edit_gifts: 'Edit gifts',
  full_access: 'Full access',
} as const

export type PlanPermission = keyof typeof PLAN_PERMISSION_LABELS

/** The levels from 1 on; 0 for anything else. */
export const planPermissionRank = (level: string | null | undefined) =>
  Object.keys(PLAN_PERMISSION_LABELS).indexOf(level ?? '') + 1

/** The plan that the last two parts of a page's address name, or null. */
export function parsePlanAddress(
  planKind: string,
  scopeKey: string,
): Omit<PlanAddress, 'householdId'> | null {
  if (planKind === 'christmas' || planKind === 'birthdays') {
    return scopeKey === 'current' ? { planKind, scopeId: null } : null
  }
  return planKind === 'occasion' && /^[\da-f-]{36}$/i.test(scopeKey) ? { planKind, scopeId: scopeKey } : null
}

/** The parameters of a plan's page. */
export const planPageParams = ({ householdId, planKind, scopeId }: PlanAddress) => ({
  householdId,
  planKind,
  scopeKey: scopeId ?? 'current',
})

/** Where suggestions wait on that page: opened, if its address ends with this. */
export const suggestionsAnchor = 'suggestions'

/** The address of that page, for where it is opened anew. */
export const planPagePath = (address: PlanAddress) =>
  `/shared-plan/${Object.values(planPageParams(address)).map(encodeURIComponent).join('/')}`

/** A plan as procedures of the backend are told of it. */
export const namedPlan = ({ householdId, planKind, scopeId }: PlanAddress) => ({
  _household_id: householdId,
  _plan_kind: planKind,
  _scope_id: scopeId,
})
