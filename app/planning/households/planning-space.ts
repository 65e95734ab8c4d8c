import { queryOptions } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { planningQueryKeys } from '../planning-query-keys'
import type { BirthdaySettings, ChristmasSettings, Household, HouseholdSpace, Profile } from '../records'
import { clearActiveHouseholdId, getActiveHouseholdId, keepActiveHousehold } from './active-household'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    open_planning: {
      household: Household | null
      christmas_settings: ChristmasSettings | null
      birthday_settings: BirthdaySettings | null
      profile: Profile | null
      spaces: HouseholdSpace[]
      suggestions_wait: boolean
      has_lost_household: boolean | null
    }
    know_lost_household: unknown
  }
}

/** The household somebody plans in, with its settings and their part in it. */
export interface PlanningSpace {
  household: Household
  christmasSettings: ChristmasSettings | null
  birthdaySettings: BirthdaySettings | null
  profile: Profile | null
  spaces: HouseholdSpace[]
  currentRole: string
  ownerEmail: string | null
  /** Somebody whom its owner shares a plan with suggested gifts. Only the owner is told. */
  suggestionsWait: boolean
  /** One of somebody else closed to them since they last planned in it, and they haven't read that yet. */
  hasLostHousehold: boolean
}

export const planningSpaceQuery = queryOptions({
  queryKey: planningQueryKeys.space,
  queryFn: loadPlanningSpace,
  staleTime: 60_000,
})

export async function loadPlanningSpace(): Promise<PlanningSpace> {
  const last = getActiveHouseholdId()
  const opened = await call('open_planning', { _last_household_id: last })
  const { household, christmas_settings, birthday_settings, profile, spaces, suggestions_wait } = opened
  if (!household) throw new Error('Could not resolve a household for this account.')
  const space = spaces.find(({ household_id }) => household_id === household.id)
  if (spaces.length < 2 || (last && last !== household.id)) clearActiveHouseholdId()
  keepActiveHousehold(household.id, space?.member_role)
  return {
    household,
    christmasSettings: christmas_settings,
    birthdaySettings: birthday_settings,
    profile,
    spaces,
    currentRole: space?.member_role ?? 'owner',
    ownerEmail: space?.owner_email ?? null,
    suggestionsWait: suggestions_wait,
    hasLostHousehold: opened.has_lost_household === true,
  }
}
