import { queryOptions, skipToken } from '@tanstack/react-query'
import type {
  BirthdayPartyExpense,
  BirthdayPlan,
  ReceivedGift,
  Tradition,
  TraditionOccurrence,
} from '~/app/birthdays/records'
import { call } from '~/app/core/backend/data'
import { keptSignIn } from '~/app/core/backend/kept-sign-in'
import { listSyncedDraftsStrict } from '~/app/planning/drafts/synced-drafts'
import { toItem } from '~/app/planning/gifts/to-item'
import { isGiftPhotoReference } from '~/app/planning/photos/photo-reference'
import type {
  BirthdaySettings,
  ChristmasSettings,
  Household,
  ItemRow,
  PromptDismissal,
  Room,
} from '~/app/planning/records'
import { listPersonalWishlist, type PersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'

/** All that a household plans, as it was at one moment. */
export interface HouseholdData {
  household: Household | null
  christmas_settings: ChristmasSettings | null
  birthday_settings: BirthdaySettings | null
  rooms: Room[]
  items: ItemRow[]
  birthday_plans: BirthdayPlan[]
  birthday_party_expenses: BirthdayPartyExpense[]
  received_gifts: ReceivedGift[]
  traditions: Tradition[]
  tradition_occurrences: TraditionOccurrence[]
  gift_memory_prompt_dismissals: PromptDismissal[]
}

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_household_data: HouseholdData
  }
}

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
    call('get_household_data', { _household_id: householdId }),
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
