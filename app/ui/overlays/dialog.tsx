/*
 * Builds a dialog from the shared overlay parts. Dialog keeps the open state and passes it down
 * through context, where the OverlayPanel behind DialogContent reads it. Without a Dialog around
 * it, the content draws nothing.
 */
import type { Dialog as Primitive } from 'radix-ui'
import type { ComponentProps, ReactNode } from 'react'
import { withClass } from '../with-class'
import { openPrimitives } from './overlay-code'
import { OverlayPanel, type OverlayPanelProps } from './overlay-panel'
import { type OverlayProps, OverlayState, useOverlay } from './use-overlay'

export function Dialog({ children, ...props }: OverlayProps & { children: ReactNode }) {
  return <OverlayState value={useOverlay(props)}>{children}</OverlayState>
}

export function DialogContent(props: OverlayPanelProps) {
  return <OverlayPanel {...withClass('dialog', props)} />
}

export function DialogHeader(props: ComponentProps<'div'>) {
  return <div {...withClass('dialog-header', props)} />
}

export function DialogTitle(props: ComponentProps<typeof Primitive.Title>) {
  // Throws until the primitives have loaded. Inside DialogContent they are there, as the panel
  // draws no children before that.
  const { Title } = openPrimitives().Dialog
  return <Title {...withClass('dialog-title', props)} />
}

export function DialogDescription(props: ComponentProps<typeof Primitive.Description>) {
  const { Description } = openPrimitives().Dialog
  return <Description {...withClass('dialog-description', props)} />
}
