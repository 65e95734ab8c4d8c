import { AsyncLocalStorage } from 'node:async_hooks'

const asking = new AsyncLocalStorage<string>()

/** Whatever the work asks of a database counts as this caller's. */
export const onBehalfOf = <T>(caller: string, work: () => T) => asking.run(caller, work)

interface Caller {
  waiting: (() => void)[]
  places: number
  /** The earliest comes next. It moves on by the time in which all who wait could take as much as they did. */
  turn: number
  /** For twice as long as they held a place, others may keep them waiting. */
  behindUntil: number
}

/** Somebody further behind than this, in milliseconds, is not let in between two questions of the same page. */
const farBehind = 300
const betweenQuestions = 200

/**
 * Lets callers take turns at something with a few places, so that no one of them makes the others wait for long.
 * Nobody holds more places than they leave free, and whoever took much gets the last one in a pause of the others.
 */
export function takingTurns(places: number) {
  const callers = new Map<string, Caller>()
  let free = places
  let lastPage: { of?: Caller; until: number } = { until: 0 }
  let heardUntil = 0
  let lookAgain: NodeJS.Timeout | undefined

  return async function inTurn<T>(work: () => Promise<T>): Promise<T> {
    const name = asking.getStore() ?? ''
    const caller = callers.get(name) ?? { waiting: [], places: 0, turn: 0, behindUntil: 0 }
    callers.set(name, caller)
    await new Promise<void>((begin) => {
      caller.waiting.push(begin)
      letIn()
    })
    const began = performance.now()
    try {
      return await work()
    } finally {
      const now = performance.now()
      const took = now - began
      const others = [...callers.values()].filter(({ waiting }) => waiting.length > 0)
      caller.turn = Math.max(caller.turn, began) + (others.length + 1) * took
      caller.behindUntil = Math.max(caller.behindUntil, began) + 2 * took
      if (caller.behindUntil < now + farBehind) lastPage = { of: caller, until: now + betweenQuestions }
      // After a long answer of a database within this process, those who asked meanwhile are still to be heard.
      heardUntil = now + took / 20
      caller.places--
      free++
      letIn()
    }
  }

  function letIn() {
    clearTimeout(lookAgain)
    const now = performance.now()
    const next = nextCaller(now)
    if (!next) return
    const pauseBegins = Math.max(heardUntil, lastPage.of === next ? 0 : lastPage.until)
    const patience = Math.min(next.behindUntil - farBehind, pauseBegins) - now
    if (free === 1 && patience > 0) {
      lookAgain = setTimeout(letIn, patience)
      return
    }
    free--
    next.places++
    // Requests that arrived meanwhile are heard first, or newcomers would wait for all who are in line.
    setImmediate(next.waiting.shift() ?? letIn)
    letIn()
  }

  function nextCaller(now: number) {
    let next: Caller | undefined
    for (const [name, caller] of callers) {
      if (caller.waiting.length === 0) {
        if (caller.places === 0 && caller.behindUntil <= now) callers.delete(name)
      } else if (caller.places < free && (!next || caller.turn < next.turn)) next = caller
    }
    return next
  }
}
