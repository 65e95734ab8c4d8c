import { PLAN_PERMISSION_LABELS } from '~/app/sharing/plans/plan-address'
import type { PlanCollaborationSummary } from '~/app/sharing/plans/shared-plan'
import { planEntry } from './plan-entries'
import { joinContextParts } from './search-text'

/** A plan of another household that the reader works on. */
export const sharedPlanEntry = ({ id, title, permissionLevel, ...plan }: PlanCollaborationSummary) =>
  planEntry({
    id: `shared-plan:${id}`,
    title,
    context: joinContextParts(['Shared with you', PLAN_PERMISSION_LABELS[permissionLevel]]),
    searchText: `${title} shared plan`,
    destination: { kind: 'shared-plan', plan },
  })
