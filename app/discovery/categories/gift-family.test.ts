/*
 * Fixes which gift family detectGiftFamily reads from a category name or a title, and when it must
 * answer null.
 */
import { expect, test } from 'vitest'
import { detectGiftFamily } from './gift-family'

// The gym rows mark the length limit: 296 letters plus ' gym' make 300 characters and still count,
// 301 don't.
test.each([
  ['Books & Reading', 'book'],
  ['Bookmark set for book lovers', null],
  ['Outdoor Play', 'toys'],
  ['Outdoors & Adventure', 'outdoors'],
  ['Animals & Pets', 'pets'],
  ['Animals', null],
  ['Dinosaur toy for a child', 'toys'],
  ['Animal print cushion for a teen', 'toys'],
  ['Animals & pets kit for a teen', 'pets'],
  ['Dinosaur, age5', 'toys'],
  ['Yoga mat in Nintendo colours', 'gaming'],
  ['Nintendo yoga game', 'sports_fitness'],
  ['Sports and Fitness', 'sports_fitness'],
  ['Spa day experience gift', null],
  [`${'x'.repeat(296)} gym`, 'sports_fitness'],
  [`${'x'.repeat(297)} gym`, null],
  ['', null],
])('"%s" speaks of %s', (text, family) => expect(detectGiftFamily(text)).toBe(family))

// Without the second argument the same text gives null, as the table above shows.
test('experiences count where they are asked for', () =>
  expect(detectGiftFamily('Spa day experience gift', true)).toBe('experience'))
