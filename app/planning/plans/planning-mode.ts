export const OCCASION_CHRISTMAS = 'christmas'
export const OCCASION_BIRTHDAY = 'birthday'
export const PLANNING_MODE_CHANGE_EVENT = 'tovera:planning-mode-change'

export type PlanningMode = typeof OCCASION_CHRISTMAS | typeof OCCASION_BIRTHDAY

const storedName = 'yulenest:planning-mode'

/** Whether this device last planned Christmas or birthdays. */
export function getPlanningMode() {
  try {
    return planningMode(localStorage.getItem(storedName))
  } catch {
    return OCCASION_CHRISTMAS
  }
}

export function setPlanningMode(wish: unknown) {
  const mode = planningMode(wish)
  try {
    localStorage.setItem(storedName, mode)
    window.dispatchEvent(new Event(PLANNING_MODE_CHANGE_EVENT))
  } catch {
    // Without device storage every page starts with Christmas.
  }
  return mode
}

const planningMode = (value: unknown): PlanningMode =>
  value === OCCASION_BIRTHDAY ? OCCASION_BIRTHDAY : OCCASION_CHRISTMAS
