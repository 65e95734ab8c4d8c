import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'

export function ChristmasLoading() {
  return (
    <Loading label="Loading your Christmas plan">
      <Skeleton className="h-46 rounded-hero" />
      <Skeleton className="h-28" />
      <Skeleton className="h-72" />
    </Loading>
  )
}
