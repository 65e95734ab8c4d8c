import { useLocation } from '@tanstack/react-router'
import { useEffect, useState } from 'react'

/** What was typed and shown at each place of the browser's history, as long as the document lives. */
const kept = new Map<string, unknown>()

/** State that is there again when somebody comes back to the page, and that a new visit starts without. */
export function useKeptInHistory<Value>(name: string, atFirst: Value) {
  const place = useLocation({ select: ({ state }) => `${name} ${state.__TSR_key}` })
  const [value, setValue] = useState(() => (kept.has(place) ? (kept.get(place) as Value) : atFirst))
  useEffect(() => void kept.set(place, value), [place, value])
  return [value, setValue] as const
}
