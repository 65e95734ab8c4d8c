interface Press {
  x: number
  y: number
  at: number
  isByMouse: boolean
}

let latest: Press | undefined
let before: Press | undefined
/** What came or went last, and the press before that. */
let change: { seenAt: number; after: Press } | undefined

/**
 * Many people press everything twice, or hold a key down for long. All of that is meant for what they saw: it must not
 * reach what has come to the same place since, such as an entry of the menu that the first press opened, nor close what
 * it opened.
 */
export function hearPresses() {
  if (typeof window === 'undefined') return
  addEventListener('keydown', (press) => isHeld(press) && drop(press), true)
  addEventListener('pointerdown', notePress, true)
  // All parts of a press: a panel that heard only its beginning would close with the next one.
  for (const part of ['pointerdown', 'mousedown', 'pointerup', 'click'] as const) {
    addEventListener(part, (press) => isByHand(press) && isMeantForBefore(press) && drop(press), true)
  }
  const opening = { subtree: true, attributeFilter: ['aria-expanded', 'open'] }
  new MutationObserver(noteChange).observe(document, opening)
}

function notePress({ clientX: x, clientY: y, pointerType }: PointerEvent) {
  before = latest
  latest = { x, y, at: performance.now(), isByMouse: pointerType === 'mouse' }
}

/** To be called when a page, a panel or a menu has come or gone. What a button says of itself is noted anyway. */
export function noteChange() {
  if (!latest) return
  const noted = { seenAt: Number.POSITIVE_INFINITY, after: latest }
  change = noted
  // A slow phone shows it a while later.
  requestAnimationFrame(() => setTimeout(() => (noted.seenAt = performance.now())))
}

/** Two quick presses of a key are meant: the focus shows what they reach. */
const isHeld = ({ key, repeat, target }: KeyboardEvent) =>
  repeat && key === 'Enter' && !(target instanceof HTMLTextAreaElement)

/** A key or a program clicks without a place. */
const isByHand = ({ type, detail }: MouseEvent) => type !== 'click' || detail > 0

/** Whether this belongs to the second press in one place, and something has come or gone since the first. */
function isMeantForBefore({ detail, target }: UIEvent) {
  if (!change || !latest || !before) return false
  if (change.after !== before && change.after !== latest) return false
  if (Math.hypot(latest.x - before.x, latest.y - before.y) > 24) return false
  // Who is fast with a mouse knows what comes: there, only a double click is meant for before. Beside a panel, nothing is
  // worth such haste.
  const isBesidePanel = target instanceof Element && target.matches('.backdrop')
  if (latest.isByMouse && !isBesidePanel) return detail > 1
  // Nobody sees what is new and means it so soon.
  return latest.at - change.seenAt < 350
}

function drop(press: Event) {
  // A third press is meant for the same.
  if (change && latest) change.after = latest
  press.stopPropagation()
  // Without this one, browsers keep the others to themselves.
  if (press.type !== 'pointerdown') press.preventDefault()
}
