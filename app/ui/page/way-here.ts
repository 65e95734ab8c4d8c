import type { RouterHistory } from '@tanstack/react-router'

/** The pages of this visit, each at its place in the browser's history. */
const visited: string[] = []

export function rememberWay(history: RouterHistory) {
  if (typeof window === 'undefined') return
  const note = () => {
    const { pathname, state } = history.location
    visited[state.__TSR_index] = pathname
  }
  note()
  history.subscribe(note)
}

/** Whether the browser's Back leads to this page: then it also leads to the place on it where somebody was. */
export const cameFrom = ({ location }: RouterHistory, pathname: string) =>
  visited[location.state.__TSR_index - 1] === pathname

/** How many steps of the browser's Back lead to the page before this one: none for whoever opened this one first. */
export function stepsBack({ location }: RouterHistory) {
  const here = location.state.__TSR_index
  let before = here - 1
  while (visited[before] === location.pathname) before--
  return visited[before] === undefined ? 0 : here - before
}
