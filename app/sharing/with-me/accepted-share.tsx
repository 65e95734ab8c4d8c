import type { QueryKey } from '@tanstack/react-query'
import type { LinkProps } from '@tanstack/react-router'
import { CalendarDays, Heart } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatDay } from '~/app/core/calendar/format-date'
import { countOf } from '~/app/core/text/count-of'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import type { SharingOutcome } from '../access/share-access'
import {
  type SharedOccasionSummary,
  sharedOccasionQuery,
  sharedOccasionsQuery,
} from '../occasion/shared-occasion'
import {
  type SharedWishlistSummary,
  sharedWishlistQuery,
  sharedWishlistsQuery,
  sharedWishlistTitle,
  UNNAMED_OWNER,
} from '../wishlist/shared-wishlist'

/** Something that others share with me, and how I leave it. */
export interface AcceptedShare {
  id: string
  link: LinkProps
  icon: ReactNode
  title: string
  detail: string
  leaving: {
    description: string
    leave: () => Promise<SharingOutcome>
    refused: string
    done: string
    failed: string
    /** Where it is listed, and its own page. */
    list: QueryKey
    page: QueryKey
  }
}

export function acceptedOccasion(occasion: SharedOccasionSummary): AcceptedShare {
  const { occasionId, occasionName, occasionDate } = occasion
  return {
    id: occasionId,
    link: { to: '/shared-occasion/$occasionId', params: { occasionId } },
    icon: <CalendarDays />,
    title: occasionName,
    detail: `${formatSharedListDate(occasionDate)} · read-only`,
    leaving: {
      description:
        "This removes your saved access only. It does not delete or change the owner's occasion or gifts.",
      leave: async () => {
        const { leaveSharedUpcomingOccasion } = await import(
          '../occasion/upcoming-occasion-sharing.functions'
        )
        return leaveSharedUpcomingOccasion({ data: { occasionId } })
      },
      refused: "Couldn't remove that shared occasion.",
      done: `${occasionName} removed`,
      failed: "Couldn't leave that shared occasion",
      list: sharedOccasionsQuery().queryKey,
      page: sharedOccasionQuery(occasionId).queryKey,
    },
  }
}

const formatSharedListDate = (date: string | null) => (date ? (formatDay(date) ?? date) : 'No date yet')

export function acceptedWishlist(wishlist: SharedWishlistSummary): AcceptedShare {
  const { ownerUserId, ownerLabel, itemCount } = wishlist
  const isNamed = ownerLabel !== UNNAMED_OWNER
  return {
    id: ownerUserId,
    link: { to: '/shared-wishlist/$ownerUserId', params: { ownerUserId } },
    icon: isNamed ? (
      <PersonAvatar
        room={{ id: ownerUserId, name: ownerLabel, card_colour: null, inspiration_image: null }}
      />
    ) : (
      <Heart />
    ),
    title: sharedWishlistTitle(ownerLabel),
    detail: `${countOf(itemCount, 'item')} · read-only`,
    leaving: {
      description:
        "This removes your account's access to the shared wishlist. It does not delete the owner's list or any private gift you already added to your own planning. They would need to share a new invitation if you want access again.",
      leave: async () => {
        const { leaveSharedPersonalWishlist } = await import('../wishlist/wishlist-access.functions')
        return leaveSharedPersonalWishlist({ data: { ownerUserId } })
      },
      refused: "Couldn't remove that shared wishlist.",
      done: isNamed ? `${ownerLabel}'s wishlist removed` : 'Shared wishlist removed',
      failed: "Couldn't leave that shared wishlist",
      list: sharedWishlistsQuery().queryKey,
      page: sharedWishlistQuery(ownerUserId).queryKey,
    },
  }
}
