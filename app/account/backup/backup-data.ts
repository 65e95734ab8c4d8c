import { queryOptions, skipToken } from '@tanstack/react-query'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { listSyncedDraftsStrict } from '~/app/planning/drafts/synced-drafts'
import { toItem } from '~/app/planning/gifts/to-item'
import { isGiftPhotoReference } from '~/app/planning/photos/photo-reference'
import { listPersonalWishlist, type PersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'
import { type HouseholdData, readHousehold } from './read-household'

export type BackupData = Awaited<ReturnType<typeof loadBackupCanonicalData>>

/** Read anew each time the page opens: whoever takes a copy of an old answer believes that it holds everything. */
export const backupDataQuery = (householdId: string | undefined) =>
  queryOptions({
    queryKey: ['backup-canonical-data', householdId ?? 'none'],
    queryFn: householdId ? () => loadBackupCanonicalData(householdId) : skipToken,
    gcTime: 0,
  })

async function loadBackupCanonicalData(householdId: string) {
  const user = keptSignIn()?.user
  if (!user) throw new Error('Sign in to export your account data.')
  const [data, wishes, planningDrafts] = await Promise.all([
    readHousehold(householdId),
    listPersonalWishlist(),
    listSyncedDraftsStrict(user.id),
  ])
  return { ...portableData(data, wishes), planning_drafts: planningDrafts }
}

/** What a file may hold of it. */
export const portableData = (data: HouseholdData, wishes: PersonalWishlistItem[]) => ({
  ...data,
  // Those of a wedding or another occasion stay with it.
  items: data.items.filter((item) => !item.upcoming_occasion_id).map(toItem),
  personal_wishlist_items: wishes.map((wish) => ({
    ...wish,
    image: isGiftPhotoReference(wish.image) ? null : wish.image,
  })),
})
