import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { queryClient } from '~/app/core/backend/query-client'
import { signIns } from '~/app/core/backend/sign-in'
import { itemsQueryOptions, operationalItemsQueryOptions } from '~/app/planning/gifts/read-gifts'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { activeYearOf } from '~/app/planning/planning-view'

let askedFor: string | undefined

/**
 * Has the household on its way before the page is there, and people and gifts for pages that show them. What fails is
 * asked again then.
 */
export async function askAhead() {
  const { signedIn, gifts } = document.documentElement.dataset
  askedFor = keptSignIn()?.user.id
  if (!askedFor || !signedIn) return
  void signIns.session()
  const client = queryClient()
  const space = await client.fetchQuery(planningSpaceQuery).catch(() => null)
  if (!space || !gifts) return
  const { id } = space.household
  void client.prefetchQuery(roomsQueryOptions(id))
  if (gifts === 'christmas') void client.prefetchQuery(operationalItemsQueryOptions(id, activeYearOf(space)))
  else void client.prefetchQuery(itemsQueryOptions(id))
}

/** Somebody else may have signed in meanwhile, in another tab: they don't see what was asked for before. */
export function keepAnswersFor(userId: string) {
  if (askedFor && askedFor !== userId) queryClient().clear()
  askedFor = undefined
}
