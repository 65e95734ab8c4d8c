import { noteChange } from '../press-once'

/**
 * Each open overlay has an entry of its own in the browser's history, so that Back closes it and stays on
 * the page. The router never hears of these entries: it would load the page again beneath what is typed.
 */
interface Overlay {
  tag: string
  entered: boolean
  onBack: () => void
}

const field = '__tovOverlayBackId'
const open: Overlay[] = []
/** The history outlives the page: after a reload, the entry of an overlay must not be taken for a new one's. */
const load = Date.now().toString(36)
let opened = 0
let page = ''
/** Ends the way back from the entry of an overlay that was closed, while the browser is on it. */
let arrive: (() => void) | undefined
/** While the browser loads another page, a step in the history would call that off. */
let leaving = false

/** To be called before there is a router: listeners are told in the order in which they came. */
export function hearBackFirst() {
  if (typeof window === 'undefined') return
  addEventListener('popstate', onPop)
  addEventListener('beforeunload', onLeave)
  // The router builds on this one.
  if (!Object.hasOwn(history, 'pushState')) history.pushState = openPage
  // An overlay that was open before a reload is gone, but the browser is still on its entry.
  if (document.readyState === 'complete') setTimeout(settle)
  else addEventListener('load', () => setTimeout(settle), { once: true })
}

/** Returns what to call once the overlay has closed, however it was closed. */
export function addOverlay(onBack: () => void) {
  hearBackFirst()
  const overlay = { tag: `tov-overlay-${load}-${++opened}`, entered: false, onBack }
  open.push(overlay)
  settle()
  noteChange()
  return () => {
    open.splice(open.indexOf(overlay), 1)
    noteChange()
    // A link that closed the overlay gets to open its page first.
    setTimeout(settle)
  }
}

function onPop(event: PopStateEvent) {
  const reached = open.findIndex(({ tag }) => tag === event.state?.[field])
  const left = open.slice(reached + 1).filter(({ entered }) => entered)
  if ((arrive || left.length) && location.href === page) event.stopImmediatePropagation()
  arrive?.()
  for (const overlay of left.reverse()) {
    overlay.entered = false
    overlay.onBack()
  }
  setTimeout(settle)
}

/** A page that is opened from an overlay takes the place of its entry, which would hold up whoever goes Forward. */
function openPage(this: History, ...entry: Parameters<History['pushState']>) {
  const { pushState, replaceState } = History.prototype
  const step = this.state?.[field] ? replaceState : pushState
  step.apply(this, entry)
}

function onLeave() {
  leaving = true
  // A download or a page that can't be reached leaves everybody here.
  setTimeout(() => {
    leaving = false
    settle()
  }, 10_000)
}

/** Gives every open overlay its entry, also one that Back could not close, and leaves those of closed ones. */
function settle() {
  if (arrive || leaving) return
  const current = history.state?.[field]
  if (current && !open.some(({ tag }) => tag === current)) leave()
  else for (const overlay of open) if (!overlay.entered) enter(overlay)
}

function enter(overlay: Overlay) {
  overlay.entered = true
  page = location.href
  try {
    History.prototype.pushState.call(history, { ...history.state, [field]: overlay.tag }, '')
  } catch {
    // The browser allows only so many entries. The overlay works without one, only Back doesn't close it.
  }
}

/** Going back takes the browser a moment. A page opened meanwhile waits, or it would be left again. */
function leave() {
  const { pushState, replaceState, go: step } = history
  const waiting: (() => void)[] = []
  const late = setTimeout(() => arrive?.(), 3_000)
  page = location.href
  arrive = () => {
    arrive = undefined
    clearTimeout(late)
    Object.assign(history, { pushState, replaceState, go: step })
    for (const go of waiting) go()
  }
  history.pushState = (...entry) => void waiting.push(() => pushState.apply(history, entry))
  history.replaceState = (...entry) => void waiting.push(() => replaceState.apply(history, entry))
  history.go = (steps) => void waiting.push(() => step.call(history, steps))
  history.back()
}
