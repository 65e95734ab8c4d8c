import type { ComponentProps } from 'react'
import { withClass } from '../with-class'

/** Keeps the button for a long list in reach of the thumb, above the tabs. */
export function BatchBar(props: ComponentProps<'div'>) {
  return <div {...withClass('batch-bar', props)} />
}
