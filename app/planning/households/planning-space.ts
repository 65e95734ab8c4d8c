import { queryOptions } from '@tanstack/react-query'
import { call, onlyRow, readRows } from '~/app/core/backend/data'
import { planningQueryKeys } from '../planning-query-keys'
import type { BirthdaySettings, ChristmasSettings, Household, HouseholdSpace, Profile } from '../records'
import { getActiveHouseholdId, setActiveHouseholdId } from './active-household'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    ensure_default_household: string | null
    list_my_households: HouseholdSpace[] | null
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
}

export const planningSpaceQuery = queryOptions({
  queryKey: planningQueryKeys.space,
  queryFn: loadPlanningSpace,
  staleTime: 60_000,
})

export async function loadPlanningSpace(): Promise<PlanningSpace> {
  const ownId = await call('ensure_default_household')
  if (!ownId) throw new Error('Could not resolve a household for this account.')
  const spaces = await listMyHouseholds()
  const find = (id: string | null) => spaces.find((space) => space.household_id === id)
  const space = find(getActiveHouseholdId()) ?? find(ownId) ?? spaces[0]
  const householdId = space?.household_id ?? ownId
  setActiveHouseholdId(householdId)

  const where = { household_id: householdId }
  const [households, christmasSettings, birthdaySettings, profile] = await Promise.all([
    readRows('households', { where: { id: householdId } }),
    firstIfAny(readRows('christmas_settings', { where })),
    firstIfAny(readRows('birthday_settings', { where })),
    firstIfAny(readRows('profiles')),
  ])
  return {
    household: onlyRow(households),
    christmasSettings,
    birthdaySettings,
    profile,
    spaces,
    currentRole: space?.member_role ?? 'owner',
    ownerEmail: space?.owner_email ?? null,
  }
}

export const listMyHouseholds = async () => (await call('list_my_households')) ?? []

/** Settings are worth having, but planning goes on without them. */
const firstIfAny = <Row>(rows: Promise<Row[]>) =>
  rows.then(
    ([row]) => row ?? null,
    () => null,
  )
