import { Skeleton } from '../skeleton'

/** In the shape of a planner: its hero, the figures, then people or gifts. */
export function PlannerBlocks() {
  return (
    <>
      <Skeleton className="h-46 rounded-hero" />
      <Skeleton className="h-28" />
      <Skeleton className="h-72" />
    </>
  )
}
