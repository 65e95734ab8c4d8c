import type { Route } from './test'

/** The server does what it was asked, and nobody hears of it. */
export async function loseAnswer(route: Route) {
  await route.fetch()
  await route.abort()
}
