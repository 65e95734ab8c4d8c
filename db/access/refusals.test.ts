/*
 * Raises the reasons for refusing that the source of the database's own procedures mentions, one
 * by one, and checks what the server and the pages make of each error.
 */
import { expect, test } from 'vitest'
import { refusalNames } from '~/app/core/backend/refused'
import { failureKind } from '~/app/core/recovery/failure-kind'
import { refusalFor } from '~/server/http/refusal'
import { asOwner } from '~/tests/household'

/**
 * Gives null when nothing is raised, and otherwise what refusalFor makes of the error.
 */
const refuse = (reason: string) =>
  asOwner((query) => query('select access.refuse($1)', [reason])).then(() => null, refusalFor)

test('every refusal reaches the page by its name, with a sentence for people', async () => {
  // Looks for when '…' then inside refuse itself, and for refuse('…' elsewhere, so a new reason is
  // tested without being listed here.
  const asked = await asOwner((query) =>
    query<{ name: string }>(`
      select distinct name[1] as name
      from pg_proc,
        regexp_matches(prosrc, case proname when 'refuse' then 'when ''(\\w+)'' then' else 'refuse\\(''(\\w+)''' end, 'g') name
      where pronamespace in ('access'::regnamespace, 'api'::regnamespace)`),
  )
  const names = asked.map(({ name }) => name)
  // More names may turn up in the database than in refusalNames, but none may be missing.
  expect(names).toEqual(expect.arrayContaining([...refusalNames]))
  for (const name of names) {
    const refusal = await refuse(name)
    expect(refusal, name).toMatchObject({ details: name, message: expect.stringMatching(/\w/) })
  }
})

test('pages tell a lost race and a missing right from what a rule refuses', async () => {
  expect(failureKind(await refuse('lost_race'))).toBe('lost race')
  expect(failureKind(await refuse('not_the_owner'))).toBe('no rights')
  expect(failureKind(await refuse('task_taken'))).toBe('refused')
})
