import { useEffect, useEffectEvent } from 'react'
import { addOverlay } from './overlay-history'

/** Lets the browser's Back action close what is open instead of leaving the page. */
export function useOverlayBackDismiss(open: boolean, onDismiss: () => void, disabled = false) {
  const onBack = useEffectEvent(() => {
    if (!disabled) onDismiss()
  })
  useEffect(() => (open ? addOverlay(() => onBack()) : undefined), [open])
}
