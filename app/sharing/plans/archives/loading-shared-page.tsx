/*
 * Stands in for a shared page while its data loads: two placeholder blocks under the label it is
 * given.
 */
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { SharedPageFrame } from '../../shared-page-frame'

export const LoadingSharedPage = ({ label }: { label: string }) => (
  <SharedPageFrame wide>
    <Loading label={label}>
      <Skeleton className="h-40" />
      <Skeleton className="h-60" />
    </Loading>
  </SharedPageFrame>
)
