/*
 * Checks which sentence noteOnSecret returns for one change to Ben, given the whole list before
 * and after it. An empty string means there is nothing to tell the owner.
 */
import { expect, test } from 'vitest'
import { person } from '~/tests/examples'
import { noteOnSecret } from './secrets'

const secret = person({ id: 'ben', name: 'Ben', is_kept_secret: true })
/**
 * Still the same name as "Ben": the comparison ignores case and the trailing space.
 */
const namesake = person({ id: 'other', name: 'ben ' })
const open = { ...secret, is_kept_secret: false }
const isAgain = 'Ben was kept secret before, and is again.'
/**
 * Names the secret as it was called before the change, so it says Ben even after a rename to Tom.
 */
const isOpen = 'The other Ben on your list isn’t kept secret.'

test.each([
  ['is added again', [], [secret], isAgain],
  ['is renamed back', [{ ...open, name: 'Bne' }], [secret], isAgain],
  ['became one in another tab', [open], [{ ...secret, likes: 'Tea' }], ''],
  ['was one before', [secret], [{ ...secret, likes: 'Tea' }], ''],
  ['is nobody’s secret', [], [open, namesake], ''],
  ['is deleted', [secret, namesake], [{ ...secret, archived: true }, namesake], isOpen],
  ['is renamed', [secret, namesake], [{ ...secret, name: 'Tom' }, namesake], isOpen],
  ['stays', [secret, namesake], [{ ...secret, name: 'BEN' }, namesake], ''],
  ['is restored', [{ ...secret, archived: true }, namesake], [secret, namesake], ''],
  [
    'has no namesake left',
    [secret],
    [
      { ...secret, archived: true },
      { ...namesake, archived: true },
    ],
    '',
  ],
])('of somebody who %s, the owner reads what changed for secrets', (_what, before, after, note) =>
  expect(noteOnSecret('ben', before, after)).toBe(note),
)
