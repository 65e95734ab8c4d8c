import { expect, test } from 'vitest'
import { safeExternalUrl } from './safe-external-url'

test('a web address may be opened, in its plain form', () => {
  expect(safeExternalUrl(' HTTPS://Shop.Test ')).toBe('https://shop.test/')
})

test.each([
  'javascript:alert(1)',
  'ftp://shop.test/',
  'https://user:secret@shop.test/',
  '/gifts',
  'https://shop.test/a\nb',
  `https://shop.test/${'a'.repeat(2983)}`,
  '',
  null,
])('%j is never opened', (value) => expect(safeExternalUrl(value)).toBeNull())
