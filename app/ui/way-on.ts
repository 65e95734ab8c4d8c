/** A place on the way from a control outwards, and what stood beside it. */
export interface Step {
  place: Element
  after: Element | null
  before: Element | null
}

const row = 'li, article, section'
const focusable = 'a[href], button:not(:disabled), input, select, textarea, summary'

/** To be asked while the place is still there. */
export const stepFrom = (place: Element): Step => ({
  place,
  after: place.nextElementSibling,
  before: place.previousElementSibling,
})

/**
 * Where the focus goes on from a control: back to it; where its row is gone, to the same control of the row beside it,
 * or to what came in its place; else to the heading of what it was in.
 */
export function wayOnFrom(way: readonly Step[]) {
  const [start] = way
  if (!start) return
  for (const step of way) {
    const { place, after, before } = step
    const next = place.isConnected
      ? within(place)
      : (alike(start.place, place, after) ?? alike(start.place, place, before) ?? insteadOf(step))
    if (next) return next
  }
}

const within = (place: Element) =>
  place instanceof HTMLElement && place.matches(focusable) ? place : headingOf(place)

/** Its heading, ready for the focus. */
export function headingOf(place: Element) {
  const heading =
    place.querySelector<HTMLElement>(place.matches(row) ? 'h2, h3' : 'h2') ??
    place.querySelector<HTMLElement>('h1')
  heading?.setAttribute('tabindex', '-1')
  return heading
}

function alike(control: Element, from: Element, other: Element | null) {
  if (!other?.isConnected || !from.matches(row)) return null
  if (other.tagName !== from.tagName || other.className !== from.className) return null
  const sameIn = (place: Element) =>
    [...place.querySelectorAll(control.tagName)].filter(
      ({ textContent }) => textContent === control.textContent,
    )
  // Those with only an icon are told apart by their order.
  const same = sameIn(other)[sameIn(from).indexOf(control)]
  // Sections beside each other may have nothing in common.
  return (same && within(same)) ?? (other.matches('section') ? null : headingOf(other))
}

function insteadOf({ after, before }: Step) {
  const instead = before?.isConnected && before.nextElementSibling
  return instead && instead !== after ? headingOf(instead) : null
}
