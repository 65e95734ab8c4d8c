import { useEffect, useEffectEvent } from 'react'
import { isTyping } from '../typed/typed-words'
import { useOverlayBackDismiss } from './use-overlay-back-dismiss'

/** For a panel that opens within its page: Back and Escape do to it, and to words typed in it, what they do to a sheet. */
export function usePagePanel(open: boolean, onDismiss: () => void) {
  useOverlayBackDismiss(open, onDismiss)
  const onKey = useEffectEvent(({ key, defaultPrevented }: KeyboardEvent) => {
    if (key === 'Escape' && !defaultPrevented && !isTyping()) onDismiss()
  })
  useEffect(() => {
    if (!open) return
    const opener = document.activeElement
    const listen = (event: KeyboardEvent) => onKey(event)
    addEventListener('keydown', listen)
    return () => {
      removeEventListener('keydown', listen)
      if (opener instanceof HTMLElement) opener.focus({ preventScroll: true })
    }
  }, [open])
}
