import { X } from 'lucide-react'
import type { Dialog as Primitive } from 'radix-ui'
import { type ComponentProps, useRef } from 'react'
import { keepInView } from './keep-in-view'
import { ReturnFocus } from './return-focus'
import { useOverlayState } from './use-overlay'

export interface OverlayPanelProps extends ComponentProps<typeof Primitive.Content> {
  closeDisabled?: boolean
  /** Dims the page less, and blurs it. */
  softBackdrop?: boolean
}

/**
 * What dialogs and sheets share: the dimmed page, a panel that scrolls inside, and its close button. Once something
 * was typed, a stray tap or Escape leaves it open: only Back, the cross and its own buttons close it. Nor does the
 * second press of those who press twice to open it.
 */
export function OverlayPanel({
  closeDisabled,
  softBackdrop,
  onInteractOutside,
  children,
  ...props
}: OverlayPanelProps) {
  const { primitives, open, change } = useOverlayState()
  const typedIn = useRef<Element>(null)
  const keepTyped = (event: Event) => {
    if (typedIn.current?.isConnected) event.preventDefault()
  }
  if (!primitives) return null
  const { Root, Portal, Overlay, Content, Close } = primitives.Dialog
  return (
    <Root open={open} onOpenChange={change}>
      <Portal>
        <Overlay className="backdrop" data-soft={softBackdrop} />
        <Content
          onInteractOutside={(event) => {
            if (isToast(event.target) || performance.now() - openedAt < 500) event.preventDefault()
            keepTyped(event)
            onInteractOutside?.(event)
          }}
          onEscapeKeyDown={keepTyped}
          onInput={({ currentTarget, target }) => {
            // React also tells what is typed in a sheet opened from this one.
            if (currentTarget.contains(target as Node)) typedIn.current = currentTarget
          }}
          {...props}
        >
          <ReturnFocus />
          <div ref={keepInView} className="panel-content">
            {children}
          </div>
          <Close ref={noteOpening} className="panel-close" disabled={closeDisabled}>
            <X />
            <span className="sr-only">
              {closeDisabled ? 'Saving, please finish before closing' : 'Close'}
            </span>
          </Close>
        </Content>
      </Portal>
    </Root>
  )
}

/** When the panel in front appeared. */
let openedAt = 0

function noteOpening(close: HTMLElement | null) {
  if (close) openedAt = performance.now()
}

/** A toast lies over the panel: pressing it doesn't mean leaving. */
const isToast = (target: EventTarget | null) =>
  target instanceof Element && target.closest('[data-sonner-toaster]') !== null
