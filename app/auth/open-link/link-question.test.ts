/*
 * Checks what `linkQuestion` derives from a link's details: the words about devices, the list that
 * may come along and the facts on the tag. Each case spreads a few changed fields over one base
 * link, so a row shows just what sets it apart.
 */
import { expect, test } from 'vitest'
import type { LinkDetails } from './link-details'
import { linkQuestion } from './link-question'

/**
 * Has no time zone, so it is read as local time and stays 18:42 wherever the tests run.
 */
const startedAt = '2026-12-19T18:42:00'
const list = { startedAt, year: 2026, people: 5, gifts: 12, familyLinks: 0 }
const nothing = { ...list, people: 0, gifts: 0 }
/**
 * The base is a guest's list from elsewhere, opened where nobody is signed in. The spread is
 * shallow: a case that changes `account` or `here` must give the whole object.
 */
const link: LinkDetails = {
  state: 'open',
  purpose: 'confirm',
  email: 'jo@example.co.uk',
  redirectTo: 'http://localhost/auth/callback',
  askedAt: startedAt,
  canBeRenewed: true,
  account: { isGuest: true, startedAt, list },
  isHere: false,
  isAskedHere: false,
  isOpenedHere: false,
  here: null,
}

// A pattern runs over title and text joined by a space, hence "device Next". Undefined means that
// nothing is said about devices.
test.each<[string, Partial<LinkDetails>, RegExp | undefined]>([
  ["the reader's own list", { isHere: true }, /^It's the list on this device Everything in it stays/],
  ['a list from elsewhere', {}, /^It was started on another device Next you choose a password/],
  [
    'a list from elsewhere with a family link',
    { account: { isGuest: true, startedAt, list: { ...list, familyLinks: 1 } } },
    /Family links made there get a new address, so share them again\.$/,
  ],
  ['a new account from elsewhere', { account: null }, /^It was started on another device Next you choose/],
  ['a new account from here', { account: null, isAskedHere: true }, undefined],
  ['a guest with a new password', { purpose: 'reset', here: { email: null, list } }, undefined],
  [
    'somebody signed in as another member',
    { here: { email: 'sam@example.co.uk', list } },
    /^sam@example.co.uk is signed in .* signed out here/,
  ],
])('%s hears what opening it means for their devices', (_who, about, words) => {
  const { device } = linkQuestion({ ...link, ...about })
  if (words) expect(`${device?.title} ${device?.text}`).toMatch(words)
  else expect(device).toBeUndefined()
})

// Each row after the first breaks one condition: the list is empty, the account is the link's own,
// or the person here has an address.
test.each<[string, Partial<LinkDetails>, object | null]>([
  ['a guest with a list', { here: { email: null, list } }, list],
  ['a guest who planned nothing', { here: { email: null, list: nothing } }, null],
  ['the guest who asked', { isHere: true, here: { email: null, list } }, null],
  ['a member', { here: { email: 'sam@example.co.uk', list } }, null],
])('only a list that was planned as a guest can come along: %s', (_who, about, comesAlong) => {
  expect(linkQuestion({ ...link, ...about }).comesAlong).toEqual(comesAlong)
})

test('a link tells when its list was started and how much is on it', () => {
  // A fixed date in the same year makes the fact show the time; in another year it would show the
  // year instead.
  const { facts } = linkQuestion(link, new Date('2026-12-20'))
  expect(facts).toEqual(['Christmas 2026 · 5 people, 12 gifts', 'Started on Saturday 19 December at 18:42'])
})
