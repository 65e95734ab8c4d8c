/**
 * How many milliseconds the processor worked on something: on a busy machine the clock runs on. It counts all that its
 * process does, so such a test has one of its own.
 */
export function ownWork(work: () => unknown) {
  const start = process.cpuUsage()
  work()
  return process.cpuUsage(start).user / 1000
}
