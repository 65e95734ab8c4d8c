/*
 * Remembers on this device which of the two plans was worked on last. Whatever is read or written
 * is narrowed first, so anything but 'birthday' counts as Christmas, a missing value included.
 */
import { deviceStorage } from '~/app/core/device-storage/device-storage'

export const OCCASION_CHRISTMAS = 'christmas'
export const OCCASION_BIRTHDAY = 'birthday'
export const PLANNING_MODE_CHANGE_EVENT = 'tovera:planning-mode-change'

export type PlanningMode = typeof OCCASION_CHRISTMAS | typeof OCCASION_BIRTHDAY

const storedName = 'yulenest:planning-mode'

/** Whether this device last planned Christmas or birthdays. */
export const getPlanningMode = () => planningMode(deviceStorage.read(storedName))

export function setPlanningMode(wish: unknown) {
  const mode = planningMode(wish)
  const isStored = deviceStorage.write(storedName, mode)
  // Sent after the write, so a listener that reads the mode finds the new one. The mode is
  // returned even where it couldn't be stored.
  if (isStored) window.dispatchEvent(new Event(PLANNING_MODE_CHANGE_EVENT))
  return mode
}

const planningMode = (value: unknown): PlanningMode =>
  value === OCCASION_BIRTHDAY ? OCCASION_BIRTHDAY : OCCASION_CHRISTMAS
