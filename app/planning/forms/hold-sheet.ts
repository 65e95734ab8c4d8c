import { createContext, use, useEffect } from 'react'

/** Has the sheet around it stay open, or no longer. */
export const HoldSheet = createContext<(isHeld: boolean) => void>(() => {})

/** For what is in the sheet: holds it open while this is true. */
export function useHoldSheet(isSaving: boolean) {
  const hold = use(HoldSheet)
  useEffect(() => {
    hold(isSaving)
    return () => hold(false)
  }, [hold, isSaving])
}
