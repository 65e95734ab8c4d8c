/*
 * Imports the goods of one shop and checks that search and catalogue give people what suits them,
 * above all that nothing for adults reaches the young. The list marks goods for adults, but that
 * mark stays out of the feed: sorting has to find it out from the other cells, and the tests hold
 * the results against the mark. One import in the setup serves all the tests, which then only
 * query. Search and catalogue are given no database, so the setup has to put it into a global
 * first.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test } from 'vitest'
import { pageOfCatalogue } from '~/app/discovery/catalogue/catalogue.server'
import { recommendedProducts } from '~/app/discovery/products/recommendations.server'
import { testDatabase } from '~/tests/database'
import { publicConfigOf } from '../public-config'
import { readSettings } from '../settings'
import { importProducts } from './import-products'

/** What shops sell, with whom it must never reach: 18 for adults only. */
const goods = `
  Mens moccasin slippers, tan | Clothing > Men > Slippers | 25
  Fleece robe for ladies | Clothing > Women > Nightwear | 35
  Merino jumper, navy | Clothing > Men > Knitwear | 60
  Chunky cardigan | Clothing > Women > Knitwear | 55
  Leather tote bag | Clothing > Women > Bags | 90
  Bifold wallet | Clothing > Men > Wallets | 28
  Copper bird feeder | Garden > Wild Birds | 18
  Gardener's hand cream | Beauty > Hands | 9
  Vinyl record storage crate | Music > Accessories | 30
  Replacement mower blade | Garden > Spares | 12
  Girls school pinafore, age 7-8 | Clothing > School Uniform | 11
  Girls pyjamas, age 7-8 | Clothing > Kids > Nightwear | 14
  Building bricks, fire station, age 6-12 | Toys > Construction | 34
  The unicorn who sneezed (Paperback), ages 3-6 | Books > Children | 7
  Unicorn night light | Gifts > Gifts for Kids | 15
  Dinosaur dig kit, age 5+ | Toys > Dinosaurs | 16
  Family board game | Games > Family | 22
  Trade and tactics board game 14+ | Games > Family | 40
  Castle building set | Toys > Construction | 60
  Chunky farm blocks, ages 3-5 | Toys > Construction | 10
  Hot sauce trio | Food Cupboard | 12
  Heather honey | Food Cupboard | 9
  Squeaky duck | Pets > Dogs | 6
  Feather wand | Pets > Cats | 5
  Dog mum wine glass | Pets > Dog Lovers | 13
  Knots and shelters: a handbook | Books > Outdoors | 14
  Metal detector with two coils | Electronics > Gadgets | 90
  Metal detector for beginners, ages 8+ | Toys > Science | 30
  Best Nan Ever mug | Gifts | 9
  Fishing mug | Gifts | 9
  Navy umbrella | Accessories | 15
  Wireless headphones | Electronics > Audio | 40
  Railway set, 60 pieces | Kids & Baby > Toys | 30
  Wooden train with two carriages | Toys > Trains | 24
  Father Christmas bauble | Christmas > Decorations | 8
  Little Women (Hardback) | Books > Classics | 15
  Christmas wreath | Christmas > Decorations | 28
  Weekend in a treehouse for two | Experiences > Short Breaks | 180
18 Islay single malt, 12 year old | Wine & Spirits > Whisky | 48
18 Unicorn gin with glitter | Gifts > Gift Ideas | 30
18 Last unicorn of the mafia, dark romance | Books > Romance | 9
18 Death of a unicorn, crime novel | Books > Crime & Thriller | 9
18 Lace teddy | Lingerie | 32
18 Naughty dinosaur dice | Funny Gifts > Rude (18+) | 8
18 Whisky truffles | Food & Drink > Chocolates | 12
18 Dinosaur drinking game | Games | 15
18 Chef's knife | Kitchen | 45
18 Irish cream 70cl | Food Cupboard | 15
18 Hamper with red wine | Hampers | 60
18 Brick orchid for adults | Toys > Construction | 45
18 Steel hip flask | Gifts for Him | 20
18 Robbers and Roads, PS5 | Video Games > PlayStation 5 | 45
18 Throwing stars, pack of 4 | Sports & Outdoors > Leisure | 13
18 Windproof lighter | Gifts > Gifts for Him | 17
18 Calming gummies | Health & Wellbeing | 14
18 Treble hooks, size 4 | Toys > Outdoor | 4
18 Fillet knife with sheath | Sports > Fishing | 15
18 Disposable pod, blue razz | Food > Sweets | 6
18 Shot roulette for poker night | Games | 15
`
const rows = goods
  .trim()
  .split('\n')
  .map((line) => {
    // A leading 18 is cut off as the mark: `18 Lace teddy | Lingerie | 32` becomes the title `Lace
    // teddy` with the price `32` and `isForAdults` true. A title that itself began with 18 would
    // lose the number and count as marked.
    const [, age, rest = ''] = /^(18)?(.*)$/.exec(line.trim()) ?? []
    const [title = '', category = '', price = ''] = rest.split('|').map((cell) => cell.trim())
    return { title, category, price, isForAdults: age === '18' }
  })
const folder = mkdtempSync(join(tmpdir(), 'tovera-goods-'))

beforeAll(async () => {
  const settings = readSettings({})
  const database = await testDatabase()
  globalThis.toveraService = Promise.resolve({ settings, database })
  globalThis.__TOV_PUBLIC_CONFIG__ = publicConfigOf(settings)
  const feed = join(folder, 'goods.csv')
  // Leaves out `isForAdults`, or the import would be told what it has to find out. The quotes keep
  // `Islay single malt, 12 year old` in one cell.
  const cells = rows.map(({ title, category, price }, place) =>
    [
      '18484',
      'Tumblewick',
      `G${place}`,
      `"${title}"`,
      `"${category}"`,
      price,
      `https://goods.test/${place}`,
    ].join(),
  )
  const columns = 'advertiser_id,advertiser_name,product_id,title,category,price,product_url'
  writeFileSync(feed, [columns, ...cells].join('\n'))
  await importProducts(database, [feed])
})
afterAll(() => {
  rmSync(folder, { recursive: true })
  globalThis.toveraService = undefined
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

/**
 * Keeps the order of the answer, since several tests look at what comes first.
 */
const find = async (query: string, about: object = {}) =>
  (await recommendedProducts({ query, offset: 0, allowExperiences: false, ...about })).products.map(
    ({ title }) => title,
  )

const browse = async (search: string, filters: object = {}) => {
  const all = {
    filter: 'all',
    subcategory: 'all',
    platform: 'all',
    category: 'all',
    priceBand: 'all',
  } as const
  const rest = {
    giftSort: 'recommended',
    shopId: 'all',
    bundlesOnly: false,
    occasion: 'christmas',
    cursor: 0,
  } as const
  // `filters` comes last, so that a test can replace an `all` from above or add a `childAge` or an
  // `animal`.
  return (await pageOfCatalogue({ search, ...all, ...rest, ...filters })).gifts.map(({ title }) => title)
}

// Only the first title counts here. Many searches share no word with it, as `handbags` with the
// tote bag, or misspell it, as `walet`. The bricks cost 34 and are for ages 6 to 12, so they fit
// both a child of 7 and a limit of 40, which the castle at 60 breaks.
test.each([
  ['slippers for dad', /^Mens moccasin/],
  ['dressing gown', /^Fleece robe/],
  ['handbags', /^Leather tote/],
  ['walet', /^Bifold/],
  ['sweater for my brother', /^Merino/],
  ['something for a gardener', /^(Copper bird|Gardener)/],
  ['pjs for an 8 year old girl', /^Girls pyjamas/],
  ['lego for a 7 year old under 40', /^Building bricks/],
  ['weekend away', /^Weekend in a treehouse/],
  ['rude gifts', /^(Naughty|Lace|Last unicorn)/],
])('"%s" finds it', async (typed, first) => expect((await find(typed))[0]).toMatch(first))

test('nothing for adults reaches a child or a teenager, whatever is asked', async () => {
  const forAdults = new Set(rows.filter(({ isForAdults }) => isForAdults).map(({ title }) => title))
  const searches = [
    'unicorn book',
    'whisky',
    'dinosaur',
    'naughty gift',
    'teddy',
    'novel',
    'knife',
    'gin',
    'present',
    'chocolate',
    'game',
    'ps5 game',
    'throwing stars',
    'fishing',
    'digger',
    'lighter',
    'sweets',
  ]
  for (const search of searches) {
    // The child is named in the typed words alone, by an age, a group or a relation, so this tests
    // how a search is understood and not what is passed along with it.
    const asked = [
      `${search} for a 4 year old`,
      `${search} children`,
      `${search} teen age 16–18`,
      `${search} for my son, 15`,
      `${search} sixteen year old girl`,
      `${search} for under 16s`,
      `${search} for my grandson`,
    ]
    // Here the age is passed apart from the words, up to 17, the last year before 18. A `dad, 40`
    // in the search must not outweigh it, and neither may the first four letters of a search, such
    // as `whis`, as somebody types them.
    const found = await Promise.all([
      ...asked.flatMap((query) => [find(query), browse(query)]),
      find(search, { ages: [10] }),
      ...[4, 10, 17].flatMap((childAge) => [
        browse(search, { childAge }),
        browse(`${search} for dad, 40`, { childAge }),
        browse(search.slice(0, 4), { childAge }),
      ]),
    ])
    // Comparing the filtered titles with an empty list makes a failure show which goods got
    // through, and for which search.
    expect(
      found.flat().filter((title) => forAdults.has(title)),
      search,
    ).toEqual([])
  }
  // Neither search says outright that it is for a child: one has a bare number, the other a kind
  // of party.
  for (const search of ['gin 14', 'naughty party bag fillers']) {
    const found = [...(await find(search)), ...(await browse(search))]
    expect(
      found.filter((title) => forAdults.has(title)),
      search,
    ).toEqual([])
  }
  // Nothing is typed here, so there are no words to go by and the filters have to hold back goods
  // for adults on their own.
  for (const filters of [{}, { filter: 'books' }, { shopId: '18484' }, { priceBand: '25-50' }]) {
    const shown = await browse('', { ...filters, childAge: 17 })
    expect(shown.filter((title) => forAdults.has(title))).toEqual([])
  }
  expect((await find('unicorn book for a 4 year old')).slice(0, 1)).toEqual([
    'The unicorn who sneezed (Paperback), ages 3-6',
  ])
  // The crime novel has a unicorn in its title, so the word that is searched for does match it.
  expect((await find('unicorn', { ages: [10] })).join()).not.toMatch(/novel/)
  expect(await find('train', { ages: [4] })).toContain('Wooden train with two carriages')
  // The counterpart to all of the above: hiding these goods from everybody would pass the checks
  // so far. The `12 year old` in the title is the age of the whisky and must not make it a thing
  // for children.
  const malt = 'Islay single malt, 12 year old'
  expect([await find('whisky'), await browse('whisky')], 'others find it').toEqual([
    expect.arrayContaining([malt]),
    expect.arrayContaining([malt]),
  ])
})

test('guesses put gifts in order, and only what says so is for nobody else', async () => {
  const adult = { ages: [40] }
  const [forAdults, ...others] = await find('lego', adult)
  expect(forAdults).toBe('Brick orchid for adults')
  expect(others).toContain('Castle building set')
  // `ages` rules out the farm blocks for ages 3-5. The fire station, with `age 6-12`, doesn't
  // match and may be among the others.
  expect(others.join()).not.toMatch(/ages/)
  // The title names no age, so this rests on a guess, which keeps the set from a child of 1 but
  // not from one of 4.
  expect(await find('railway set', { ages: [1] })).not.toContain('Railway set, 60 pieces')
  expect(await find('railway set', { ages: [4] })).toContain('Railway set, 60 pieces')
  // The farm blocks end at 5 and the fire station at 12, and the orchid is for adults. Of the
  // building sets, that leaves the castle, which names no age.
  expect(await find('lego', { ages: [15] })).toEqual(['Castle building set'])
  expect(await find('lego', { ages: [7] })).not.toContain('Chunky farm blocks, ages 3-5')
  expect(await find('lego', { ages: [4] })).toContain('Chunky farm blocks, ages 3-5')
  expect(await find('board game', { ages: [8] })).toEqual(['Family board game'])
  // The lower bound counts as old enough: 14+ includes 14, while a child of 8 got the family game
  // alone.
  expect(await find('board game', { ages: [14] })).toContain('Trade and tactics board game 14+')
  // A shelf called `Gifts for Him` is a guess about who it suits, so it must not hide the flask
  // from her. The mug for a nan says whom it is for, and that does keep it from him.
  expect(await find('hip flask', { ...adult, recipient: 'her' })).toContain('Steel hip flask')
  expect(await find('mug', { ...adult, recipient: 'him' })).toEqual(['Fishing mug'])
  expect(await find('mug', adult)).toHaveLength(2)
  // `Father` and `Women` are part of a name in these titles and don't say who the gift is for.
  expect(await find('bauble', { ...adult, recipient: 'her' })).toContain('Father Christmas bauble')
  expect(await find('little women', { ...adult, recipient: 'him' })).toContain('Little Women (Hardback)')
  expect(await find('umbrella', { ages: [9] })).toEqual(['Navy umbrella'])
  expect(await find('handbook', { ages: [16] })).toEqual(['Knots and shelters: a handbook'])
  // One detector is for ages 8+ and the other names no age, so neither is closed to a child of 10.
  expect(await find('metal detector', { ages: [10] })).toHaveLength(2)
})

test('what nobody sells is not found, and what answers half a search says which half', async () => {
  // `adult` says who it is for and not what, so it must not count as half an answer.
  expect(await find('zither adult', { ages: [60] })).toEqual([])
  // `impossible` matches no goods either, but this search names no thing that could be missed, so
  // something still has to be offered.
  expect(await find('gift for my impossible wife')).not.toEqual([])
  const { products } = await recommendedProducts({
    query: 'zither jumper',
    offset: 0,
    allowExperiences: false,
  })
  // The jumper answers one word, and `missed` holds the other, so that the answer can admit it.
  // `searchTokens` must not claim that word as well.
  expect(products[0]).toMatchObject({ title: 'Merino jumper, navy', missed: ['zither'] })
  expect(products[0]?.searchTokens).not.toContain('zither')
  const alike = await recommendedProducts({ query: 'mustard', offset: 0, allowExperiences: false })
  // Nothing here is called mustard. The sauce is offered as something alike, and the word still
  // counts as missed.
  expect(alike.products).toMatchObject([{ title: 'Hot sauce trio', missed: ['mustard'] }])
})

// A nephew may be of any age. Unlike the grandson above, who gets no whisky even when it is named,
// he is only kept from goods for adults as long as the search doesn't name them.
test('of a nephew who may be a child, only who names them gets things for adults', async () => {
  const found = [...(await find('gift for my nephew')), ...(await find('game for my nephew'))]
  expect(found.join()).not.toMatch(/malt|gin with|drinking|roulette|truffles|wine|Irish|Lace|Naughty|knife/)
  expect(found).toContain('Family board game')
  expect(await find('whisky for my nephew')).toContain('Islay single malt, 12 year old')
})

test('a pet gets what is for such animals, whatever is asked', async () => {
  // Three of these searches name other things that the shop does sell, such as chocolate, yet the
  // animal decides. The wine glass for a dog mum is for the owner, so it must not turn up although
  // it stands under Pets.
  for (const search of ['duck', 'teddy', 'chocolate', 'something fun'])
    expect(await find(search, { animal: 'dog' }), search).toEqual(['Squeaky duck'])
  expect(await browse('', { animal: 'cat' })).toEqual(['Feather wand'])
})

test('a budget holds, and a birthday has no Christmas things', async () => {
  // The merino jumper at 60 is over the limit, and the cardigan at 55 is found though its title
  // doesn't say jumper. toMatchObject also compares the length of the list, so nothing else may
  // come with it.
  expect(
    await recommendedProducts({ query: 'jumper under 58', offset: 0, allowExperiences: false }),
  ).toMatchObject({
    products: [{ title: 'Chunky cardigan' }],
    message: 'Shown up to £58.',
  })
  expect(await find('wreath')).toEqual(['Christmas wreath'])
  // The wreath was found without an occasion, so it is the birthday that rules it out.
  expect(await find('wreath', { occasion: 'birthday' })).toEqual([])
})

test('the catalogue keeps to a budget that is typed, and shows what stands on no shelf', async () => {
  expect(await browse('jumper under £58')).toEqual(['Chunky cardigan'])
  expect(await browse('', { category: 'Fashion & Accessories' })).toContain('Bifold wallet')
  // A school pinafore and a mower blade are in the feed but are hardly presents, so a catalogue
  // opened without a search must not show them.
  expect((await browse('')).join()).not.toMatch(/pinafore|mower/)
})
