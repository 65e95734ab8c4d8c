import { queryOptions } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { currentChristmasYear } from '~/app/core/calendar/planning-years'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import type { HouseholdMember } from '~/app/planning/records'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    get_secret_santa_state: SecretSantaState | null
    create_secret_santa_draw: unknown
    clear_secret_santa_draw: unknown
  }
}

/** A household's draw as one member may know it: never anybody else's pairing. */
export interface SecretSantaState {
  draw_active: boolean
  /** Whether they may create and clear draws. */
  can_manage: boolean
  participant_count: number
  assignment_member_id: string | null
  assignment_email: string | null
  drawn_at: string | null
  /** The last draw ended because somebody in it left, and there is no other yet. */
  has_ended: boolean
  /** The members who joined after the draw, and so have no part in it. */
  left_out: string[]
}

export const secretSantaQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['secret-santa', householdId],
    queryFn: () => call('get_secret_santa_state', { _household_id: householdId }),
    staleTime: 15_000,
    refetchInterval: 30_000,
    refetchOnWindowFocus: true,
    refetchOnReconnect: true,
  })

export const createSecretSantaDraw = (householdId: string) =>
  call('create_secret_santa_draw', { _household_id: householdId })
export const clearSecretSantaDraw = (householdId: string) =>
  call('clear_secret_santa_draw', { _household_id: householdId })

export const secretSantaErrorMessage = (error: unknown) =>
  describeRecoveryAction(error, "Secret Santa couldn't be updated. Please try again.", { mayHaveSaved: true })

/** Whom somebody drew, in the words the household knows them by. */
export function assignedName(
  { assignment_member_id, assignment_email }: SecretSantaState,
  members: readonly HouseholdMember[],
  ownerEmail: string | null | undefined,
) {
  const member = members.find(({ id }) => id === assignment_member_id)
  const names = [member?.member_email, member?.role === 'owner' ? ownerEmail : null, assignment_email]
  return names.map((name) => name?.trim()).find(Boolean) ?? 'a household member'
}

/** The Christmas that a draw was made for, unless that is still being planned. */
export function yearOfPastDraw({ drawn_at }: SecretSantaState, activeYear: number) {
  const year = drawn_at ? currentChristmasYear(new Date(drawn_at)) : activeYear
  return year < activeYear ? year : null
}

/** Changes whenever somebody joins or leaves, and so the draw may have changed. */
export const membershipSignature = (members: readonly HouseholdMember[]) =>
  members
    .flatMap(({ id, user_id, status }) => (status === 'active' && user_id ? [`${id}:${user_id}`] : []))
    .sort()
    .join('|')
