interface Press {
  x: number
  y: number
  isByMouse: boolean
}

let latest: Press | undefined
let before: Press | undefined
/** What came or went last, and the press before that. */
let change: { seenAt: number; after: Press } | undefined

/**
 * Many people press everything twice, or hold a key down for long. All of that is meant for what they saw: it must not
 * reach what has come to the same place since, such as an entry of the menu that the first press opened.
 */
export function hearPresses() {
  if (typeof window === 'undefined') return
  addEventListener('pointerdown', notePress, true)
  addEventListener('click', (press) => isMeantForBefore(press) && drop(press), true)
  addEventListener('keydown', (press) => isHeldEnter(press) && drop(press), true)
}

function notePress({ clientX: x, clientY: y, pointerType }: PointerEvent) {
  before = latest
  latest = { x, y, isByMouse: pointerType === 'mouse' }
}

/** To be called when a page, a panel or a menu has come or gone. */
export function noteChange() {
  if (!latest) return
  const noted = { seenAt: Number.POSITIVE_INFINITY, after: latest }
  change = noted
  // A slow phone shows it a while later.
  requestAnimationFrame(() => setTimeout(() => (noted.seenAt = performance.now())))
}

/** Whether this is the second press in one place, and something has come or gone since the first. */
function isMeantForBefore({ detail, timeStamp }: MouseEvent) {
  const isByKey = detail === 0
  if (isByKey || !change || !latest || !before) return false
  if (change.after !== before && change.after !== latest) return false
  if (Math.hypot(latest.x - before.x, latest.y - before.y) > 24) return false
  // A browser counts the presses of a mouse. Of taps, nobody sees what is new and means it so soon.
  return latest.isByMouse ? detail > 1 : timeStamp - change.seenAt < 350
}

const isHeldEnter = ({ repeat, key, target }: KeyboardEvent) =>
  repeat && key === 'Enter' && !(target instanceof HTMLTextAreaElement)

function drop(press: Event) {
  // A third press is meant for the same.
  if (change && latest && press.type === 'click') change.after = latest
  press.preventDefault()
  press.stopPropagation()
}
