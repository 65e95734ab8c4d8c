import { expect, test } from 'vitest'
import type { HouseholdMember } from '~/app/planning/records'
import { assignedName, membershipSignature } from './secret-santa'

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

const members = [
  member('anna', { role: 'owner' }),
  member('ben', { member_email: ' ben@example.test ' }),
  member('cleo'),
]

test.each([
  ['their own address', 'ben', 'drawn@example.test', 'ben@example.test'],
  ["the owner's address", 'anna', 'drawn@example.test', 'owner@example.test'],
  ['the address of the draw', 'cleo', 'drawn@example.test', 'drawn@example.test'],
  ['no name at all', 'cleo', ' ', 'a household member'],
])('somebody is known by %s', (_what, assignment_member_id, assignment_email, name) => {
  const state = { draw_active: true, can_manage: false, participant_count: 3, drawn_at: null, left_out: [] }
  expect(
    assignedName({ ...state, assignment_member_id, assignment_email }, members, 'owner@example.test'),
  ).toBe(name)
})

test('the draw is read anew when somebody joins, not when somebody is invited', () => {
  const before = membershipSignature(members)
  expect(membershipSignature([member('dan', { user_id: null, status: 'invited' }), ...members])).toBe(before)
  expect(membershipSignature([member('dan'), ...members])).not.toBe(before)
})
