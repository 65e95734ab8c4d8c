import { Loading } from '~/app/ui/page/loading'
import { shownLater } from '~/app/ui/shown-later'

/** For pages that are about the gifts until somebody turns to the party. */
export const PartyPlanner = shownLater(
  async () => (await import('./party-planner')).PartyPlanner,
  <Loading label="Loading party planner" />,
)
