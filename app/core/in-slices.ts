import { nextTask } from './next-task'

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
