/*
 * Checks which revisions are accepted, and how a refused change is told apart from other errors. A
 * bare event target stands in for the window, so the announcement can be heard without a browser.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { BackendError } from '../backend/backend-error'
import { DataIntegrityConflictError, requireRevision, throwIfIntegrityConflict } from './data-integrity'

afterEach(() => vi.unstubAllGlobals())

test('a change without a revision is refused in words', () => {
  // The spaces stay: blankness is tested on a trimmed copy, but the text is returned untouched.
  expect(requireRevision(' 2026-12-01T10:00:00.123456+00:00 ', 'gift')).toBe(
    ' 2026-12-01T10:00:00.123456+00:00 ',
  )
  for (const missing of ['', '  ', null, 5]) {
    expect(() => requireRevision(missing, 'christmas-settings')).toThrow(
      'Cannot safely update this christmas settings because its revision is missing.',
    )
  }
})

// The message must equal the code, while the details need only contain it.
test.each([
  ['its message', new BackendError('TOV_DATA_INTEGRITY_CONFLICT'), true],
  ['its details', new BackendError('Refused', { details: 'row 5: TOV_DATA_INTEGRITY_CONFLICT.' }), true],
  ['a message that only mentions it', new BackendError('Not TOV_DATA_INTEGRITY_CONFLICT'), false],
  ['no error at all', null, false],
])('a lost race is known by %s: %s', (_by, error, lost) => {
  const heard: unknown[] = []
  const window = new EventTarget()
  window.addEventListener('tovera:data-integrity-conflict', (event) => {
    heard.push(event instanceof CustomEvent && event.detail)
  })
  vi.stubGlobal('window', window)
  let thrown: unknown
  try {
    throwIfIntegrityConflict(error, 'gift')
  } catch (caught) {
    thrown = caught
  }
  expect(thrown instanceof DataIntegrityConflictError).toBe(lost)
  expect(heard).toEqual(lost ? [{ resource: 'gift' }] : [])
  // Any other error must come through as the same object, and null is thrown as null.
  if (!lost) expect(thrown).toBe(error)
})
