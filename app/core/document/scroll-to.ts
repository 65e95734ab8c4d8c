/** Brings a part of the page to the top of the view, at once for people who want nothing to move. */
export function scrollToTop(element: Element | null | undefined) {
  const atOnce = matchMedia('(prefers-reduced-motion: reduce)').matches
  element?.scrollIntoView({ behavior: atOnce ? 'instant' : 'smooth', block: 'start' })
}
