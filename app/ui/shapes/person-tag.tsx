import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

/** The gift tag that only people get. Its colour follows from its place in the list. */
export function PersonTag(props: ComponentProps<'div'>) {
  return <div {...withClass('person-tag', props)} />
}
