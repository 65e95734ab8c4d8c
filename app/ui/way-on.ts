/** A place on the way from a control outwards, and the rows that stood beside it. */
export interface Step {
  place: Element
  beside: (Element | null)[]
}

const row = 'li, article, section'
const focusable = 'a[href], button:not(:disabled), input, select, textarea, summary'

/** To be asked while the place is still there. */
export function stepFrom(place: Element): Step {
  const neighbours = place.matches(row) ? [place.nextElementSibling, place.previousElementSibling] : []
  const isAlike = (other: Element | null) =>
    other?.tagName === place.tagName && other.className === place.className
  return { place, beside: neighbours.filter(isAlike) }
}

/**
 * Where the focus goes on from a control: back to it; where its row is gone, to the same control of the row beside it;
 * else to the heading of what it was in.
 */
export function wayOnFrom(way: readonly Step[]): HTMLElement | null | undefined {
  const [start] = way
  if (!start) return
  for (const { place, beside } of way) {
    const next = place.isConnected
      ? within(place)
      : beside.map((other) => alike(start.place, other)).find(Boolean)
    if (next) return next
  }
  return way.find(({ place }) => place.isConnected)?.place.querySelector<HTMLElement>(focusable)
}

const within = (place: Element) =>
  place instanceof HTMLElement && place.matches(focusable) ? place : headingOf(place)

/** Its heading, ready for the focus. */
export function headingOf(place: Element) {
  const heading = place.querySelector<HTMLElement>(place.matches(row) ? 'h2, h3' : 'h2')
  heading?.setAttribute('tabindex', '-1')
  return heading
}

function alike(control: Element, other: Element | null) {
  if (!other?.isConnected) return
  const controls = [...other.querySelectorAll<HTMLElement>(focusable)]
  return (
    controls.find(
      ({ tagName, textContent }) => tagName === control.tagName && textContent === control.textContent,
    ) ?? controls[0]
  )
}
