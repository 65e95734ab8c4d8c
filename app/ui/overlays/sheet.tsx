/*
 * Builds a sheet on the same state and panel as a dialog, with a softer backdrop and a side to
 * come from. The title and footer also report their heights to the panel's scrolling content as
 * CSS variables.
 */
import type { Dialog as Primitive } from 'radix-ui'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'
import { covering } from './keep-in-view'
import { openPrimitives } from './overlay-code'
import { OverlayPanel, type OverlayPanelProps } from './overlay-panel'

/**
 * Made once, outside the components: a new ref function on each render would have React disconnect
 * the observer and start another.
 */
const coveringTop = covering('top')
const coveringBottom = covering('bottom')

export { Dialog as Sheet } from './dialog'
export { OverlayTrigger as SheetTrigger } from './overlay-trigger'

interface SheetContentProps extends OverlayPanelProps {
  side?: 'top' | 'bottom' | 'left' | 'right'
}

export function SheetContent({ side = 'right', ...props }: SheetContentProps) {
  return <OverlayPanel softBackdrop data-side={side} {...withClass('sheet', props)} />
}

export function SheetHeader(props: ComponentProps<'div'>) {
  return <div {...withClass('sheet-header', props)} />
}

export function SheetTitle(props: ComponentProps<typeof Primitive.Title>) {
  // Like the dialog's title, this throws until the primitives have loaded.
  const { Title } = openPrimitives().Dialog
  return <Title ref={coveringTop} {...withClass('sheet-title', props)} />
}

export function SheetDescription(props: ComponentProps<typeof Primitive.Description>) {
  const { Description } = openPrimitives().Dialog
  return <Description {...withClass('sheet-description', props)} />
}

/** Its buttons stay in reach while the sheet scrolls. The main one comes first. */
export function SheetFooter(props: ComponentProps<'div'>) {
  // A footer 64 pixels high sets --covered-bottom to 64px, and again whenever it is resized.
  return <div ref={coveringBottom} {...withClass('sheet-footer', props)} />
}
