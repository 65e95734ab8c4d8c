import { isId } from '../access/is-id'
import type { PlanAddress } from './plan-address'

/** A plan as functions of the database are asked about it, or null where its address can't name one. */
export const askedPlan = ({ householdId, planKind, scopeId }: PlanAddress) =>
  isId(householdId) && (!scopeId || isId(scopeId))
    ? { _household_id: householdId, _plan_kind: planKind, _occasion_id: scopeId }
    : null
