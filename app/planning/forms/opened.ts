import { useState } from 'react'

/**
 * What an open sheet is about, as it is now. Where somebody else removes it, it stays as it last was: the sheet keeps
 * what is typed, and says what happened when that is saved.
 */
export function useOpened<Row>(openId: string | null, found: Row | undefined) {
  const [last, setLast] = useState({ openId, found })
  if (found && found !== last.found) setLast({ openId, found })
  return found ?? (openId && last.openId === openId ? last.found : null) ?? null
}

/** A sheet that closes still shows what it was about. */
export function useWhileOpen<Value>(open: boolean, value: Value) {
  const [shown, setShown] = useState(value)
  if (open && shown !== value) setShown(value)
  return open ? value : shown
}
