/*
 * Inserts events as a member and as a visitor without an account, and checks which ones the
 * database takes. Events about somebody else or another household are refused by row-level
 * security, and reading them back is not permitted even to a member.
 */
import { expect, test } from 'vitest'
import { asCaller } from '~/server/database/as-caller'
import { testDatabase } from '~/tests/database'
import { household } from '~/tests/household'

test('events are told once, by the people they are about, and read by nobody', async () => {
  const { id, anna, ben } = await household()
  const stranger = await household()
  // Keys missing from `about` become null columns. Each call gets an event id of its own unless
  // one is passed.
  const tells = async (who: string | null, about: object, event: string = crypto.randomUUID()) =>
    asCaller(await testDatabase(), who, (query) =>
      query(
        `insert into api.analytics_events (user_id, household_id, event_name, platform, device, client_event_id)
         select user_id, household_id, 'app_opened', 'web', 'mobile', $2
         from jsonb_to_record($1) as event (user_id uuid, household_id uuid)`,
        [about, event],
      ),
    )

  const once = crypto.randomUUID()
  await tells(anna.id, { user_id: anna.id, household_id: id }, once)
  // The repeat leaves out the household and still violates uniqueness, so the event id decides.
  await expect(tells(anna.id, { user_id: anna.id }, once)).rejects.toMatchObject({ code: '23505' })
  await tells(null, {})
  for (const [who, about] of [
    [anna.id, { user_id: ben.id }],
    [anna.id, { household_id: stranger.id }],
    [null, { user_id: anna.id }],
    [null, { household_id: id }],
  ] as const) {
    await expect(tells(who, about)).rejects.toThrow('row-level security')
  }
  await expect(anna.does((query) => query('select from api.analytics_events'))).rejects.toThrow(
    'permission denied',
  )
})
