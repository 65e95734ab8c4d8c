export const CALM_VIEW_EVENT = 'tovera:calm-view-change'

const storedName = 'tovera:calm-view'
let lastSet = false

/** Whether this device shows its pages with less on them. */
export function isCalmView() {
  if (typeof window === 'undefined') return false
  try {
    const stored = localStorage.getItem(storedName)
    return stored === 'true' || (stored !== 'false' && lastSet)
  } catch {
    return lastSet
  }
}

export function setCalmView(on: boolean) {
  lastSet = on
  if (typeof window === 'undefined') return on
  try {
    localStorage.setItem(storedName, String(on))
  } catch {
    // Holds for as long as the page lives.
  }
  window.dispatchEvent(new Event(CALM_VIEW_EVENT))
  return on
}
