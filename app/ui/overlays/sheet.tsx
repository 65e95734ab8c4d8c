import * as Primitive from 'radix-ui/dialog'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'
import { covering } from './keep-in-view'
import { OverlayPanel, type OverlayPanelProps } from './overlay-panel'

const coveringTop = covering('top')
const coveringBottom = covering('bottom')

export { Dialog as Sheet } from './dialog'
export const SheetTrigger = Primitive.Trigger

interface SheetContentProps extends OverlayPanelProps {
  side?: 'top' | 'bottom' | 'left' | 'right'
}

export function SheetContent({ side = 'right', ...props }: SheetContentProps) {
  return <OverlayPanel data-side={side} {...withClass('sheet', props)} />
}

export function SheetHeader(props: ComponentProps<'div'>) {
  return <div {...withClass('sheet-header', props)} />
}

export function SheetTitle(props: ComponentProps<typeof Primitive.Title>) {
  return <Primitive.Title ref={coveringTop} {...withClass('sheet-title', props)} />
}

export function SheetDescription(props: ComponentProps<typeof Primitive.Description>) {
  return <Primitive.Description {...withClass('sheet-description', props)} />
}

/** Its buttons stay in reach while the sheet scrolls. The main one comes first. */
export function SheetFooter(props: ComponentProps<'div'>) {
  return <div ref={coveringBottom} {...withClass('sheet-footer', props)} />
}
