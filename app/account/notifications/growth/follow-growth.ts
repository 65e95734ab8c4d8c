/*
 * Polls the growth snapshot and turns events newer than the last one seen into toasts and, where
 * allowed, browser notifications. The id of the newest event is kept both in the closure and on
 * the device, so a reload doesn't announce it again. The function that followGrowth returns has to
 * be called at the end, or the timer and the listener live on.
 */
import { toast } from '~/app/ui/notices/toast'
import { getOwnerGrowthSnapshot } from './growth.functions'
import {
  describeGrowthEvent,
  growthSince,
  type OwnerGrowthEvent,
  type OwnerGrowthSnapshot,
  readLastGrowthEventId,
  writeLastGrowthEventId,
} from './growth-event'

const GROWTH_POLL_INTERVAL_MS = 10_000
const GROWTH_TOAST_DURATION_MS = 9_000

/** Tells the owner of new accounts and subscribers until the answer is called. */
export function followGrowth() {
  let seen = readLastGrowthEventId()
  let isPolling = false
  let isHere = true
  const poll = async () => {
    // A slow answer can outlast the ten seconds or meet a return to the tab. Two polls at once
    // would announce the same events twice.
    if (isPolling) return
    isPolling = true
    // The next one tries again.
    const snapshot = await getOwnerGrowthSnapshot().catch(() => null)
    isPolling = false
    const newest = snapshot?.events[0]?.id
    // An answer that arrives after the stop is dropped without being marked as seen, so a later
    // follower can still announce it.
    if (!isHere || !snapshot || !newest) return
    // What happened before this device first asked is no news.
    if (seen !== null) announceGrowth(seen, snapshot)
    // The mark can't move back: with 12 seen and 9 as the newest, it stays 12.
    seen = Math.max(seen ?? 0, newest)
    writeLastGrowthEventId(seen)
  }
  const pollWhenVisible = () => !document.hidden && poll()

  void poll()
  const timer = setInterval(poll, GROWTH_POLL_INTERVAL_MS)
  document.addEventListener('visibilitychange', pollWhenVisible)
  return () => {
    isHere = false
    clearInterval(timer)
    document.removeEventListener('visibilitychange', pollWhenVisible)
  }
}

function announceGrowth(seen: number, snapshot: OwnerGrowthSnapshot) {
  const { announced, count } = growthSince(seen, snapshot.events)
  for (const event of announced) announceGrowthEvent(event, snapshot)
  // With 3 as the last seen and events 4 to 9 new, four are told one by one and this line speaks
  // of 6.
  if (count > announced.length)
    toast.info(`There were ${count} new account or subscriber updates. See Smart notifications.`)
}

function announceGrowthEvent(event: OwnerGrowthEvent, snapshot: OwnerGrowthSnapshot) {
  const { title, text } = describeGrowthEvent(event, snapshot)
  toast.success(title, { description: text, duration: GROWTH_TOAST_DURATION_MS })
  if (!('Notification' in window) || Notification.permission !== 'granted') return
  try {
    const notification = new Notification(title, { body: text, tag: `tov-growth-${event.id}` })
    notification.onclick = () => {
      window.focus()
      notification.close()
    }
  } catch {
    // Phones have them for service workers alone.
  }
}
