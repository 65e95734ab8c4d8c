import { X } from 'lucide-react'
import type { Dialog as Primitive } from 'radix-ui'
import { type ComponentProps, type RefObject, useRef } from 'react'
import { keepInView } from './keep-in-view'
import { ReturnFocus } from './return-focus'
import { isToast, letGoToToast } from './toast-above'
import { useOverlayState } from './use-overlay'

export interface OverlayPanelProps extends ComponentProps<typeof Primitive.Content> {
  closeDisabled?: boolean
  /** Dims the page less, and blurs it. */
  softBackdrop?: boolean
}

/**
 * What dialogs and sheets share: the dimmed page, a panel that scrolls inside, and its close button. Once something
 * was typed, a stray tap or Escape leaves it open: only Back, the cross and its own buttons close it.
 */
export function OverlayPanel({
  closeDisabled,
  softBackdrop,
  onInteractOutside,
  children,
  ...props
}: OverlayPanelProps) {
  const { primitives, open, change } = useOverlayState()
  const panel = useRef<HTMLDivElement>(null)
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
          ref={panel}
          onInteractOutside={(event) => {
            if (isToast(event.target)) event.preventDefault()
            keepTyped(event)
            onInteractOutside?.(event)
            if (event.defaultPrevented) keepFocusIn(panel)
          }}
          onEscapeKeyDown={keepTyped}
          onBlur={letGoToToast}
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
          <Close className="panel-close" disabled={closeDisabled}>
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

/** A press beside a panel that stays would leave the keyboard nowhere. */
function keepFocusIn(panel: RefObject<HTMLElement | null>) {
  setTimeout(() => {
    if (document.activeElement === document.body) panel.current?.focus()
  })
}
