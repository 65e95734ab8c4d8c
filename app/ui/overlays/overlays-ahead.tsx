import { useEffect } from 'react'
import { loadOverlays } from './opened-later'

/** Brings the code of what this page can open, before somebody opens it. */
export function OverlaysAhead() {
  useEffect(() => void loadOverlays(), [])
  return null
}
