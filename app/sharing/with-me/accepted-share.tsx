/*
 * Turns three kinds of share, a plan, an occasion and a wishlist, into one common shape, so that a
 * single list can show them and a single routine can end them. Each builder takes a summary from
 * its own query and adds the link, the texts and a leave function. The cache keys under leaving
 * come from the same query helpers that fetch the data, so what is cleared after leaving is what
 * was loaded. Nothing is sent until leave is called.
 */
import type { QueryKey } from '@tanstack/react-query'
import type { LinkProps } from '@tanstack/react-router'
import { CalendarDays, Heart, UsersRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatDay } from '~/app/core/calendar/format-date'
import { countOf } from '~/app/core/text/count-of'
import type { SharingOutcome } from '../access/share-access'
import {
  type SharedOccasionSummary,
  sharedOccasionQuery,
  sharedOccasionsQuery,
} from '../occasion/shared-occasion'
import { PLAN_PERMISSION_LABELS, planPageParams } from '../plans/plan-address'
import { type PlanCollaborationSummary, planCollaborationsQuery, sharedPlanKey } from '../plans/shared-plan'
import {
  type SharedWishlistSummary,
  sharedWishlistQuery,
  sharedWishlistsQuery,
  sharedWishlistTitle,
  UNNAMED_OWNER,
} from '../wishlist/shared-wishlist'

/** Something that others share with me, and how I leave it. */
export interface AcceptedShare {
  /**
   * Serves as the row's key and marks the row that is being left, so it must be unique within a
   * list. For a wishlist it is the owner's id.
   */
  id: string
  link: LinkProps
  icon: ReactNode
  /** Whose it is, where that is told. */
  owner?: string
  title: string
  detail: string
  leaving: {
    description: string
    /**
     * Resolves to an outcome, which may be a refusal with ok false, and may also reject, for
     * instance when the connection drops. Callers have to handle both.
     */
    leave: () => Promise<SharingOutcome>
    /**
     * Stands in when a refusal brings no error text of its own.
     */
    refused: string
    done: string
    /**
     * Heads the notice for any failure, a refusal as well as a rejected call.
     */
    failed: string
    /** Where it is listed, and its own page. */
    list: QueryKey
    page: QueryKey
  }
}

/**
 * A plan is addressed by household, kind and scope, and not by the id alone, so those three go to
 * the server when leaving.
 */
export function acceptedPlan(plan: PlanCollaborationSummary): AcceptedShare {
  const { id, householdId, planKind, scopeId, title, permissionLevel } = plan
  return {
    id,
    link: { to: '/shared-plan/$householdId/$planKind/$scopeKey', params: planPageParams(plan) },
    icon: <UsersRound />,
    title,
    detail: PLAN_PERMISSION_LABELS[permissionLevel],
    leaving: {
      description:
        'This removes only your access. Any unfinished responsibilities assigned only to you become Unassigned; they are not silently moved back to the organiser.',
      // The import runs only on the way out, so showing the list does not load the server
      // functions module.
      leave: async () => {
        const { leaveSharedPlan } = await import('../plans/shared-plans.functions')
        return leaveSharedPlan({ data: { householdId, planKind, scopeId } })
      },
      refused: "Couldn't remove access.",
      done: 'Shared plan removed',
      failed: "Couldn't remove this shared plan",
      list: planCollaborationsQuery().queryKey,
      page: sharedPlanKey(plan),
    },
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
      // Only the occasion's id is sent. Whose access ends is not a parameter here, so it is left
      // to the server to know the account.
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

/**
 * A missing date reads "No date yet". A date that formatDay can't turn into words is shown just as
 * it came, so the row never ends up with an empty detail.
 */
const formatSharedListDate = (date: string | null) => (date ? (formatDay(date) ?? date) : 'No date yet')

export function acceptedWishlist(wishlist: SharedWishlistSummary): AcceptedShare {
  const { ownerUserId, ownerLabel, itemCount } = wishlist
  // The placeholder label must not pass for a person's name. With the label "Mum" the row gets an
  // owner and the notice reads "Mum's wishlist removed"; with the placeholder the owner stays
  // undefined and the notice reads "Shared wishlist removed".
  const isNamed = ownerLabel !== UNNAMED_OWNER
  return {
    id: ownerUserId,
    link: { to: '/shared-wishlist/$ownerUserId', params: { ownerUserId } },
    icon: <Heart />,
    owner: isNamed ? ownerLabel : undefined,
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
