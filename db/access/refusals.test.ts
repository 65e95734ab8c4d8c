import { expect, test } from 'vitest'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { asOwner } from '~/tests/household'

test.each([
  ['lost_race', 'This changed somewhere else first'],
  ['not_the_owner', 'Your access'],
  ['task_taken', 'Your access'],
  ...[
    'foreign_photo',
    'not_a_later_year',
    'claimed_by_other',
    'gift_not_claimable',
    'not_in_a_plan',
    'not_one_person',
    'occasion_over',
    'occasion_with_gifts',
    'already_sorted',
    'not_to_buy',
    'not_a_helper',
    'plans_here_already',
    'not_a_co_planner',
    'family_links_off',
    'list_closed',
    'already_claimed',
    'secret_santa_draw_exists',
    'secret_santa_needs_two_participants',
    'wish_gone',
    'event_incomplete',
    'tickets_settled',
  ].map((reason) => [reason, 'Nothing was saved.']),
])('a refusal because of %s comes with fitting advice', async (reason, advice) => {
  const refusal = asOwner((query) => query('select access.refuse($1)', [reason]))
  const error = await refusal.catch((error: unknown) => error)
  expect(error).toMatchObject({ message: expect.stringMatching(/\w/) })
  expect(describeRecoveryAction(error, 'Nothing was saved.')).toContain(advice)
})
