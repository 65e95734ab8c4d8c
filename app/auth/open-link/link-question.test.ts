import { expect, test } from 'vitest'
import type { LinkDetails } from './link-details'
import { linkQuestion } from './link-question'

const startedAt = '2026-12-19T18:42:00'
const list = { startedAt, year: 2026, people: 5, gifts: 12 }
const nothing = { ...list, people: 0, gifts: 0 }
const link: LinkDetails = {
  state: 'open',
  purpose: 'confirm',
  email: 'jo@example.co.uk',
  redirectTo: 'http://localhost/auth/callback',
  askedAt: startedAt,
  canBeRenewed: true,
  account: { isGuest: true, startedAt, list },
  isHere: false,
  here: null,
}

test.each<[string, Partial<LinkDetails>, RegExp | undefined]>([
  ["the reader's own list", { isHere: true }, /^It's the list on this device Everything in it stays/],
  ['a list from elsewhere', {}, /^It was started on another device It stays open there/],
  [
    'somebody with another list',
    { here: { email: null, list: { ...list, people: 1, gifts: 0 } } },
    /comes along 1 person\. You'll find it on the Household page/,
  ],
  [
    'a new account for somebody with a list',
    { account: null, here: { email: null, list } },
    /comes along 5 people, 12 gifts\. It opens with your account/,
  ],
  ['a guest who planned nothing', { purpose: 'reset', here: { email: null, list: nothing } }, undefined],
  [
    'somebody signed in as another member',
    { here: { email: 'sam@example.co.uk', list } },
    /^sam@example.co.uk is signed in .* signed out here/,
  ],
])('%s hears what becomes of the list on their device', (_who, about, words) => {
  const { device } = linkQuestion({ ...link, ...about })
  if (words) expect(`${device?.title} ${device?.text}`).toMatch(words)
  else expect(device).toBeUndefined()
})

test('a link tells when its list was started and how much is on it', () => {
  const { facts } = linkQuestion(link, new Date('2026-12-20'))
  expect(facts).toEqual(['Christmas 2026 · 5 people, 12 gifts', 'Started on Saturday 19 December at 18:42'])
})
