import type {
  BirthdayPartyExpense,
  BirthdayPlan,
  ReceivedGift,
  Tradition,
  TraditionOccurrence,
} from '~/app/birthdays/records'
import { call } from '~/app/core/backend/data'
import { fetchPlanningChangeVersion } from '~/app/planning/change-version'
import type {
  BirthdaySettings,
  ChristmasSettings,
  Household,
  ItemRow,
  PromptDismissal,
  Room,
} from '~/app/planning/records'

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
    list_household_gifts: ItemRow[]
  }
}

/** Others wait while a household with many gifts is read at once, so it is only where it changes all the time. */
export async function readHousehold(householdId: string): Promise<HouseholdData> {
  const household = { _household_id: householdId }
  const before = await fetchPlanningChangeVersion(householdId)
  const data: Omit<HouseholdData, 'items'> & { items: ItemRow[] | null } = await call('get_household_data', {
    ...household,
    _many_gifts_apart: true,
  })
  if (data.items) return { ...data, items: data.items }
  const items: ItemRow[] = []
  let page: ItemRow[]
  do {
    const last = items.at(-1)
    page = await call('list_household_gifts', {
      ...household,
      ...(last && { _before: last.created_at, _before_id: last.id }),
    })
    items.push(...page)
  } while (page.length > 0)
  const isSame = (await fetchPlanningChangeVersion(householdId)) === before
  return isSame ? { ...data, items } : call('get_household_data', household)
}
