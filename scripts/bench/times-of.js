/**
 * How many milliseconds each of two works takes. They take turns, so that a busy machine slows both alike.
 * @param {number} rounds @param {() => Promise<unknown>} first @param {() => Promise<unknown>} second
 */
export async function timesOf(rounds, first, second) {
  /** @type {[number, number][]} */
  const times = []
  while (times.length < rounds) times.push([await timeOf(first), await timeOf(second)])
  return /** @type {const} */ ([median(times.map(([time]) => time)), median(times.map(([, time]) => time))])
}

/** @param {() => Promise<unknown>} work */
async function timeOf(work) {
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** @param {number[]} times */
const median = (times) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0
