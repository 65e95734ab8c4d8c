import { type ComponentType, type ReactNode, useEffect, useState } from 'react'
import { keepTrying } from './keep-trying'

/**
 * A part of a page whose code comes after it. Without a network the page stays, and this goes on trying. Until then
 * something else can stand in its place.
 */
export function shownLater<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  meanwhile?: ReactNode,
) {
  let known: ComponentType<Props> | undefined
  const loadOnce = async () => {
    known ??= await load()
    return known
  }
  // biome-ignore lint/correctness/noComponentHookFactories: called once for each part, not while drawing
  return function ShownLater(props: Props) {
    const Part = useCode(loadOnce, true, known)
    return Part ? <Part {...props} /> : meanwhile
  }
}

/** A component once its code is there, which is fetched when it is first wanted. */
export function useCode<Props>(
  load: () => Promise<ComponentType<Props>>,
  isWanted: boolean,
  known?: ComponentType<Props>,
) {
  const [code, setCode] = useState(() => known)
  const isAwaited = isWanted && !code
  useEffect(() => {
    if (isAwaited) return keepTrying(load, 1_000, (loaded) => setCode(() => loaded))
  }, [isAwaited, load])
  return code
}
