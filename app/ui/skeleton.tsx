import type { ComponentProps } from 'react'
import { withClass } from './with-class'

/** A block in the shape of what is coming; the caller gives its size. */
export function Skeleton(props: ComponentProps<'div'>) {
  return <div {...withClass('skeleton', props)} />
}
