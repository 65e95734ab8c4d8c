/*
 * Runs product titles and shelves through the real recognition and checks what comes out: the kind
 * of thing, its department, its subjects and the ages it suits. The recognised thing is always
 * worked out first and then handed to the age rules, which read the title and shelf again for ages
 * of their own. Nothing is mocked, so changing a name or an age in the list of kinds can move rows
 * that seem unrelated. The last tests guard the list itself: usual presents must exist in it, and
 * spelling variants must lead to the same entry.
 */
import { expect, test } from 'vitest'
import { suitedAges } from '../products/suited-ages'
import { namedIn } from './named-in'
import { wordsOf } from './names'
import { thingOf } from './thing-of'
import { USUAL_PRESENTS } from './usual-presents'

// Rows are title, shelf, id of the kind, and the best ages from and to, with 99 standing for no
// upper end. The id is the first name of a line in its reduced form, joined by hyphens, so whisky
// glasses are a "wine-glass" and "lingerie" becomes "lingery". An age in the title beats the one
// of the kind: slippers are 14+ by their line, yet "Age 4-6" gives 4 to 6. The shelf matters too:
// a skipping rope under "Sports > Fitness" is for adults, although its line says 3-12.
test.each([
  ['Mens Sheepskin Mules, Tan', 'Clothing > Men > Slippers', 'slipper', 14, 99],
  ['Kids Dinosaur Slippers Age 4-6', 'Gifts', 'slipper', 4, 6],
  ['Soy candle, gin and juniper', 'Home > Candles & Fragrance', 'candle', 18, 99],
  ['Crystal whisky glasses in a gift box', '', 'wine-glass', 18, 99],
  ['Whisky truffles', 'Food & Drink > Chocolates', 'chocolate', 18, 99],
  ['Belgian beer tasting crate', 'Wine & Spirits', 'beer', 18, 99],
  ['Tea set, tin', 'Toys > Pretend Play', 'pretend-play', 3, 8],
  ['Harbour jigsaw, 1000 pieces', 'Toys > Games & Puzzles', 'jigsaw', 5, 99],
  ['Last Train to Pennywhistle (Paperback)', 'Books > Crime & Thriller', 'crime-novel', 18, 99],
  ['The Girl Who Never Left, cursed from birth', 'Books > Crime', 'crime-novel', 18, 99],
  ['The Drowned School', 'Books > Young Adult > Thriller', 'teen-book', 12, 17],
  ['A Boy at Sea: my life', 'Books > Biography', 'biography', 14, 99],
  ['Baby on the Run', 'Films > DVD', 'dvd', 18, 99],
  ['Ten Sleepy Sheep', 'books/childrens/0-5', 'children-book', 0, 5],
  ['Lace teddy', 'Lingerie', 'lingery', 18, 99],
  ['Skipping rope', 'Sports > Fitness', 'outdoor-toy', 18, 99],
  ['Mens home shirt', 'Shop > Kits', 'football-shirt', 13, 99],
  ['Rattle 6 months+', 'Baby > Toys', 'baby-toy', 0, 1],
  ['Push along walker with blocks', 'Kids & Baby > Toys', 'baby-toy', 0, 2],
  ['Astronaut suit, child 7-8', 'Fancy Dress', 'costume', 7, 8],
  ['Brick Heroes, the game PS5', 'PS5 Games', 'video-game', 18, 99],
  ['Wireless controller for PS5', 'Video Games > Accessories', 'gaming-headset', 8, 99],
  ['Backpack for a first day at school, ages 5 and up', '', 'rucksack', 5, 99],
])('"%s" in "%s" is a %s, for those from %i to %i', (title, category, kind, from, to) => {
  // Worked out once and used for both checks, so the ages are judged for the very thing whose kind
  // is asserted.
  const thing = thingOf({ title, category })
  // The kind may be absent, as a product can be recognised by less than that. The optional access
  // turns this into a readable mismatch instead of an exception.
  expect(thing.kind?.id).toBe(kind)
  // The best ages are narrower than those in the next table: a push-along toy is best from 0 to 2,
  // as its line says, while the ages it may be for have no upper end.
  expect(suitedAges({ title, category }, thing).best).toEqual([from, to])
})

// The widest ages allowed. The upper end of a kind is dropped: building sets are 4-12 by their
// line but come out as 4 to 99. Numbers count only when they are ages, so "2+ players", "12
// piece", a size of "4-7" and a subscription of "3-12 months" are passed over, while "6-12 months"
// on a sleepsuit gives 0 to 0. Ratings count, with "PG" giving 5. Adult wording beats a children's
// shelf, as in "18+ Party Game" under "Age 12+", but "Blue tit mug" and "Comic Strip Card Game"
// must not be caught by it.
test.each([
  ['Strategy board game 14+', 'Games', [14, 99]],
  ['Board game for 2+ players', 'Games', [5, 99]],
  ['Unicorn puzzle, Ages 3-5', 'Toys > Puzzles', [3, 5]],
  ['Board game, from 8 years', 'Games', [8, 99]],
  ['Stacking rings 12 months+', 'Baby > Toys', [1, 99]],
  ['Sleepsuit 6-12 months', 'Clothing > Baby', [0, 0]],
  ['Castle building set', 'Toys', [4, 99]],
  ['Chunky puzzle for toddlers', 'Toys', [0, 4]],
  ['Baby dragon building set', 'Toys', [4, 99]],
  ['Mens gloves', 'Clothing', [13, 99]],
  ['Soprano ukulele', 'DEPT 0233', [6, 99]],
  ['Doll with a surprise', 'DEPT 0233', [18, 99]],
  ['Lash lamp', 'Beauty > Eyes', [18, 99]],
  ['Pull along duck', 'Toys > Pre-School', [0, 99]],
  ['My first sewing kit', 'Haberdashery', [5, 99]],
  ['Sea stories', 'Books - Children - 9-12', [9, 14]],
  ['Socks - 4-7', 'Clothing', [8, 99]],
  ['Kids gloves', 'Clothing', [3, 99]],
  ['Robbers and Roads (PS5)', 'Video Games > PlayStation 5', [18, 99]],
  ['Robbers and Roads PS5 PEGI 16', 'Video Games > PlayStation 5', [16, 99]],
  ['The Long Way Home DVD (15)', 'Films', [15, 99]],
  ['The Long Way Home [PG] Blu-ray', 'Films', [5, 99]],
  ['Top rated 12 piece cutlery', 'Kitchen', [18, 99]],
  ['Throwing stars, pack of 4', 'Sports & Outdoors > Leisure', [18, 99]],
  ['Coffee subscription, 3-12 months', 'Food & Drink > Coffee', [16, 99]],
  ['Party doll, inflatable', 'Party > Accessories', [18, 99]],
  ['Sl*pper joke mug', 'Home > Mugs', [18, 99]],
  ["New mum's hamper", 'Baby & Toddler > Gifts', [18, 99]],
  ['Blue tit mug', 'Home > Mugs', [8, 99]],
  ['Organic bodysuit, newborn', 'Baby > Clothing', [0, 99]],
  ['Police costume for kids with handcuffs', 'Toys > Dressing Up', [3, 99]],
  ['Handcuffs, pink', 'Toys', [18, 99]],
  ['Naughty dice, not for kids', 'Toys > Games', [18, 99]],
  ['Laser cut wooden puzzle', 'Toys > Puzzles', [5, 99]],
  ['Magnet cube of 216 spheres', 'Toys > Fidget', [18, 99]],
  ['Adult colouring book', 'Books > Colouring', [18, 99]],
  ['Truth or Dare: Strip Edition', 'Teen/Games', [18, 99]],
  ['Never Have I Ever Uncensored', 'Gifts > Gifts for Teens', [18, 99]],
  ['Drink or Dare', 'Toys > Games > Age 12+', [18, 99]],
  ['18+ Party Game', 'Toys > Games > Age 12+', [18, 99]],
  ['Party Game for Adults', 'Toys > Games > Age 12+', [18, 99]],
  ['Comic Strip Card Game', 'Teen/Games', [11, 99]],
  ['LED Strip Lights for Gaming', 'Teen/Games', [11, 99]],
  ['Sports Drinking Bottle', 'Teen/Games', [11, 99]],
  ['Stripes Snap', 'Toys > Games > Age 12+', [12, 99]],
])('"%s" in "%s" may be for those from %j', (title, category, ages) =>
  expect(suitedAges({ title, category }, thingOf({ title, category })).may).toEqual(ages),
)

// The title and shelf stay the same in all rows, so the differing results can only come from the
// separate ages column. It understands the same sorts of wording as a title: a word for children
// gives 3, a number with a plus or a rating gives that number, and "adults only" gives 18.
test.each([
  ['kids', [3, 99]],
  ['age 8+', [8, 99]],
  ['rated 12', [12, 99]],
  ['adults only', [18, 99]],
])('a column that says "%s" counts too', (ages, may) =>
  expect(
    suitedAges({ title: 'Wonder', category: 'Gifts', ages }, thingOf({ title: 'Wonder', category: '' })).may,
  ).toEqual(may),
)

// Title and shelf can point to different departments, and neither wins every time. A puppy and a
// collar don't turn a farm playset into a pet product, a peanut feeder goes to the garden although
// it is sold under pets, and a tug rope is for pets although it lies among toys. The ids are the
// first names of the departments, not their labels.
test.each([
  ['Farm playset with puppy and collar', 'Toys > Figures', 'toy'],
  ['Peanut feeder', 'Pets & Wildlife > Wild Birds', 'garden'],
  ['Tug rope with bell', 'Toys', 'pet'],
])('"%s" in "%s" is among "%s"', (title, category, department) =>
  expect(thingOf({ title, category }).department?.id).toBe(department),
)

// Covers three ways by which an interest is found, and keeps apart what a thing is for and what
// its title merely mentions.
test('a product is for those who are into it, whether its kind, its shelf or its title says so', () => {
  // There is no shelf here, so the subject comes from the line of the kind, where feeders carry
  // "birds", "gardening" and "animals".
  expect(thingOf({ title: 'Window bird feeder', category: '' }).subjects).toContain('birds')
  // The title names no animal, so only the shelf can tell that this is for rabbits.
  expect(thingOf({ title: 'Snuggle tunnel', category: 'Pets > Rabbits' }).subjects).toContain('rabbits')
  // A golfer on a mug makes it no golf equipment, so the word is reported under mentions. The
  // exact comparison also checks that the mug's own subjects don't leak into that list.
  expect(thingOf({ title: 'Mug with a golfer', category: '' }).mentions).toEqual(['golf'])
})

// The list of usual presents refers to kinds by id, as plain text. Renaming the first name of a
// line, or moving another name to its front, changes the id and would leave such a reference
// pointing at nothing.
test('each present that people usually give is known', () => {
  // An id is split at its hyphens back into words and looked up as if it stood in a title. It is
  // known when at least one of the meanings found has exactly that id; being found under another
  // kind isn't enough, since one name may have several meanings.
  const known = new Set(
    Object.values(USUAL_PRESENTS)
      .flat()
      .filter((id) =>
        namedIn(id.split('-')).some(({ meanings }) => meanings.some(({ kind }) => kind?.id === id)),
      ),
  )
  // Comparing the unknown ids with an empty list, rather than checking a yes or no, makes a
  // failure print the very ids that are missing.
  expect(
    Object.values(USUAL_PRESENTS)
      .flat()
      .filter((id) => !known.has(id)),
  ).toEqual([])
})

// Names are listed once, mostly in the singular, so titles written in the plural or with other
// spelling have to be reduced to the same words before they are looked up.
test('one and many, and words that some write as two, are the same', () => {
  // Covers the curly and the straight apostrophe, capitals, the accent in "Décor", and the
  // ampersand, which must leave no word behind.
  expect(wordsOf('Kids’ Hoodies & Décor')).toEqual(wordsOf("kids' hoodie decor"))
  // Three plurals that need different endings removed: "horses" loses one letter, "watches" loses
  // two, and "cookies" must meet "cookie" even though many words in "-ies" end in "y".
  expect(wordsOf('horses, watches, cookies')).toEqual(wordsOf('horse watch cookie'))
  // Collects the ids of all meanings of all names found, in order, so the comparison covers
  // ambiguous names too. A meaning without a kind gives undefined.
  const kinds = (text: string) =>
    namedIn(wordsOf(text)).flatMap(({ meanings }) => meanings.map(({ kind }) => kind?.id))
  // The list holds "backpack" as one word only, so the spelling in two has to be brought together
  // with it, and the plural reduced, before both give the same kinds.
  expect(kinds('back pack')).toEqual(kinds('backpacks'))
})
