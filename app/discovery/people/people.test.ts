/*
 * Pins down how free text about a person is understood: what they avoid, which pet they are, and
 * which searches and budget follow. Nearly all of it is tables of phrases with the result
 * expected. Dislikes are followed from splitting the text, through matching products, to notes and
 * allergies written in other fields. The functions are called directly, with no database or
 * server. Many rows come in pairs where one word tips the result, so a changed pattern should be
 * run against all of them.
 */
import { expect, test } from 'vitest'
import { splitPreferenceList } from '../words/preference-list'
import { animalIn } from './animals'
import { dislikeFinder, mustNotHave, namesAllergy, parseDislikes } from './dislikes'
import { conceptBudgetRange, profileSearchConcepts } from './profile-search-concepts'
import { readNote, typedDislikes } from './typed-dislikes'

// An opening such as "no" is cut off only when a space and more text follow, so "noodles" stays
// whole and a lone "no" remains an entry. In "She is not into football", "is" stands between the
// person and the dislike, so nothing is cut. Repeats that differ in case give one entry, spelt as
// the first.
test.each([
  ["I don't like spiders; no perfume", ['spiders', 'perfume']],
  ['They don’t like nuts\nDOESNT LIKE wool | avoid pink', ['nuts', 'wool', 'pink']],
  ['noodles, Noodles, no', ['noodles', 'no']],
  ['She is not into football', ['She is not into football']],
])('"%s" names what to leave out', (dislikes, entries) => expect(parseDislikes(dislikes)).toEqual(entries))

// Ordinary dislikes need all their words: "Video game" lacks "board". "things" leaves no word to
// compare and must hit nothing, though every() on an empty list is true. Needs work by groups
// instead: "halal" belongs to both the alcohol and the meat group, so an alcohol-free hamper with
// ham is still hit. Whole words count, which spares "Doughnut cushion" from "nuts". Cotton in a
// title clears a scarf of wool, as a scarf only may be woollen. "Doesn't drink" means alcohol
// unless a drink is named after it.
test.each([
  ['Spider plush toy', 'hates spiders', true],
  ['Perfume gift set', "I don't like spiders; no perfume", true],
  ['Board game night', 'not a fan of board games', true],
  ['Video game', 'not a fan of board games', false],
  ['Things to do', 'things', false],
  ['Football', 'She is not into football', false],
  ['', 'no perfume', false],
  ['Hazelnut bar', 'allergic to nuts', true],
  ['Salted peanut brittle', 'Nut allergy (carries an EpiPen)', true],
  ['Milk chocolate teddy', 'no nuts and dairy', true],
  ['Almond bar', 'keep away from nuts', true],
  ['Gingerbread house', 'anything with egg in', true],
  ['Vegan dark chocolate', 'dairy intolerant', false],
  ['Nut-free praline', 'No nuts', false],
  ['Doughnut cushion', 'nuts', false],
  ['Milk chocolate teddy', 'cheese', false],
  ['Wool scarf', 'allergic to wool', true],
  ['Cotton scarf', 'allergic to wool +++', false],
  ['Chocolate, free from milk and nuts', 'nut allergy', false],
  ['Merino jumper', 'vegan', true],
  ['Vegan leather bag', 'vegan', false],
  ['Champagne truffles', 'halal', true],
  ['Alcohol-free hamper with ham', 'halal', true],
  ['Alcohol-free gin', 'halal', false],
  ['Halal beef jerky', 'halal', false],
  ['Bifold wallet', 'no leather', true],
  ['Alcohol-free gin', 'sober', false],
  ['Fruit tea', 'coeliac', false],
  ['Lock knife', 'knives', true],
  ["Grandma's fudge", 'nut allergy', true],
  ["The Explorer's Atlas", 'nickel', false],
  ['Craft beer box', "doesn't drink anymore", true],
  ['Craft beer box', "doesn't drink coffee", false],
  ['Foam dart blaster', 'no toy guns', true],
  ['Baby walker with sounds', 'no noisy toys please!!', true],
  ['Soy candle', 'perfume gives her migraines - nothing scented', true],
  ['Unscented candle', 'nothing scented', false],
  ['Christmas jumper', "Jehovah's Witness - no Christmas things", true],
  ['Slime kit', 'no sweets or slime', true],
  ['Waffle dressing gown, fashion', 'coeliac', false],
  ['Pink scarf', 'loves anything but pink', true],
  ['Peanut brittle', 'no nuts - likes anything but pink', true],
  ['Soy candle', 'candles and perfume', true],
  ['Black scarf', 'black and white films', false],
  ['Blue mug', 'She has too many mugs', true],
  ['Wool socks', "doesn't want any more socks", true],
  ['Drum kit', 'toys that make noise', true],
  ['Salami selection', "doesn't eat meat", true],
])('"%s" against "%s"', (text, dislikes, hit) => expect(dislikeFinder(dislikes)(text)).toBe(hit))

// What is avoided may be cut out or stay in the search: "not leather" goes and leaves the comma
// behind, while "vegan" and "unscented" also describe what is wanted and stay. Neither "hands
// free" nor "not red" names a need, so the last row passes through untouched.
test.each([
  ['gluten and dairy free biscuits', 'gluten and dairy free', 'biscuits'],
  ['wallet, not leather', 'not leather', 'wallet,'],
  ['something for a vegan cook', 'vegan', 'something for a vegan cook'],
  ['unscented candle', 'unscented', 'unscented candle'],
  ['hands free torch, not red', '', 'hands free torch, not red'],
])('"%s" must not be "%s"', (typed, avoids, rest) => expect(typedDislikes(typed)).toEqual({ avoids, rest }))

// A note is parted into a warning and a wish. "Gluten free" before a cookbook describes the wish,
// while "Nut free" alone is a warning. The words after "chocolate" must survive in the diabetic's
// note, since "diabetic" is itself a need that rules out more than chocolate.
test.each([
  ['Allergic to nuts', 'Allergic to nuts', ''],
  ['Hates candles. Would love a scarf', 'candles', 'Would love a scarf'],
  ['No more chocolate, she is diabetic', 'chocolate, she is diabetic', ''],
  ['Mum already has a Kindle', 'Kindle', ''],
  ['Not keen on pink but loves blue', 'pink', 'loves blue'],
  ['Gluten free cookbook, the big one', '', 'Gluten free cookbook, the big one'],
  ['Noise cancelling headphones', '', 'Noise cancelling headphones'],
  ['Wool', '', 'Wool'],
  ['I do like candles', '', 'I do like candles'],
  ['Nut free', 'Nut free', ''],
  ['Loves anything but pink', 'pink', ''],
])('the note "%s" warns of "%s"', (note, avoids, wish) => expect(readNote(note)).toEqual({ avoids, wish }))

test('an allergy counts wherever it is written, and leaves the like beside it', () => {
  const likes = 'Running, chocolate - but she has a nut allergy'
  // Gives "spiders, nut": only the entry that speaks of an allergy is searched, and of its words
  // only "nut" is a need, so chocolate itself isn't avoided.
  const avoids = mustNotHave({ likes, dislikes: 'spiders' })
  // Chocolate may hold nuts, so it is hit unless the title says that it is free of them.
  expect(['Chocolate orange', 'Nut-free chocolate'].map((title) => dislikeFinder(avoids)(title))).toEqual([
    true,
    false,
  ])
  // "noisy" is a need as well, but one that anybody can see or hear, so it doesn't count as an
  // allergy.
  expect([namesAllergy(avoids), namesAllergy('spiders, no noisy toys')]).toEqual([true, false])
  expect(splitPreferenceList(likes)).toEqual(['Running', 'chocolate'])
})

// The last word decides, which makes a pony of "Ellie's pony" and no dog of "Dog sitter". Guinea
// pigs are shortened to "guinea" beforehand, as their last word would otherwise be "pigs".
test.each([
  ['Dog', 'dog'],
  ["Ellie's pony", 'horse'],
  ['Our guinea pigs', 'guineaPig'],
  ['Dog sitter', null],
  ['Sister', null],
])('a "%s" is a %s', (relationship, animal) => expect(animalIn(relationship)).toBe(animal))

test('searches start from what is saved about a person', () => {
  const titles = (person: Parameters<typeof profileSearchConcepts>[0]) =>
    profileSearchConcepts(person).map(({ title }) => title)
  expect(titles({ likes: 'Lego, lego, LEGO' })).toEqual(['Lego'])
  // Hints come before likes and likes before brands. The spiders are liked and disliked at once,
  // and the dislike wins.
  expect(
    titles({ giftHints: 'A scarf', likes: 'Tea; spiders', favouriteBrands: 'Acme', dislikes: 'no spiders' }),
  ).toEqual(['A scarf', 'Tea', 'Acme'])
  // A gift already given is left out, whatever its case or the spaces around it. With nothing else
  // saved, one general idea takes its place.
  expect(titles({ likes: 'Lego', previousGifts: [' LEGO '] })).toEqual(['Popular gift ideas'])
  // Nine likes go in and eight come out, so the list has an upper limit.
  expect(titles({ likes: 'a1,b2,c3,d4,e5,f6,g7,h8,i9' })).toHaveLength(8)
  expect(profileSearchConcepts({ ageGroup: '13_17', budget: '50' })).toEqual([
    {
      title: 'Popular gifts for 13 17',
      reason: 'A broad starting point using the saved age group only.',
      searchQuery: 'popular gifts 13 17',
      budgetMin: 8,
      budgetMax: 50,
      source: 'profile',
    },
  ])
})

// Numbers may come as text. What is no number, zero or below gives null at both ends, so no search
// is held to a budget that makes no sense.
test.each([
  [10, 2, 10],
  ['7', 1, 7],
  ['abc', null, null],
  [0, null, null],
  [-5, null, null],
  [null, null, null],
])('a budget of %s', (budget, min, max) => expect(conceptBudgetRange(budget)).toEqual({ min, max }))
