/*
 * Checks withoutShop on rows of a title, a shop and the name that should be left. Near misses
 * stand side by side, so that a looser rule for one title shows as lost words in another.
 */
import { expect, test } from 'vitest'
import { withoutShop } from './without-shop'

// An empty name means that the title must come back whole. Behind the last bar one unknown word
// may go, so “| Tollgate Toys” is cut, while “| Tollgate 4410” stays for its digits and “-
// Tollgate Toys” for its dash.
test.each([
  ['Paper Lantern Kit | Thistlewick', 'Thistlewick', 'Paper Lantern Kit'],
  ['Paper Lantern Kit – Thistlewick Official Online Store', 'Thistlewick', 'Paper Lantern Kit'],
  ['Paper Lantern Kit : thistlewick.co.uk', 'Thistlewick', 'Paper Lantern Kit'],
  ['Buy Paper Lantern Kit online at Paw Print UK', 'Pawprint', 'Paper Lantern Kit'],
  ['Paper Lantern Kit - Thistlewick - Free delivery over £30', 'Thistlewick', 'Paper Lantern Kit'],
  ['Rope Bridge Set - Brickworth Jungle Trail 4410', 'Brickworth', ''],
  [
    'Rope Bridge Set - Brickworth Jungle Trail 4410 | Brickworth',
    'Brickworth',
    'Rope Bridge Set - Brickworth Jungle Trail 4410',
  ],
  ['Running Shoes - Fleet 12', 'Fleet', ''],
  ['Letters from Harbour Street', 'Harbour', ''],
  ['A Night at Foxley Hall', 'Foxley', ''],
  [
    'Wool Socks | Moorland Merino, 3 pairs | Moorland Shop',
    'Moorland',
    'Wool Socks | Moorland Merino, 3 pairs',
  ],
  ['Dinosaur Torch | Tollgate Toys', 'Tollgate', 'Dinosaur Torch'],
  ['Dinosaur Torch | Tollgate 4410', 'Tollgate', ''],
  ['Dinosaur Torch - Tollgate Toys', 'Tollgate', ''],
  ['Garden Games from Oaks', 'Oak', ''],
  ['Thistlewick Teapot', 'Thistlewick', ''],
])('“%s” at %s loses the shop, and nothing of its name', (title, shop, name) =>
  expect(withoutShop(title, shop)).toBe(name || title),
)
