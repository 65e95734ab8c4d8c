import type { ComponentProps } from 'react'
import { Skeleton } from '../skeleton'
import { withClass } from '../with-class'

interface LoadingProps extends ComponentProps<'div'> {
  /** What is coming, for those who can't see its shape. */
  label: string
}

/** Stands in for a part of a page: a title and some rows, or the blocks given. */
export function Loading({ label, children = <ListBlocks />, ...props }: LoadingProps) {
  return (
    <div role="status" aria-label={label} aria-busy {...withClass('loading', props)}>
      {children}
    </div>
  )
}

export function ListBlocks() {
  return (
    <>
      <Skeleton className="h-6 w-2/5" />
      <Skeleton className="h-20" />
      <Skeleton className="h-20" />
      <Skeleton className="h-20" />
    </>
  )
}
