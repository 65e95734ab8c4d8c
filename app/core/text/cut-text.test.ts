/*
 * Checks that a cut landing inside an emoji drops it whole.
 */
import { expect, test } from 'vitest'
import { cutText } from './cut-text'

test.each([
  ['Socks 🎁', 8, 'Socks 🎁'],
  ['Socks 🎁', 7, 'Socks '],
  ['Socks', 3, 'Soc'],
])('%s cut to %i holds no half character', (text, length, cut) => expect(cutText(text, length)).toBe(cut))
