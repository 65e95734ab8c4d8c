import { expect, test } from 'vitest'
import { addressIn } from './web-address'

const long = 'a'.repeat(400)

test.each([
  `https://${long}.example/`,
  `https:${long}.example`,
  `https:/\t/\t\\${long}.example`,
  `\n//${long}.example/`,
  `https://anna:${long}@shop.example/`,
  `https://shop.example/${'a'.repeat(10_000)}`,
])('an address without end is none', (text) => expect(addressIn(text, 'https://shop.example')).toBeNull())

test('a product may have a long address', () => {
  const link = `https://shop.example/${long}?${long}#${long}`
  expect(addressIn(link)?.href).toBe(link)
})
