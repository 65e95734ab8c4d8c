interface Place {
  x: number
  y: number
}

let lastPress: Place | undefined
/** What came or went last, and where somebody had pressed before that. */
let change: { seenAt: number; pressed: Place } | undefined

/**
 * Many people press everything twice, or hold a key down for long. All of that is meant for what they saw: it must not
 * reach what has come to the same place since, such as an entry of the menu that the first press opened.
 */
export function hearPresses() {
  if (typeof window === 'undefined') return
  addEventListener('pointerdown', ({ clientX: x, clientY: y }) => (lastPress = { x, y }), true)
  addEventListener('click', (press) => isMeantForBefore(press) && drop(press), true)
  addEventListener('keydown', (press) => isHeldEnter(press) && drop(press), true)
}

/** To be called when a page, a panel or a menu has come or gone. */
export function noteChange() {
  if (!lastPress) return
  const latest = { seenAt: Number.POSITIVE_INFINITY, pressed: lastPress }
  change = latest
  // A slow phone shows it a while later.
  requestAnimationFrame(() => setTimeout(() => (latest.seenAt = performance.now())))
}

/** Nobody sees what is new and presses it within half a second, just where they had pressed before. */
function isMeantForBefore({ detail, timeStamp, clientX, clientY }: MouseEvent) {
  const isByKey = detail === 0
  if (!change || isByKey || timeStamp - change.seenAt > 500) return false
  return Math.hypot(clientX - change.pressed.x, clientY - change.pressed.y) < 24
}

const isHeldEnter = ({ repeat, key, target }: KeyboardEvent) =>
  repeat && key === 'Enter' && !(target instanceof HTMLTextAreaElement)

function drop(press: Event) {
  press.preventDefault()
  press.stopPropagation()
}
