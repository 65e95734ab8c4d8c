/*
 * Keeps the focus mode flag in device storage as the text of a boolean, and announces a change on
 * window only if the write succeeded, so listeners have a new value to read.
 */
import { deviceStorage } from '~/app/core/device-storage/device-storage'

export const FOCUS_MODE_EVENT = 'tovera:focus-mode-change'
const storedName = 'tovera:focus-mode'

/** Whether this device shows only what comes next. */
export const readFocusMode = () => deviceStorage.read(storedName) === 'true'

export function writeFocusMode(on: boolean) {
  const isStored = deviceStorage.write(storedName, String(on))
  if (isStored) window.dispatchEvent(new Event(FOCUS_MODE_EVENT))
  return on
}
