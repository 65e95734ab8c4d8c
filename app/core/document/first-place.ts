import type { ParsedLocation } from '@tanstack/react-router'

let isFirst = !import.meta.env.SSR

/**
 * Whether to lead to where somebody was on a page, or to its top. A page that was just opened stays where they scrolled
 * before it came alive: it would move away under their finger.
 */
export function leadsToPlace({ location }: { location: ParsedLocation }) {
  if (!isFirst) return true
  isFirst = false
  const [visit] = performance.getEntriesByType('navigation')
  return !!location.hash || !(visit instanceof PerformanceNavigationTiming && visit.type === 'navigate')
}
