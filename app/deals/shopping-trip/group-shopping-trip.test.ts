/*
 * Checks the grouping, order and sums of a shopping trip with one mixed list of five gifts.
 */
import { expect, test } from 'vitest'
import { gift } from '~/tests/examples'
import { groupShoppingTrip } from './group-shopping-trip'

test('gifts stand under their shops, the one with the most first, and are summed as far as prices are known', () => {
  const trip = groupShoppingTrip([
    gift({ name: 'Tree' }),
    gift({ name: 'Scarf', source_url: 'https://www.hollins-wren.co.uk/scarf', price: 4.5, quantity: 3 }),
    gift({ name: 'Sample', retailer_name: 'Tumblewick', price: 0 }),
    gift({ name: 'Blocks', retailer_name: 'Tumblewick', price: 20, quantity: -1 }),
    gift({ name: 'Bear', retailer_name: 'Tumblewick' }),
  ])
  const shops = trip.groups.map(({ retailer, lines, knownTotal, unknownPriceCount, linesBefore }) => [
    retailer,
    lines.map(({ item }) => item.name).join(),
    knownTotal,
    unknownPriceCount,
    linesBefore,
  ])
  // Tumblewick comes to 0 + 20, because the quantity of -1 counts as 1 and Bear has no price.
  // Scarf is 3 × 4.5 = 13.5, under a shop name taken from its link. The two shops with one gift
  // each stand by name.
  expect(shops).toEqual([
    ['Tumblewick', 'Sample,Blocks,Bear', 20, 1, 0],
    ['Hollins Wren', 'Scarf', 13.5, 0, 3],
    ['Other / in-store', 'Tree', 0, 1, 4],
  ])
  expect(trip).toMatchObject({ knownTotal: 33.5, knownPriceCount: 3, unknownPriceCount: 2 })
})
