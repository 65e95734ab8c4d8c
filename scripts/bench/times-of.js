import { setTimeout } from 'node:timers/promises'

/**
 * How many milliseconds each of two works takes. They take turns, so that a busy machine slows both alike. Whoever
 * asks for much without a pause is made to wait for others, so works that do rest between rounds, as people would.
 * @param {number} rounds @param {() => Promise<unknown>} first @param {() => Promise<unknown>} second
 */
export async function timesOf(rounds, first, second, rest = 0) {
  /** @type {[number, number][]} */
  const times = []
  while (times.length < rounds) {
    times.push([await timeOf(first), await timeOf(second)])
    await setTimeout(rest)
  }
  return /** @type {const} */ ([median(times.map(([time]) => time)), median(times.map(([, time]) => time))])
}

/** @param {() => Promise<unknown>} work */
async function timeOf(work) {
  const start = performance.now()
  await work()
  return performance.now() - start
}

/** @param {number[]} times */
export const median = (times) => times.sort((a, b) => a - b)[Math.floor(times.length / 2)] ?? 0
