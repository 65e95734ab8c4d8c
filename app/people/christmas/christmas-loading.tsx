/*
 * Shows the planner's blocks inside a loading notice named for the Christmas plan.
 */
import { Loading } from '~/app/ui/page/loading'
import { PlannerBlocks } from '~/app/ui/page/planner-blocks'

export function ChristmasLoading() {
  return (
    <Loading label="Loading your Christmas plan">
      <PlannerBlocks />
    </Loading>
  )
}
