import * as Primitive from 'radix-ui/dialog'
import type { ComponentProps } from 'react'
import { withClass } from '../with-class'
import { OverlayPanel, type OverlayPanelProps } from './overlay-panel'
import { type OverlayProps, useOverlay } from './use-overlay'

export function Dialog(props: ComponentProps<typeof Primitive.Root> & OverlayProps) {
  return <Primitive.Root {...useOverlay(props)} />
}

export function DialogContent(props: OverlayPanelProps) {
  return <OverlayPanel {...withClass('dialog', props)} />
}

export function DialogHeader(props: ComponentProps<'div'>) {
  return <div {...withClass('dialog-header', props)} />
}

export function DialogTitle(props: ComponentProps<typeof Primitive.Title>) {
  return <Primitive.Title {...withClass('dialog-title', props)} />
}

export function DialogDescription(props: ComponentProps<typeof Primitive.Description>) {
  return <Primitive.Description {...withClass('dialog-description', props)} />
}
