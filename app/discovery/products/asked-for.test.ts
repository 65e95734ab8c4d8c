/*
 * Pins down how askedFor reads a typed search, from the thing named to years, audience and budget,
 * and how nearestWord picks a word from a list, or none. What is known of the person is passed in
 * only where a test is about it.
 */
import { expect, test } from 'vitest'
import { nearestWord } from '../words/nearest-word'
import { askedFor } from './asked-for'

/**
 * The main thing is flattened to its words, so a search that names nothing gives undefined.
 */
const said = (typed: string, about = {}) => {
  const { main, years, audience, min, max } = askedFor(typed, about)
  return { main: main?.words.join(' '), years, audience, min, max }
}

// toMatchObject compares only the fields a row lists, so a row may leave out what it isn't about,
// while "years: undefined" insists that no age was read. In these rows a grown-up's age is 18, and
// "around 50 quid" allows 30% each way, 35 to 65.
test.each([
  ['silver earrings for my sister', { main: 'earring', years: [18], audience: 'her' }],
  ['something for a keen gardener', { main: 'gardener', audience: null }],
  ['unicorn book for a 4 year old', { main: 'book', years: [4] }],
  ['toy for one year old', { main: 'toy', years: [1] }],
  ['toys for 6 month old', { main: 'toy', years: [0] }],
  ['21st birthday girl', { main: undefined, years: [18], audience: 'her' }],
  ['Whisky children age 6–8', { main: 'whisky', years: [6, 7, 8] }],
  ['Scarf teen age 16–18', { years: [16, 17] }],
  ['40th birthday present children', { years: [5, 7, 9] }],
  ['12 year old single malt', { main: 'single malt', years: undefined }],
  ['gift for a 12 year old who likes malt', { years: [12] }],
  ['teacher gift under 10', { main: 'teacher', min: null, max: 10 }],
  ['gift for wife around 50 quid', { main: undefined, min: 35, max: 65 }],
  ['something nice for about a tenner', { main: undefined, min: 7, max: 13 }],
  ['gift between 30 and 40 pounds', { main: undefined, min: 30, max: 40 }],
  ['for an aunt who knits', { main: 'knit', years: [18] }],
  ['crime novel for a 15 year old', { main: 'teen book', years: [15] }],
  ['son 15 into gaming', { main: 'gaming', years: [15], audience: 'him' }],
  ['fifteen yr old boy', { years: [15] }],
  ['year 9 girl', { years: [12, 13, 14] }],
  ['something for under 5s', { years: [2, 3, 4], max: null }],
  ['gift for son 10 quid', { years: undefined }],
  ['gift between 20 and 30 for brother', { main: undefined, min: 20, max: 30 }],
  ['luxury gift for wife', { main: undefined, min: 40 }],
  ["gift for my mum's new partner", { years: [18], audience: null }],
  ["mum's slippers", { main: 'slipper', audience: 'her' }],
  ['toys for a 5 and 7 year old', { main: 'toy', years: [5, 7] }],
  ['something to keep her warm', { main: 'keep warm' }],
  ['K-pop', { main: 'kpop' }],
  ['jewellery £20-£50', { main: 'jewellery', min: 20, max: 50 }],
])('"%s"', (typed, expected) => expect(said(typed)).toMatchObject(expected))

// A known 7 stands against the adult age in "his 40th". A known 40 is capped at 18 and gives way
// to years below that, typed as a number or told by "toddler".
test('a known age counts, unless somebody names a child', () => {
  expect(said('whisky', { ages: [7] }).years).toEqual([7])
  expect(said('gift for his 40th', { ages: [7] }).years).toEqual([7])
  expect(said('lego for a 5 year old', { ages: [40] }).years).toEqual([5])
  expect(said('book for a toddler', { ages: [40] }).years).toEqual([2, 3])
})

/**
 * "slipper" is one letter from "sliper" and "sleeper" two, so the nearer must win; "dinner" and
 * "warmer" tempt "disney" and "warhammer", which must find nothing.
 */
const words = 'slipper zip chocolate bracelet necklace sleeper headphones dinner warmer'.split(' ')

test.each([
  ['sliper', 'slipper'],
  ['choclate', 'chocolate'],
  ['braclet', 'bracelet'],
  ['neckless', 'necklace'],
  ['headfones', 'headphones'],
  ['disney', undefined],
  ['warhammer', undefined],
])('"%s" is meant as "%s"', (typed, meant) => expect(nearestWord(typed, words)).toBe(meant))
