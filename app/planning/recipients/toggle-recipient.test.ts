/*
 * Pins down what pressing a person does to a single or multiple choice, and how a starting list is
 * tidied.
 */
import { expect, test } from 'vitest'
import { normaliseRecipientSelection, toggleRecipient } from './toggle-recipient'

test.each([
  ['single', ['anna'], 'ben', ['ben']],
  ['single', ['anna'], 'anna', []],
  ['single', ['anna', 'ben'], 'anna', ['anna']],
  ['multiple', ['anna'], 'ben', ['anna', 'ben']],
  ['multiple', ['anna', 'ben'], 'anna', ['ben']],
] as const)('a %s choice of %j after pressing %s', (mode, chosen, pressed, now) =>
  expect(toggleRecipient(chosen, pressed, mode)).toEqual(now),
)

test('a choice starts with the people there are, each once', () => {
  // Null and the repeated 'ben' go before the list is cut, and the first-seen order stays, so a
  // single choice keeps 'ben'.
  const ids = ['ben', null, 'anna', 'ben']
  expect(normaliseRecipientSelection(ids, 'multiple')).toEqual(['ben', 'anna'])
  expect(normaliseRecipientSelection(ids, 'single')).toEqual(['ben'])
})
