import { queryOptions } from '@tanstack/react-query'
import type { SharingOutcome } from '../access/share-access'
import { watched } from '../access/watched'

/** An occasion of another household, in a list of those I may look at. */
export interface SharedOccasionSummary {
  occasionId: string
  occasionName: string
  occasionDate: string | null
  grantedAt: string
}

/** The same with its gifts. */
export interface SharedOccasionView extends SharingOutcome {
  occasionName?: string
  occasionDate?: string | null
  gifts?: SharedOccasionGift[]
}

export interface SharedOccasionGift {
  id: string
  name: string
  image: string | null
  /** Planned for one. */
  price: number | null
  /** Paid for one, once it is bought. */
  actualPrice: number | null
  status: 'inspiration' | 'need_to_get' | 'bought'
  giftType: string | null
  quantity: number
  recipientNames: string[]
  retailerName: string | null
  retailerUrl: string | null
}

/** Every occasion that others share with me: on the home, in the search and in their own list. */
export const sharedOccasionsQuery = (enabled = true) =>
  queryOptions({
    queryKey: ['shared-upcoming-occasions'],
    enabled,
    queryFn: async () => (await import('./shared-with-me.functions')).listSharedUpcomingOccasions(),
  })

const server = () => import('./upcoming-occasion-sharing.functions')

export const sharedOccasionQuery = (occasionId: string, enabled = true) =>
  queryOptions({
    queryKey: ['shared-upcoming-occasion', occasionId],
    enabled,
    queryFn: async () => (await server()).getSharedUpcomingOccasion({ data: { occasionId } }),
    ...watched,
  })

/** Who can look at an occasion of one's own. */
export const occasionAccessQuery = (occasionId: string) =>
  queryOptions({
    queryKey: ['upcoming-occasion-share-controls', occasionId],
    queryFn: async () => (await server()).listUpcomingOccasionShareControls({ data: { occasionId } }),
  })
