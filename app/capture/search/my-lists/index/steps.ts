/** Work that may pause after each of its steps. */
export type Steps<Result> = Generator<unknown, Result>

const msAtOnce = 6

/** Does long work between the frames of the page, so that typing and scrolling stay smooth. */
export async function workInPauses<Result>(steps: Steps<Result>, signal: AbortSignal) {
  while (!signal.aborted) {
    const end = performance.now() + msAtOnce
    do {
      const step = steps.next()
      if (step.done) return step.value
    } while (performance.now() < end)
    await new Promise((resolve) => setTimeout(resolve))
  }
}

const shortRun = 200

/** Sorts short runs, then joins two at a time. */
export function* sortInSteps<Entry>(
  list: readonly Entry[],
  compare: (one: Entry, other: Entry) => number,
): Steps<Entry[]> {
  let runs: Entry[][] = []
  for (let at = 0; at < list.length; at += shortRun) {
    runs.push(list.slice(at, at + shortRun).sort(compare))
    yield
  }
  while (runs.length > 1) {
    const joined: Entry[][] = []
    for (let at = 0; at < runs.length; at += 2) {
      joined.push(yield* joinRuns(runs[at] ?? [], runs[at + 1] ?? [], compare))
    }
    runs = joined
  }
  return runs[0] ?? []
}

function* joinRuns<Entry>(
  one: Entry[],
  other: Entry[],
  compare: (one: Entry, other: Entry) => number,
): Steps<Entry[]> {
  const joined: Entry[] = []
  let next = 0
  for (const entry of one) {
    for (let rival = other[next]; rival && compare(rival, entry) < 0; rival = other[next]) {
      joined.push(rival)
      next++
    }
    joined.push(entry)
    if (joined.length % shortRun === 0) yield
  }
  return joined.concat(other.slice(next))
}
