import type { RouterHistory } from '@tanstack/react-router'

interface Visit {
  page: string
  /** Names its entry in the browser's history. */
  entry?: string
  /** The entry that it was opened from. */
  from?: string
}

/** Keeps them for the tab: a reload starts with an empty memory, not with an empty history. */
interface Keeping {
  readJson: (name: string) => unknown
  write: (name: string, text: string) => unknown
}

const name = 'tov.way-here.v1'

/** The pages of this visit, each at its place in the browser's history. */
let visits: (Visit | null | undefined)[] = []

let isNew = false

/** Whether somebody has just opened this page, in place of coming back to where they were on it. */
export const isNewVisit = () => isNew

export function rememberWay(history: RouterHistory, tab: Keeping) {
  if (typeof window === 'undefined') return
  const kept = tab.readJson(name)
  visits = Array.isArray(kept) ? kept : []
  const note = (action?: string) => {
    const { pathname: page, state } = history.location
    const place = state.__TSR_index
    const known = visits[place]
    isNew = action === 'PUSH'
    const isKnown = known?.entry === state.__TSR_key || action === 'REPLACE'
    const from = action === 'PUSH' ? visits[place - 1]?.entry : isKnown ? known?.from : undefined
    visits[place] = { page, entry: state.__TSR_key, from }
  }
  note()
  history.subscribe(({ action }) => note(action.type))
  window.addEventListener('pagehide', () => tab.write(name, JSON.stringify(visits)))
}

/** The page before this one, and how many steps of the browser's Back lead there: to where somebody was on it. */
export function pageBefore({ location }: RouterHistory) {
  for (let place = location.state.__TSR_index, steps = 1; ; place--, steps++) {
    const [before, from] = [visits[place - 1], visits[place]?.from]
    // After an address was typed, a place may hold another page than the one that led here.
    if (!before || !from || before.entry !== from) return
    if (before.page !== location.pathname) return { page: before.page, steps }
  }
}
