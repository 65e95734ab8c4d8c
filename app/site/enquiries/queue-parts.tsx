import type { ReactNode } from 'react'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import './queue-parts.css'

export const QueueLoading = ({ label }: { label: string }) => (
  <Loading label={label}>
    <Skeleton className="h-16" />
    <Skeleton className="h-40" />
    <Skeleton className="h-40" />
  </Loading>
)

/** In place of a queue that this reader doesn't get to see. */
export function QueueNotice({
  icon,
  title,
  children,
}: {
  icon?: ReactNode
  title: string
  children?: ReactNode
}) {
  return (
    <section className="queue-notice">
      {icon}
      <div>
        <h1 className="font-display text-section">{title}</h1>
        {children}
      </div>
    </section>
  )
}

/** When something happened, as far as the record tells. */
export function timeOf(moment: string) {
  const time = Date.parse(moment)
  return Number.isFinite(time) ? formatDateTime(time) : 'Time unavailable'
}
