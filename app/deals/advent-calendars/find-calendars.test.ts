/*
 * Checks which chips a title falls under and how the parts of a wish work together. The expected
 * themes stand in the order of the chips, because the test filters the chips themselves.
 */
import { expect, test } from 'vitest'
import { ADVENT_CATEGORIES, isInAdventCategory } from './advent-categories'
import { type CalendarWish, findCalendars } from './find-calendars'

test.each([
  ['Chocolate calendar in a wooden frame', ['all', 'chocolate', 'reusable']],
  ['24 candles', ['all', 'other']],
  ['Harry Potter socks', ['all', 'books']],
  ['Treats for cats', ['all', 'food', 'pets']],
  ['Teapots', ['all', 'other']],
])('%s', (title, themes) => {
  const found = ADVENT_CATEGORIES.filter(({ key }) => isInAdventCategory({ title }, key))
  expect(found.map(({ key }) => key)).toEqual(themes)
})

test('calendars are narrowed down together and keep their order at the same price', () => {
  const calendar = (id: string, retailer: string, price: number) => ({
    id,
    retailer,
    price,
    title: `Calendar ${id}`,
    image: '',
    url: '',
    advertiserId: '1',
  })
  const calendars = [calendar('a', 'Oak', 20), calendar('b', 'Elm', 10), calendar('c', 'Oak', 10)]
  const found = (wish: Partial<CalendarWish>) =>
    findCalendars(calendars, { category: 'all', search: '', retailer: 'all', sort: 'featured', ...wish })
      .map(({ id }) => id)
      .join('')
  expect(found({})).toBe('abc')
  // Case and outer spaces don't matter, and the shop's name is searched too: no title here
  // contains "oak".
  expect(found({ search: ' OAK ' })).toBe('ac')
  expect(found({ retailer: 'Elm' })).toBe('b')
  expect(found({ sort: 'price-low' })).toBe('bca')
  // Not "acb": the comparison is turned round, not the list, so b stays ahead of c at the same
  // price.
  expect(found({ sort: 'price-high' })).toBe('abc')
})
