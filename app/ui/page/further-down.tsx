import { type ReactNode, useDeferredValue } from 'react'
import { isNewVisit } from './way-here'

/**
 * What lies further down a page. Of one that was just opened, a phone shows the top first. Whoever comes back to a page
 * finds all of it at once, or there would be no place to return to.
 */
export function FurtherDown({ children }: { children: ReactNode }) {
  return useDeferredValue(true, !isNewVisit()) && children
}
