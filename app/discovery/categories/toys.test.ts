/*
 * Checks the toy classifier and the party favour pattern against tables of sample titles, one test
 * per row.
 */
import { expect, test } from 'vitest'
import { PARTY_FAVOUR_PATTERN } from './party-favours'
import { classifyToy } from './toys'

// toMatchObject leaves the reason unchecked, so a row still passes if another rule with the same
// group and priority takes over. "Soft toy cushion" is a gift while "Plush cushion" below isn't,
// so an exclusion must not act on "cushion" alone.
test.each([
  ['LEGO castle set', 'lego-building', 94],
  ['LEGO backpack', 'lego-building', 94],
  ['Soft toy bear wearing pyjamas', 'soft-toys', 82],
  ['Jigsaw and book set', 'board-games', 87],
  ['Craft kit to make your own bracelet', 'arts-crafts', 84],
  ['Cuddly dinosaur plush', 'soft-toys', 82],
  ['Soft toy cushion', 'soft-toys', 82],
  ['Remote-controlled car', 'remote-control', 88],
  ['Sylvanian Families house', 'dolls-figures', 85],
  ['Kids telescope', 'educational-toys', 82],
  ['Eugy dragon', 'arts-crafts', 84],
  ['Trampoline', 'outdoor-toys', 79],
  ['Toy piano', 'musical-toys', 78],
  ['Brio railway bridge', 'other-toys', 80],
  ['Fisher-Price Thomas', 'other-toys', 79],
  ['Mojo moose', 'dolls-figures', 81],
  ['Ty Squishy owl', 'soft-toys', 82],
  ['Wooden train set', 'other-toys', 75],
])('%s is a gift among %s', (title, group, priority) =>
  expect(classifyToy({ title })).toMatchObject({ status: 'gift', group, priority }),
)

// toEqual covers the reason too, so a row fails when a different exclusion catches its title. The
// pack rows mark the limits: Bendies are filler from 4 and go to review at 3, while crayons are
// filler at 5 and go to review at 4.
test.each([
  ['', 'unrelated', 'missing-title'],
  ['LEGO book', 'unrelated', 'book-not-toy'],
  ['LEGO mug', 'unrelated', 'household-or-toiletry'],
  ['Bluey backpack', 'unrelated', 'character-accessory'],
  ['Top Trumps', 'unrelated', 'apparel-or-furnishing'],
  ['Pyjama set', 'unrelated', 'apparel-or-furnishing'],
  ['Plush cushion', 'unrelated', 'soft-furnishing'],
  ['Star Farmer game - PS5', 'unrelated', 'media-or-voucher'],
  ['Star Farmer (CIB) Switch', 'unrelated', 'media-or-voucher'],
  ['Doll clothes', 'unrelated', 'not-an-actual-toy'],
  ['Toy organiser', 'unrelated', 'bag-or-clothing'],
  ['Squeaky dog toy', 'unrelated', 'pet-product'],
  ['Party bag fillers', 'filler', 'bulk-party-supplies'],
  ['Bendies, pack of 4', 'filler', 'multipack-party-novelties'],
  ['Bendies, pack of 3', 'review', 'insufficient-toy-evidence'],
  ['Crayons, pack of 5', 'filler', 'bulk-classroom-craft-pack'],
  ['Crayons, pack of 4', 'review', 'insufficient-toy-evidence'],
  ['Box of 6 bookmarks', 'filler', 'bulk-classroom-craft-pack'],
  ['Hand puppet', 'review', 'insufficient-toy-evidence'],
])('"%s" is %s: %s', (title, status, reason) =>
  expect(classifyToy({ title })).toEqual({ status, group: 'unknown', priority: 0, reason }),
)

// The item alone doesn't decide: the rubber duck counts as a pack of 6 but not singly.
test.each([
  ['Partybag toys', true],
  ['Rubber ducks (pack of 6)', true],
  ['Rubber duck', false],
  ['Snap-on bracelets ( Pack of 8)', true],
  ['Party dress', false],
])('"%s" goes into party bags: %s', (title, expected) =>
  expect(PARTY_FAVOUR_PATTERN.test(title)).toBe(expected),
)
