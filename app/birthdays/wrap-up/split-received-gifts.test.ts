/*
 * Fixes how free text about presents is split into gifts, givers, reactions and notes, and when
 * the reader is asked to check something. Most cases stand in one table and go through found,
 * which squeezes each gift into a line. The tests after it call splitReceivedGifts directly, where
 * the exact warnings or a giver's full name matter. The last two limit the cost, one by counting
 * set lookups as a text grows, the other by measuring the work on texts and households chosen to
 * be slow.
 */
import { expect, test, vi } from 'vitest'
import { ownWork, plainReading } from '~/tests/own-work'
import { splitReceivedGifts } from './split-received-gifts'

/**
 * Beth is among the known names as well, just as the household query in giftsInWordsAbout returns
 * the person along with the others. "Beth got a jumper from Nan" must still name Nan as the giver.
 */
const people = { person: 'Beth', known: ['Tom', 'Ellie', 'Sam', 'Beth'] }

/** Each gift as "gift < giver", then what else was understood. What a warning names ends with "?". */
function found(text: string) {
  const { gifts, warnings } = splitReceivedGifts(text, people)
  // The exactProduct, brand and productFamily of a gift are left out here, so the table doesn't
  // notice a change in them.
  return gifts.map(({ giftName, giverName, reaction, variantDetail, notes }) => {
    // The closing quote is part of the match, so a warning about "Hat stand" doesn't mark "Hat".
    // Warnings that begin otherwise don't count either: "Hat and gloves" gets no "?" in the table,
    // although a later test expects a warning that it may be more than one gift.
    const isDoubted = warnings.some((warning) => warning.startsWith(`Check “${giftName}”`))
    // What is unknown is an empty string or false and falls out in the filter. Only spaces part
    // the rest, so "Jumper < Sister Wrong size" means the giver "Sister" and the note "Wrong
    // size".
    const parts = [giftName, giverName && `< ${giverName}`, reaction, variantDetail, notes, isDoubted && '?']
    return parts.filter(Boolean).join(' ')
  })
}

// Each row holds a text and its gifts in the order expected, and the whole list has to match. The
// title prints the text as JSON, which keeps line breaks and tabs visible. Many rows differ in how
// far a giver reaches: in "Nan gave her a jumper, slippers and a book" Nan counts for what
// follows, in "Gloves, hat, scarf all from Nan" for what came before. A reaction can reach back
// too: "Loved both" marks the kite and the hat. Rows with "?" matter as much, as they fix where a
// doubtful reading must be pointed out.
test.each([
  ['Nan gave her a jumper, Lego from her cousins', ['Jumper < Nan', 'Lego < Cousins']],
  [
    'Tom got her a green Jellycat frog, Grandma gave her £50 and Dad gave her wireless earphones.',
    ['Green Jellycat frog < Tom', '£50 < Grandma', 'Wireless earphones < Dad'],
  ],
  ['Jumper from Nan\nLego from Uncle Pete', ['Jumper < Nan', 'Lego < Uncle Pete']],
  ['A bike from Mum and Dad, a helmet from Sam', ['Bike < Mum and Dad', 'Helmet < Sam']],
  ['Mum and Dad got him a bike', ['Bike < Mum and Dad']],
  ['mum and dad got him a bike and nan gave him £20', ['Bike < Mum and Dad', '£20 < Nan']],
  ['Nan gave her a jumper and a book', ['Jumper < Nan', 'Book < Nan']],
  ['Nan gave her a jumper, slippers and a book', ['Jumper < Nan', 'Slippers < Nan', 'Book < Nan']],
  ['a book from Sam and a scarf from Ellie', ['Book < Sam', 'Scarf < Ellie']],
  ['lego from sam and ellie', ['Lego < Sam and Ellie']],
  ['Nan: jumper, slippers\nPete: Lego', ['Jumper < Nan', 'Slippers < Nan', 'Lego < Pete']],
  ['From Nan: a jumper. From Pete: Lego', ['Jumper < Nan', 'Lego < Pete']],
  ['Presents: jumper from Nan, Lego from Sam', ['Jumper < Nan', 'Lego < Sam']],
  ['Nan - jumper\nLego - Uncle Pete', ['Jumper < Nan', 'Lego < Uncle Pete']],
  ['- Jumper (Nan)\n- Lego (Sam)', ['Jumper < Nan', 'Lego < Sam']],
  ['1. Jumper from Nan\n2. Lego from Sam', ['Jumper < Nan', 'Lego < Sam']],
  ['Beth got a jumper from Nan and a book from Auntie Jo', ['Jumper < Nan', 'Book < Auntie Jo']],
  ['She was given a bike by Grandad', ['Bike < Grandad']],
  [
    'Uncle Pete sent £20 in a card; Granny knitted her a scarf',
    ['£20 in a card < Uncle Pete', 'Scarf < Granny'],
  ],
  ['We got her a bike and I made a cake', ['Bike < Us', 'Cake < Me']],
  ['Sam, Ellie and Jo clubbed together for a scooter', ['Scooter < Sam, Ellie and Jo']],
  [
    'Lego from Sam, which she loved. Nan gave her socks. She hated them.',
    ['Lego < Sam loved', 'Socks < Nan disliked'],
  ],
  ['She loved the Lego from Sam but not keen on the socks', ['Lego < Sam loved', 'Socks disliked ?']],
  ['Jumper (navy) from Nan, Lego (the castle) from Sam', ['Jumper < Nan navy', 'Lego < Sam The castle']],
  ['A book, socks and a scarf from Nan', ['Book < Nan', 'Socks < Nan', 'Scarf < Nan']],
  ['£1,000 towards a car from Grandad', ['£1,000 towards a car < Grandad']],
  ['Marks & Spencer voucher from Mrs. Patel', ['Marks & Spencer voucher < Mrs. Patel']],
  ['Sweets from her friends from school', ['Sweets < Friends from school']],
  ['Roald Dahl book, football, Lego', ['Roald Dahl book', 'Football', 'Lego']],
  ["Nan's jumper, Levi's jeans", ["Nan's jumper ?", "Levi's jeans"]],
  ['Nothing from Uncle Dave, a card from Jo', ['Card < Jo']],
  ['Jumper from Nan (too small). Sam gave me a mug', ['Jumper < Nan Too small', 'Mug < Sam']],
  ['Lego off her nan', ['Lego < Nan']],
  ['From Nan, a jumper and from Sam, Lego', ['Jumper < Nan', 'Lego < Sam']],
  ['From Nan:\n- jumper\n- socks\n\nSam\nLego', ['Jumper < Nan', 'Socks < Nan', 'Lego < Sam']],
  ['Nan jumper\nMum and Dad bike', ['Nan jumper ?', 'Mum and Dad bike ?']],
  ['A watch. From his wife. Ellie – a bracelet', ['Watch < Wife', 'Bracelet < Ellie']],
  [
    'Bee got Lego from Sam and she got a kite from Mr and Mrs Patel',
    ['Lego < Sam', 'Kite < Mr and Mrs Patel'],
  ],
  ['A jumper from her sister - wrong size', ['Jumper < Sister Wrong size']],
  ['iPad (from everyone)', ['iPad < Everyone']],
  [
    'Dinosaur T-shirt, size 6, from Nan - he already has it',
    ['Dinosaur T-shirt < Nan size 6 He already has it'],
  ],
  ['Beth loves her new bike from Mum 🎉', ['New bike < Mum loved']],
  ['From Nan a scooter. She loved the Lego.', ['Scooter < Nan', 'Lego loved ?']],
  [
    'Sam gave her Lego, from Nan a scooter and from Tom and Ellie £20. She loved the Lego',
    ['Lego < Sam loved', 'Scooter < Nan', '£20 < Tom and Ellie'],
  ],
  ['Presents\nFrom Nan a mug\nGranny a hat', ['Mug < Nan', 'Hat < Granny']],
  ['A kite from Sam, a hat from Nan. Loved both', ['Kite < Sam loved', 'Hat < Nan loved']],
  ["Sam's gift: gloves. Ellie's present was a diary", ['Gloves < Sam', 'Diary < Ellie']],
  ['Grandad, a penknife; skates (Tom)', ['Penknife < Grandad', 'Skates < Tom']],
  ['1) bat, Grandpa 2) gloves, Sam', ['Bat < Grandpa', 'Gloves < Sam']],
  [
    'A drum kit from us which was too loud and a kite from Nan was a big hit',
    ['Drum kit < Us Which was too loud', 'Kite < Nan Was a big hit'],
  ],
  ['Money from Grandma £20, £10 Grandad', ['Money < Grandma £20', '£10 Grandad ?']],
  ['Football boots: Dad\nBall: Nan', ['Football boots < Dad', 'Ball < Nan']],
  ['Ellie (slime kit), Uncle Rob (a kite)', ['Slime kit < Ellie', 'Kite < Uncle Rob']],
  ['Toy garage\nfrom Nan\n\nBottle\nfrom Sam', ['Toy garage < Nan', 'Bottle < Sam']],
  ['Nan: cardigan, Ellie: pens', ['Cardigan < Nan', 'Pens < Ellie']],
  [
    'Jigsaw from Nan, but she already has it. Swap it for another?',
    ['Jigsaw < Nan She already has it. Swap it for another'],
  ],
  ["Nan's knitted hat, Sam drew her a picture", ["Nan's knitted hat ?", 'Picture < Sam']],
  ['Nan - pjs and a book\nPen (from Maya)', ['Pjs < Nan', 'Book < Nan', 'Pen < Maya']],
  ['Tom, Ellie and Sam clubbed together and got her a guitar', ['Guitar < Tom, Ellie and Sam']],
  ['Gloves, hat, scarf all from Nan', ['Gloves < Nan', 'Hat < Nan', 'Scarf < Nan']],
  ['Charlie and the Chocolate Factory from Tom', ['Charlie and the Chocolate Factory < Tom']],
  [
    'Her favourite was the boots, those were from Tom',
    ['Her favourite was the boots < Tom ?', 'those were < Tom ?'],
  ],
  ['mug tom, scarf mum and dad', ['mug tom ?', 'scarf mum and dad ?']],
  ['A top from Zara (Ellie). The kite is from Tom', ['Top < Zara', 'Ellie ?', 'Kite < Tom']],
  ['Presents from Nan: hat, socks', ['Hat < Nan', 'Socks < Nan']],
  ['Sam → slime\nMum, Dad: bike', ['Slime < Sam', 'Mum ?', 'Bike < Dad']],
  ['Kite from Tom & Ellie (he got two)', ['Kite < Tom & Ellie He got two']],
  ["Hat from Nan and she's thrilled with it. Doesn't fit", ["Hat < Nan loved Doesn't fit"]],
  [
    'Sam painted her a pot, Nan turned up with a kite and Tom and Ellie went halves on a scooter',
    ['Pot < Sam', 'Nan turned up with a kite ?', 'Tom and Ellie went halves on a scooter ?'],
  ],
  ['From Nan slippers, from Sam: a mug', ['Slippers < Nan', 'Mug < Sam']],
  [
    'Tom gave her a plant, Ellie the pot and Nan the watering can',
    ['Plant < Tom', 'Pot < Ellie', 'Watering can < Nan'],
  ],
  [
    'She loved the earrings Ellie gave her but not the hat Nan knitted',
    ['the earrings Ellie gave her loved ?', 'not the hat Nan knitted ?'],
  ],
  ['It was Nan who gave her the watch', ['It was Nan who gave her the watch ?']],
  [
    'Thanks to Nan for the skates. A drum! Thanks Grandad!',
    ['Thanks to Nan for the skates ?', 'Drum', 'Thanks Grandad ?'],
  ],
  [
    "Our present was the bunk bed, Nan's was the bedding",
    ['Our present was the bunk bed ?', "Nan's was the bedding ?"],
  ],
  ['Hat and gloves (both from Nan)', ['Hat and gloves < Nan']],
  ['Not much from Tom, just a mug. Nothing but cheek from Sam', ['Not much < Tom ?', 'Mug ?']],
  [
    'Everything from Nan was handmade: a blanket and a purse',
    ['was handmade < Nan ?', 'Blanket < Nan', 'Purse < Nan'],
  ],
  ['Boots from Nan, who also knitted a scarf', ['Boots < Nan', 'who also knitted a scarf ?']],
  ['Loved: scooter (Mum). Hated: socks (Nan, too small)', ['Scooter < Mum', 'Socks < Nan Too small']],
  [
    "Nan's scarf was a hit. Rucksack - Mum. She hates the colour",
    ["Nan's scarf was a hit ?", 'Rucksack < Mum', 'Colour disliked ?'],
  ],
  [
    "Can't remember who gave her the kite. I think the yoyo was Sam",
    ["Can't remember ?", 'who gave her the kite ?', 'I think the yoyo was Sam ?'],
  ],
  [
    'She asked for a drone and got a kite from us, as usual',
    ['She asked for a drone ?', 'Kite < Us As usual'],
  ],
  ["Beth's gran sent a jumper from Scotland", ["Jumper from Scotland < Beth's gran"]],
  ['Strap from Ellie to go with the guitar from Dad', ['Strap < Ellie To go with the guitar', 'Dad ?']],
  ['Sam gave her a cake, gone by teatime', ['Cake < Sam', 'gone by teatime < Sam ?']],
  ['Kite from mum and dad she loves it', ['Kite < Mum and Dad loved']],
  ['The swing from Mum and Dad is up already', ['Swing < Mum and Dad Is up already']],
  [
    "A kite from Mum, Ellie's going too. Dad - forgot",
    ['Kite < Mum', "Ellie's going Too ?", 'forgot < Dad ?'],
  ],
  ['Knitted dinosaur from Nan', ['Knitted dinosaur < Nan']],
  ['Nan gave her £20 and told her to save it', ['£20 < Nan', 'told her to save it < Nan ?']],
  ["Beth's presents: scooter from Mum, hat from Nan", ['Scooter < Mum', 'Hat < Nan']],
  ['Drum kit from us which was too loud', ['Drum kit < Us Which was too loud']],
  ['Auntie Emily gave her a scarf', ['Scarf < Auntie Emily']],
  ['Tom and Holly got him a puzzle', ['Puzzle < Tom and Holly']],
  ['Aunt Sally bought him a book, Uncle Billy sent £20', ['Book < Aunt Sally', '£20 < Uncle Billy']],
  ['Lego from Nan and Grandad which he loved', ['Lego < Nan and Grandad loved']],
  ['Lego from Sam and Ellie gave her a kite', ['Lego < Sam', 'Kite < Ellie']],
  ['Jumper from Nan and Lego from Sam', ['Jumper < Nan', 'Lego < Sam']],
  ['Megan: slime\nJess - a kite\nToy car (Olivia)', ['Slime < Megan', 'Kite < Jess', 'Toy car < Olivia']],
  ['harry: lego', ['Lego < Harry']],
  ['Hand knitted hat from Nan', ['Hand knitted hat < Nan']],
  [
    "Sam's best friend Kate gave her a bag and her brother chocolate",
    ["Bag < Sam's best friend Kate", 'her brother chocolate ?'],
  ],
  ['Jane (slime kit)', ['Jane Slime kit ?']],
  ['Sam (dinosaur), Mohammed (football)', ['Dinosaur < Sam', 'Football < Mohammed']],
  ['Football (Sam), Match Attax (Reuben)', ['Football < Sam', 'Match Attax < Reuben']],
  [
    'Nan - slippers\nJohn and Pat - bottle of Baileys',
    ['Slippers < Nan', 'Bottle of Baileys < John and Pat'],
  ],
  ['Switch from us and Mario Kart from her brother', ['Switch < Us', 'Mario Kart < Brother']],
  ['Hot Wheels track from Grandad Sam', ['Hot Wheels track < Grandad Sam']],
  [
    'lego from grandad smith, a hat from hubby and the kids',
    ['Lego < Grandad smith', 'Hat < Hubby and the kids'],
  ],
  ['Joseph and his mum brought Lego', ['Lego < Joseph and his mum']],
  [
    'Ella and Grace gave her a bracelet, Sophia a notebook',
    ['Bracelet < Ella and Grace', 'Notebook < Sophia'],
  ],
  ['Tom got her a kite from the toy shop', ['Kite from the toy shop < Tom']],
  ['Tom gave her Hungry Hippos and Sam gave her Operation', ['Hungry Hippos < Tom', 'Operation < Sam']],
  ['Lego Tom\nhoodie Auntie Kim\n£10 Grandad', ['Lego < Tom', 'Hoodie < Auntie Kim', '£10 < Grandad']],
  [
    'Sam\tnightlight\nEllie = water bottle\nTom Lego\nglobe / Sam',
    ['Nightlight < Sam', 'Water bottle < Ellie', 'Lego < Tom', 'Globe < Sam'],
  ],
  [
    'Guess Who from Sam, My Little Pony from Ellie\nThe Tiger Who Came to Tea (Tom)',
    ['Guess Who < Sam', 'My Little Pony < Ellie', 'The Tiger Who Came to Tea < Tom'],
  ],
  ['Hiya! She had a smashing day. Too tired to write much. Right, the list: a kite from Tom', ['Kite < Tom']],
  ['Bed\nDay bed\nTime for Bed\nThank You cards', ['Bed', 'Day bed', 'Time for Bed', 'Thank You cards ?']],
  [
    'The scarf which Auntie Kim sent, a hat that Nan knitted for her 🎉 The lads at work chipped in for a kite',
    ['Scarf < Auntie Kim', 'Hat < Nan', 'Kite < Lads at work'],
  ],
  ['Presents from the party: a book (Megan), slime (next door)', ['Book < Megan', 'Slime < Next door']],
])('%j', (text, gifts) => expect(found(text)).toEqual(gifts))

test('what is unclear stays as typed, with a warning', () => {
  // Fields that aren't listed are ignored, but an array must have the same length, so a third gift
  // or warning would fail. The outing is kept as a gift instead of being dropped, so that nothing
  // typed is lost unseen.
  expect(splitReceivedGifts('We all went to the zoo. Hat and gloves from Nan', people)).toMatchObject({
    gifts: [
      { giftName: 'We all went to the zoo', giverName: '' },
      { giftName: 'Hat and gloves', giverName: 'Nan' },
    ],
    warnings: [
      "Check “We all went to the zoo”: it's kept as you typed it.",
      '“Hat and gloves” may be more than one gift.',
    ],
  })
  // Nan begins the last phrase, but "paid half" names no gift from her. The whole phrase therefore
  // stays as a name, and only the kite goes without a warning.
  expect(splitReceivedGifts('Kite from Sam. Batteries not included, Nan paid half', people)).toMatchObject({
    gifts: [{ giftName: 'Kite' }, { giftName: 'Batteries not included' }, { giftName: 'Nan paid half' }],
    warnings: [
      "Check “Batteries not included”: it's kept as you typed it.",
      "Check “Nan paid half”: it's kept as you typed it.",
    ],
  })
  // Called without people, so the second argument has to stay optional. The hat and the kite have
  // givers, which leaves one thing to ask about.
  const opening = 'Lovely day. Hat from Nan, kite from Sam'
  expect(splitReceivedGifts(opening).warnings).toEqual(['Check “Lovely day”: who gave it?'])
  expect(splitReceivedGifts('Got spoilt! Hat from Nan, kite from Sam', people).warnings).toHaveLength(1)
  // The Lego is known only from her reaction. Nan, who gave the scooter in the sentence before,
  // must not be carried over to it.
  expect(splitReceivedGifts('From Nan a scooter. She loved the Lego', people).warnings).toEqual([
    'Check “Lego”: who gave it?',
  ])
  // Holly is neither the person nor a known name, so the giver is clear but not who the kite was
  // for. The warning quotes the words as typed, with the article that giftName has lost.
  expect(splitReceivedGifts('Holly got a kite from Sally', people)).toMatchObject({
    gifts: [{ giftName: 'Kite', giverName: 'Sally' }],
    warnings: ['Check who got “a kite”.'],
  })
  // "Got" can mean bought or received, and no "from" settles it here. The question is therefore
  // about Holly and not about the kite.
  expect(splitReceivedGifts('Holly got a kite', people).warnings).toEqual([
    'Check which gifts are from Holly.',
  ])
  // A dash can stand between gift and giver, as in "Lego - Uncle Pete". Neither side is known as
  // somebody here, so the first becomes the gift and the second its note.
  expect(splitReceivedGifts('Monopoly - Ludo')).toMatchObject({
    gifts: [{ giftName: 'Monopoly', giverName: '', notes: 'Ludo' }],
    warnings: ['Check “Monopoly”: who gave it?'],
  })
  // Marks without a word give an empty list, not a gift without a name.
  expect(splitReceivedGifts(' … ?! ').gifts).toEqual([])
})

test('a known name is never cut', () => {
  // Several of these hold something that could end a name early: "and" in the second, full stops
  // in the fourth. "Will" can also be read as a verb.
  const known = ['Mary Anne', 'Holly and Ivy', 'Will', 'Dr. K. Fry', 'Nelly']
  for (const name of known) {
    // The name stands where a sentence begins, between "from" and a comma, before a colon and in
    // brackets, so each way of finding a giver has to keep it whole.
    const texts = [
      `${name} gave her Lego`,
      `Lego from ${name}, a hat from Tom`,
      `${name}: Lego`,
      `Lego (${name})`,
    ]
    for (const text of texts) {
      // The text is on both sides only so that a failure shows which one it was. Without any gift
      // the giver is undefined, which fails as well.
      expect([text, splitReceivedGifts(text, { person: 'Beth', known }).gifts[0]?.giverName]).toEqual([
        text,
        name,
      ])
    }
  }
})

test('the work grows with the length of a text, also where it was made to hurt', () => {
  // Each piece is repeated by itself. They are words, marks and blanks that can open a gift, a
  // giver or a bracket again and again without ever finishing it.
  const parts = [
    'and ',
    'from ',
    '(',
    'a, ',
    'a ',
    ' ',
    '- ',
    '.',
    '\n',
    'Tom, ',
    'Tom and ',
    'from Megan, ',
    'x? ',
  ]
  parts.push('Mary ', "Beth's ", 'Tom gave a ', 'loved a, ', 'loved everything, ', 'Nan: ', 'hat, ')
  for (const part of parts) {
    // The first pair leaves the repeated piece alone. The others put it between a beginning that
    // looks like a gift or giver and an end that comes very late, so a search that starts afresh
    // at every place would have to run through the filling each time.
    for (const [start, end] of [
      ['', ''],
      ['A kite  - ', 'from Nan'],
      ['all from  - ', " to thanks the 's from 's "],
    ]) {
      const steps = (times: number) => stepsOf(start + part.repeat(times) + end)
      // The longer text has eight times the pieces, so steady work gives a ratio of at most about
      // 8, while work that grows with the square heads for 64. With 1,000 lookups for the short
      // text, 8,000 would give 8,100 / 1,100, about 7.4, and 64,000 would give about 58.
      expect([part, steps(800) / steps(100) < 10]).toEqual([part, true])
    }
  }
})

/** How often a word is looked up. */
function stepsOf(text: string) {
  // The spy sits on the prototype, so it counts lookups in every Set while still passing them on
  // to the real method. Time isn't measured, which keeps the result the same on a slow machine.
  // Work done inside regular expressions doesn't show up in it.
  const lookUp = vi.spyOn(Set.prototype, 'has')
  splitReceivedGifts(text, people)
  // Read before the spy is removed, as restoring it may clear the calls it recorded.
  const steps = lookUp.mock.calls.length
  lookUp.mockRestore()
  // The 100 keeps the division above from meeting zero and softens small counts: 2 lookups against
  // 30 give 130 / 102, not a ratio of 15.
  return steps + 100
}

test('a text made to hurt is read in no time, whatever people are called', () => {
  // All of these stay within the 3000 characters of longestText, so they are as long as a text can
  // get after the cut. The last one agrees with the long names below for many words before it
  // differs.
  const texts = [
    `A kite  - ${' '.repeat(2950)}from Nan`,
    `all from  - ${' '.repeat(2900)}to thanks the 's from 's `,
    'and '.repeat(750),
    'from '.repeat(600),
    '('.repeat(3000),
    'a, '.repeat(1000),
    `${'a '.repeat(1499)}b`,
  ]
  // Each household strains the search for names differently: a few names, 5000 that share their
  // first two words, 300 long ones that fit the text of repeated "a" until their last word, and
  // 300 that are longer than any text and differ only at the end.
  const households = [
    people.known,
    Array.from({ length: 5000 }, (_, number) => `Mary Ann ${number}`),
    Array.from({ length: 300 }, (_, number) => `${'a '.repeat(1000 + number)}c`),
    Array.from({ length: 300 }, (_, number) => `Mary ${'Ann '.repeat(2000)}${number}`),
  ]
  // The four households and seven texts make 28 calls, measured as one sum. The names are handed
  // over anew in every call, so preparing them counts too.
  const work = ownWork(() => {
    for (const known of households) for (const text of texts) splitReceivedGifts(text, { known })
  })
  // The limit is a multiple of plainReading() and not a fixed figure, so it moves with that
  // measure.
  expect(work).toBeLessThan(100 * plainReading())
})
