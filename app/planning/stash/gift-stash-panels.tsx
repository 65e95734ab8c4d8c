import { Loading } from '~/app/ui/page/loading'
import { usePlanning } from '../use-planning'
import { GiftPlaces } from './gift-places'
import { OwnedGifts } from './owned-gifts'

/** Below the summary: the gifts by their hiding places, and those nobody was chosen for yet. */
export function GiftStashPanels() {
  const planning = usePlanning()
  if (planning.isLoading) return <Loading label="Loading Gift Stash" />
  return (
    <>
      <GiftPlaces planning={planning} />
      <OwnedGifts planning={planning} />
    </>
  )
}
