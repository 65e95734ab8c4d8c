/**
 * How much the processor worked on something, as a multiple of looking once at each of nine million letters: a slow
 * machine takes longer for both, and on a busy one the clock runs on. It counts all that its process does, so such a
 * test has one of its own.
 */
export function ownWork(work: () => unknown) {
  return processorTime(work) / plainReading()
}

/** What `ownWork` measures by, in milliseconds of the processor. */
export const plainReading = () => Math.max(...[1, 2, 3].map(() => processorTime(countWords)))

function processorTime(work: () => unknown) {
  const start = process.cpuUsage()
  work()
  return process.cpuUsage(start).user / 1000
}

const letters = 'a letter '.repeat(1_000_000)

function countWords() {
  let words = 0
  for (let place = 0; place < letters.length; place++) if (letters.charCodeAt(place) === 32) words++
  return words
}
