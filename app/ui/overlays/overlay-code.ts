import { useEffect, useEffectEvent, useSyncExternalStore } from 'react'
import { keepTrying } from '../keep-trying'

type Primitives = typeof import('./primitives')

let primitives: Primitives | undefined
const waiting = new Set<() => void>()

export async function loadPrimitives() {
  if (primitives) return
  primitives = await import('./primitives')
  for (const tell of waiting) tell()
}

/** What an overlay is built on, once it is there. Who opens one before gets it as soon as the network allows. */
export function usePrimitives(isWanted: boolean, onCalledOff: () => void) {
  const code = useSyncExternalStore(
    listen,
    () => primitives,
    () => undefined,
  )
  const isAwaited = isWanted && !code
  useEffect(() => {
    if (isAwaited) return keepTrying(loadPrimitives, 1_000, () => {})
  }, [isAwaited])
  useAwaited(isAwaited, onCalledOff)
  return code
}

function listen(tell: () => void) {
  waiting.add(tell)
  return () => waiting.delete(tell)
}

/** For what stands in an open overlay: it is there by then. */
export function openPrimitives() {
  if (!primitives) throw new Error('This belongs in an overlay.')
  return primitives
}

let callOffAwaited: (() => void) | undefined

/** Whoever presses something else, since nothing happened, wants that alone: it would all open at once. */
export function useAwaited(isAwaited: boolean, onCalledOff: () => void) {
  const callOff = useEffectEvent(onCalledOff)
  useEffect(() => {
    if (!isAwaited) return
    callOffAwaited?.()
    const own = () => callOff()
    callOffAwaited = own
    return () => {
      if (callOffAwaited === own) callOffAwaited = undefined
    }
  }, [isAwaited])
}
