import type { Page } from '@playwright/test'

/**
 * The longest that a phone, four times slower than this machine, is busy without a break while this happens,
 * in milliseconds. With a `from`, only what comes after that mark of the page counts.
 */
export async function longestTask(page: Page, happens: () => Promise<unknown>, from?: string) {
  const events = await traceOf(page, happens)
  const start = Math.max(0, ...events.filter(({ name }) => name === from).map(({ ts }) => ts))
  const work = events.filter((event) => event.ph === 'X' && event.ts > start && isOnMainThread(event, events))
  // The test itself reaches into the page by messages.
  const messages = work.filter(({ name }) => name === 'Receive mojo message')
  const tasks = work.filter(
    (task) => task.name.endsWith('RunTask') && !messages.some((message) => isWithin(message, task)),
  )
  return Math.max(0, ...tasks.map(({ tdur = 0 }) => (tdur / 1000) * 4))
}

interface TraceEvent {
  name: string
  ph: string
  pid: number
  tid: number
  ts: number
  dur?: number
  /** What the processor spent on it: other work on this machine doesn't count. */
  tdur?: number
  args: { name?: string }
}

async function traceOf(page: Page, happens: () => Promise<unknown>): Promise<TraceEvent[]> {
  const browser = page.context().browser()
  await browser?.startTracing(page, { categories: ['toplevel', 'blink.user_timing'] })
  await happens()
  return JSON.parse(`${await browser?.stopTracing()}`).traceEvents
}

const isOnMainThread = ({ pid, tid }: TraceEvent, events: TraceEvent[]) =>
  events.some((event) => event.args.name === 'CrRendererMain' && event.pid === pid && event.tid === tid)

const isWithin = (event: TraceEvent, task: TraceEvent) =>
  event.ts >= task.ts && event.ts + (event.dur ?? 0) <= task.ts + (task.dur ?? 0)
