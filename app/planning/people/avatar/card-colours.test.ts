/*
 * Checks that a known stored colour wins, and that otherwise the person's id settles it.
 */
import { expect, test } from 'vitest'
import { resolveCardColour } from './card-colours'

test('a person without a chosen colour always gets the same one', () => {
  expect(resolveCardColour('peach', 'abc')).toBe('peach')
  expect(resolveCardColour('red', 'abc')).toBe('lilac')
  expect(resolveCardColour(null, '')).toBe('powder-blue')
})
