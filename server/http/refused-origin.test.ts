/*
 * Sends people from foreign origins through two checks that refuse them, and counts what is
 * logged. What was told is remembered for each settings object, so both checks must get the same
 * one.
 */
import { expect, test, vi } from 'vitest'
import { insistOnOwnPage } from '../auth/return-address'
import { readSettings } from '../settings'
import { headersForOrigin } from './origin'

test('whoever runs Tovera is told once by which address people come in vain', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const settings = readSettings({ PUBLIC_ORIGIN: 'https://tovera.example' })
  const come = (origin: string) => {
    const request = new Request('http://localhost:3000/backend/v1/auth/sign-up', { headers: { origin } })
    expect(() => headersForOrigin(request, settings)).toThrow()
    expect(() => insistOnOwnPage(`${origin}/confirm?for=anna`, settings)).toThrow()
  }
  for (let times = 0; times < 3; times++) come('https://gifts.example')
  // Six refusals, one line.
  expect(log.mock.calls).toEqual([[expect.stringMatching('https://gifts.example,.* PUBLIC_ORIGIN')]])
  // Only 20 origins are remembered, gifts.example among them, which leaves room for 19 of these.
  for (let made = 0; made < 100; made++) come(`https://${made}.example`)
  expect(log.mock.calls.length).toBeLessThan(30)
  log.mockRestore()
})
