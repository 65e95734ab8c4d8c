/** What tells a page of events on the phone. */
export interface Listenable {
  addListener?: (event: string, hear: (what: unknown) => void) => Listening | Promise<Listening>
}

interface Listening {
  remove: () => unknown
}

/** Hears of an event until the answer is called. An app that can't tell of it never does. */
export function listen(plugin: Listenable, event: string, hear: (what: unknown) => void) {
  let isHere = true
  const listening = (async () => plugin.addListener?.(event, (what) => isHere && hear(what)))()
  listening.catch(() => {})
  return () => {
    isHere = false
    listening.then((handle) => handle?.remove()).catch(() => {})
  }
}
