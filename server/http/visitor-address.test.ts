/*
 * Runs lists of forwarded addresses through visitorAddress, the nearest proxy last.
 */
import { expect, test } from 'vitest'
import { visitorAddress } from './visitor-address'

// The last public address wins, without its port; if there is none, the last valid one does.
test.each([
  ['8.8.4.4', '8.8.4.4'],
  ['127.0.0.1, 9.9.9.9, 8.8.4.4', '8.8.4.4'],
  ['9.9.9.9, 8.8.4.4:5170, 10.0.0.5', '8.8.4.4'],
  ['9.9.9.9, [2a00:1450::1]:443, 10.0.0.5', '2a00:1450::1'],
  ['192.168.1.4, 10.0.0.5', '10.0.0.5'],
  ['nobody', undefined],
])('who passed through "%s" comes from %s', (passedOn, address) => {
  const request = new Request('http://localhost:3000', { headers: { 'x-forwarded-for': passedOn } })
  expect(visitorAddress(request)).toBe(address)
})
