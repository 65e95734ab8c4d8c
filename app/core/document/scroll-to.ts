/** Brings a part of the page to the top of the view, or to its middle. */
export const scrollToTop = (element: Element | null | undefined) => scrollTo(element, 'start')
export const scrollToMiddle = (element: Element | null | undefined) => scrollTo(element, 'center')

/** At once for people who want nothing to move. */
function scrollTo(element: Element | null | undefined, block: ScrollLogicalPosition) {
  const atOnce = matchMedia('(prefers-reduced-motion: reduce)').matches
  element?.scrollIntoView({ behavior: atOnce ? 'instant' : 'smooth', block })
}
