/*
 * Checks the pure helpers behind a household's draw: whom somebody drew, whether the draw belongs
 * to a past Christmas, and whether the membership has changed. The cases share three active
 * members and one draw state, and override just the fields they're about.
 */
import { expect, test } from 'vitest'
import type { HouseholdMember } from '~/app/planning/records'
import { assignedName, membershipSignature, yearOfPastDraw } from './secret-santa'

const member = (id: string, about: Partial<HouseholdMember> = {}): HouseholdMember => ({
  id,
  household_id: 'home',
  user_id: `user-${id}`,
  role: 'co_planner',
  status: 'active',
  member_email: null,
  created_at: '2026-12-01T10:00:00Z',
  ...about,
})

/**
 * Anna has no address of her own but is the owner, Ben's has spaces around it to be trimmed, and
 * Cleo has neither, so she falls through to the draw's address.
 */
const members = [
  member('anna', { role: 'owner' }),
  member('ben', { member_email: ' ben@example.test ' }),
  member('cleo'),
]

const state = {
  draw_active: true,
  can_manage: false,
  participant_count: 3,
  assignment_member_id: null,
  assignment_email: null,
  drawn_at: null,
  has_ended: false,
  left_out: [],
}

test.each([
  ['their own address', 'ben', 'drawn@example.test', 'ben@example.test'],
  ["the owner's address", 'anna', 'drawn@example.test', 'owner@example.test'],
  ['the address of the draw', 'cleo', 'drawn@example.test', 'drawn@example.test'],
  ['no name at all', 'cleo', ' ', 'a household member'],
])('somebody is known by %s', (_what, assignment_member_id, assignment_email, name) => {
  expect(
    assignedName({ ...state, assignment_member_id, assignment_email }, members, 'owner@example.test'),
  ).toBe(name)
})

// A draw on 26 December 2026 already counts for 2027, so with 2027 being planned it isn't past and
// gives null.
test.each([
  ['this Christmas', '2026-12-01T10:00:00Z', 2026, null],
  ['the next, on its first day', '2026-12-26T10:00:00Z', 2027, null],
  ['one that is over', '2026-12-01T10:00:00Z', 2027, 2026],
])('a draw was made for %s', (_which, drawn_at, activeYear, year) =>
  expect(yearOfPastDraw({ ...state, drawn_at }, activeYear)).toBe(year),
)

// Dan is put first on purpose: the signature is sorted, so his place in the list can't change it.
test('the draw is read anew when somebody joins, not when somebody is invited', () => {
  const before = membershipSignature(members)
  expect(membershipSignature([member('dan', { user_id: null, status: 'invited' }), ...members])).toBe(before)
  expect(membershipSignature([member('dan'), ...members])).not.toBe(before)
})
