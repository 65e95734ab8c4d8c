/*
 * Fits the server functions for occasion sharing to what the common useShareAccess hook takes:
 * actions to create, revoke and cancel, the query key they belong to, and the words to show.
 */
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { useShareAccess } from '../access/use-share-access'
import { occasionAccessQuery } from './shared-occasion'

/**
 * Imported only when an action runs; later calls get the same module again.
 */
const server = () => import('./upcoming-occasion-sharing.functions')

/** Lets others look at an occasion of one's own, and ends that. */
export function useOccasionAccess(occasionId: string, occasionName: string) {
  return useShareAccess({
    queryKey: occasionAccessQuery(occasionId).queryKey,
    create: async () => {
      const { createUpcomingOccasionShare } = await server()
      // The hook takes the address as link, so shareUrl is renamed; a refusal passes through with
      // its error and an undefined link.
      const { shareUrl, ...made } = await createUpcomingOccasionShare({ data: { occasionId } })
      return { ...made, link: shareUrl }
    },
    revoke: async (viewerUserId) =>
      (await server()).revokeUpcomingOccasionAccess({ data: { occasionId, viewerUserId } }),
    cancel: async (inviteId) =>
      (await server()).cancelUpcomingOccasionInvite({ data: { occasionId, inviteId } }),
    message: {
      title: `${occasionName} has been shared with you`,
      text: `Sign in or create a Tovera account to view ${occasionName}. This is read-only access to this occasion and its gifts. The one-time invitation expires after ${invitationLifetime.other} if unused.`,
    },
    texts: {
      shareFailed: "Couldn't share the occasion link",
      removed: 'Occasion access removed',
      removeFailed: "Couldn't remove occasion access",
    },
  })
}
