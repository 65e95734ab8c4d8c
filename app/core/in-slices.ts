const SLICE = 10

/**
 * Goes through a long list without keeping people waiting: every few milliseconds, whatever they did meanwhile comes
 * first. Fails once the signal says that nobody needs the outcome.
 */
export async function inSlices<Entry>(
  entries: Iterable<Entry> | AsyncIterable<Entry>,
  work: (entry: Entry) => void,
  signal?: AbortSignal,
) {
  let start = performance.now()
  for await (const entry of entries) {
    work(entry)
    if (performance.now() - start < SLICE) continue
    await nextTask()
    signal?.throwIfAborted()
    start = performance.now()
  }
}

/** A timer would take a second each time while the page is hidden. */
const nextTask = () =>
  new Promise<void>((resolve) => {
    const { port1, port2 } = new MessageChannel()
    port1.onmessage = () => {
      port1.close()
      resolve()
    }
    port2.postMessage(null)
  })
