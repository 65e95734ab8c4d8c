/**
 * How many milliseconds the processor worked on something: on a busy machine the clock runs on. It counts all that its
 * process does, so such a test has one of its own.
 */
export function ownWork(work: () => unknown) {
  const start = process.cpuUsage()
  work()
  return process.cpuUsage(start).user / 1000
}

/** The same for looking once at each of nine million letters. A slow machine takes longer for all alike. */
export const plainReading = () => Math.max(...[1, 2, 3].map(() => ownWork(countWords)))

const letters = 'a letter '.repeat(1_000_000)

function countWords() {
  let words = 0
  for (let place = 0; place < letters.length; place++) if (letters.charCodeAt(place) === 32) words++
  return words
}
