/*
 * Keeps the setting in device storage, with a copy in memory, and announces changes on the window.
 */
import { deviceStorage } from '../device-storage/device-storage'

export const CALM_VIEW_EVENT = 'tovera:calm-view-change'

const storedName = 'tovera:calm-view'
let lastSet = false

/** Whether this device shows its pages with less on them. */
export function isCalmView() {
  if (typeof window === 'undefined') return false
  const stored = deviceStorage.read(storedName)
  // The copy counts only where storage holds neither "true" nor "false".
  return stored === 'true' || (stored !== 'false' && lastSet)
}

export function setCalmView(on: boolean) {
  // Set before the event, so that listeners already read the new value.
  lastSet = on
  if (typeof window === 'undefined') return on
  deviceStorage.write(storedName, String(on))
  window.dispatchEvent(new Event(CALM_VIEW_EVENT))
  return on
}
