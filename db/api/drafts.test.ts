/*
 * Gives three people a draft each and checks what each can do with it. The drafts are inserted as
 * the owner, because members have no permission to.
 */
import { expect, test } from 'vitest'
import { somebody } from '~/tests/database'
import { asOwner } from '~/tests/household'

test('people with an account find and delete their own drafts, and add none', async () => {
  const [anna, ben, guest] = [await somebody(), await somebody(), await somebody({ guest: true })]
  await asOwner((query) =>
    query(
      `insert into planning_drafts (user_id, scope, draft_type, resume_path, display_label, payload, payload_version,
         last_meaningful_edit_at)
       select unnest($1::uuid[]), 'new-person', 'person', '/christmas', 'Somebody new', '{}', 2, now()`,
      [[anna.id, ben.id, guest.id]],
    ),
  )
  const drafts = (person: typeof anna) =>
    person.does((query) => query('select user_id from api.planning_drafts'))
  // The guest has a draft too, but isn't shown it.
  expect(await drafts(guest)).toEqual([])
  expect(await drafts(anna)).toEqual([{ user_id: anna.id }])
  // Without a condition, this still deletes Anna's draft alone.
  await anna.does((query) => query('delete from api.planning_drafts'))
  expect([await drafts(anna), await drafts(ben)]).toEqual([[], [{ user_id: ben.id }]])
  // Copies a complete row, so it is the missing permission that stops it.
  const copy = 'insert into api.planning_drafts select * from api.planning_drafts'
  await expect(ben.does((query) => query(copy))).rejects.toThrow('permission denied')
})
