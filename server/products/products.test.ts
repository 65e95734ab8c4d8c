/*
 * Reads sample and made-up feeds into a test database and checks what the server functions tell of
 * them afterwards: catalogue, Gift Finder, deals, offers and price watches. The tested functions
 * find settings and database through globals that are set before the first test, while the imports
 * are handed the database directly. A test builds its own past by giving its imports moments,
 * oldest first, because a read older than the last one is turned away. Changed feeds are made by
 * editing the sample's text and writing it to a temporary folder.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { adventCalendars } from '~/app/deals/advent-calendars/advent-calendars.server'
import { currentOffers } from '~/app/deals/offers/offers.server'
import { publicDeals } from '~/app/deals/public-deals/public-deals.server'
import {
  readShoppingPreferences,
  storeShoppingPreferences,
} from '~/app/deals/savings/shopping-preferences.server'
import { catalogueShops, giftsOfAllShops, pageOfCatalogue } from '~/app/discovery/catalogue/catalogue.server'
import type { CatalogueBrowseRequest } from '~/app/discovery/catalogue/catalogue-gift'
import { buildProductSearchRequest } from '~/app/discovery/gift-finder/search-request'
import { recommendedProducts } from '~/app/discovery/products/recommendations.server'
import {
  freshPricesOf,
  startWatch,
  stateOfWatch,
  verifiedPriceAt,
  watchesOf,
} from '~/app/planning/price-watches/price-watches.server'
import { testDatabase } from '~/tests/database'
import { asOwner, household } from '~/tests/household'
import { publicConfigOf } from '../public-config'
import { readSettings } from '../settings'
import { readDueFeeds } from './daily-feeds'
import { importOffers } from './import-offers'
import { importProducts } from './import-products'

const sample = 'server/products/sample'
const text = readFileSync(`${sample}/products.csv`, 'utf8')
const folder = mkdtempSync(join(tmpdir(), 'tovera-feeds-'))
const daysAgo = (days: number) => new Date(Date.now() - days * 86_400_000)

/**
 * Answers a list, as the importers take several sources. A second call with the same name
 * overwrites the first, so an import has to be awaited before its file is made anew.
 */
function file(name: string, content: string | Buffer) {
  writeFileSync(join(folder, name), content)
  return [join(folder, name)]
}
/**
 * The default moment is taken at the call, so a feed without one counts as read right now.
 */
const feed = async (sources: string[], moment = new Date()) =>
  importProducts(await testDatabase(), sources, moment)

beforeAll(async () => {
  const settings = readSettings({})
  globalThis.toveraService = testDatabase().then((database) => ({ settings, database }))
  globalThis.__TOV_PUBLIC_CONFIG__ = publicConfigOf(settings)
})
// Emptying feed_reads matters as much as the products: one test ends with a read of yesterday, and
// the next begins nine days ago, which would be turned away as older.
beforeEach(() =>
  asOwner((query) => query('truncate shops, products, product_prices, feed_reads, offers, price_watches')),
)
afterAll(() => {
  rmSync(folder, { recursive: true })
  globalThis.toveraService = undefined
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

test('a feed is read again and again: broken rows, new prices, products that vanish', async () => {
  expect(await feed([`${sample}/earlier-prices.csv`], daysAgo(40))).toMatchObject({ read: 63, whole: true })
  expect(await feed([`${sample}/products.csv`], daysAgo(3))).toEqual({
    read: 306,
    broken: 0,
    gone: 0,
    whole: true,
  })
  // The same file again: the fingerprints match, so no product is written, yet the ids still come
  // back as seen. Without that, unchanged products would count as gone.
  expect(await feed([`${sample}/products.csv`], daysAgo(2))).toMatchObject({ read: 306, gone: 0 })
  expect(await feed([`${sample}/earlier-prices.csv`], daysAgo(30)), 'an older feed').toBeNull()
  // 63 prices from the first read and 306 from the second, where the 63 known products came with a
  // new price and 243 were new. The third read changed no price and adds none, which makes 369.
  const [prices] = await asOwner((query) => query('select count(*)::int as noted from product_prices'))
  expect(prices).toEqual({ noted: 369 })

  // Index 0 is the header, so this takes out one product: 305 are left of 306, and the missing one
  // is the one reported as gone.
  const rows = text.split('\n')
  rows.splice(5, 1)
  // The quote is opened and not closed on its line. That 305 products are still read shows that it
  // spoils its own row and doesn't swallow those after it.
  rows.splice(20, 0, '3787,Quillfeather Books,IN999,"Never closed,Toys,1')
  expect(await feed(file('next.csv.gz', gzipSync(rows.join('\n'))), daysAgo(1))).toEqual({
    read: 305,
    broken: 1,
    gone: 1,
    whole: true,
  })
})

test('a feed that is cut takes nothing away', async () => {
  await feed([`${sample}/products.csv`], daysAgo(9))
  // A gzip stream knows where it should end, so unpacking half of one fails, and the whole import
  // rejects before it comes to retiring products.
  await expect(feed(file('a.csv.gz', gzipSync(text).subarray(0, 9000)), daysAgo(8))).rejects.toThrow(
    'end of file',
  )
  // Plain text has no such end mark. This one stops in the middle of a row, the next one neatly
  // after a row but without the last line break.
  const inRow = file('b.csv', text.slice(0, 50_000))
  // At most 99 products. Besides the cut, the rule of half would hold here too: 99 × 2 is less
  // than the 306 sold, so retireOthers would answer null.
  const betweenRows = file('c.csv', text.split('\n').slice(0, 100).join('\n'))
  expect(await feed(inRow, daysAgo(7))).toMatchObject({ whole: false, gone: 0 })
  expect(await feed(betweenRows, daysAgo(6))).toMatchObject({ whole: false, gone: 0 })
  // Nothing was retired by the three reads before, so a full one finds the same 306 and takes none
  // away.
  expect(await feed([`${sample}/products.csv`])).toMatchObject({ read: 306, gone: 0, whole: true })
})

test('the server reads its feeds once a day, and one that failed an hour later', async () => {
  const database = await testDatabase()
  let asked = 0
  // The first request fails and later ones get the packed sample. Port 0 lets the system choose a
  // free one, so that test runs don't collide.
  const shop = createServer((_request, answer) => {
    asked++
    if (asked === 1) answer.writeHead(503).end()
    else answer.end(gzipSync(text))
  }).listen(0, '127.0.0.1')
  // Listening starts asynchronously, and address() is null until then.
  await vi.waitFor(() => expect(shop.listening).toBe(true))
  // The key is there to be looked for in the log below: an error may name the host of a feed but
  // not its full address.
  const address = `http://127.0.0.1:${(shop.address() as AddressInfo).port}/feed?key=secret`
  const settings = readSettings({
    PRODUCT_FEEDS: address,
    AFFILIATE_PUBLISHER_ID: '42',
    AFFILIATE_HOSTS: 'click.test',
  })
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  // Two days back, so that the latest moment, 24.5 hours on, still lies in the past.
  const start = daysAgo(2).getTime()
  const counts = []
  // Hour 0 fails, 0.5 is too early to try again, and 1 succeeds with two requests. Hours 2 and 23
  // ask nothing, being 1 and 22 hours after that success. At 24.5 it is due again, and one request
  // is enough as the trades are known by then.
  for (const hours of [0, 0.5, 1, 2, 23, 24.5]) {
    await readDueFeeds({ database, settings }, new Date(start + hours * 3_600_000))
    counts.push(asked)
  }
  // Read twice at first: what shops sell says something of each product.
  expect(counts).toEqual([1, 1, 3, 3, 3, 4])
  expect(log.mock.calls.join()).toContain('answered 503')
  expect(log.mock.calls.join()).not.toContain('secret')
  log.mockRestore()
  shop.close()
})

/**
 * Narrows nothing by itself, and tests override single fields. The occasion does have an effect,
 * though: with a birthday instead, advent calendars are no longer found.
 */
const anything: CatalogueBrowseRequest = {
  search: '',
  filter: 'all',
  subcategory: 'all',
  platform: 'all',
  category: 'all',
  priceBand: 'all',
  giftSort: 'recommended',
  shopId: 'all',
  bundlesOnly: false,
  occasion: 'christmas',
  cursor: 0,
}

test('people browse the catalogue by words, shelves and prices', async () => {
  expect(await pageOfCatalogue(anything)).toMatchObject({ gifts: [], nextCursor: null })
  // The older prices have to come first, as the price drop expected further down needs something
  // to have dropped from.
  await feed([`${sample}/earlier-prices.csv`], daysAgo(40))
  await feed([`${sample}/products.csv`])
  const titles = async (asked: Partial<CatalogueBrowseRequest>) =>
    (await pageOfCatalogue({ ...anything, ...asked })).gifts.map(({ title }) => title)

  expect(await titles({ search: 'jewelery necklaces' })).toHaveLength(5)
  expect((await titles({ search: 'gift for a gardener' })).length).toBeGreaterThan(5)
  // An unfinished word finds what begins with it, as people see results while they type.
  expect(await titles({ search: 'ukul' })).toEqual(['Ukulele for beginners, music gift set'])
  expect(await titles({ filter: 'toys', subcategory: 'soft-toys' })).toContain('Hazel the otter soft toy')
  expect(await titles({ filter: 'games_tech', platform: 'pc', priceBand: '25-50' })).not.toEqual([])
  expect((await titles({ category: 'Arts & Crafts', search: 'knitting' })).join()).toMatch(/^Knitting kit/)
  expect(await titles({ search: 'advent', occasion: 'birthday' })).toEqual([])
  expect(await titles({ shopId: '0' })).toEqual([])
  // A search without a single word finds nothing rather than everything, unlike one of very common
  // words such as the next.
  expect(await titles({ search: '???' })).toEqual([])
  expect(await titles({ search: 'the gift' })).toHaveLength(24)
  expect(await titles({ search: 'kids books' })).toContain(
    "Detective Hen and the Missing Moon, children's book",
  )
  expect((await titles({ search: 'presents for dad' })).join()).not.toMatch(/for her|toy/)
  expect((await titles({ search: 'christmas' })).join()).toMatch(/Christmas hamper/)
  expect((await titles({ search: 'Quillfeather Books' })).length).toBeGreaterThan(20)
  expect((await titles({ search: 'a mug from harrowmoss' })).join()).toMatch(/mug/)

  const seen = new Set<string>()
  // Kept across pages, so the order by price is checked at the seam between two pages too.
  let last = 0
  // Follows nextCursor until it is null. The set counts distinct ids, so a page that skipped gifts
  // or repeated some in their place would leave it below 305.
  for (let cursor: number | null = 0; cursor !== null; ) {
    const page = await pageOfCatalogue({ ...anything, giftSort: 'price-low', cursor })
    for (const { id, price } of page.gifts) {
      expect(price).toBeGreaterThanOrEqual(last)
      last = price
      seen.add(id)
    }
    cursor = page.nextCursor
  }
  // All but a dark romance, which is only for who asks for such.
  expect(seen.size).toBe(305)

  const { gifts } = await pageOfCatalogue({ ...anything, search: 'magnetic tiles' })
  // A list in toMatchObject has to agree in length, so this also says that exactly one gift is
  // found.
  expect(gifts).toMatchObject([{ rankReason: 'Verified price drop', advertiserId: '18484', family: 'toys' }])
  const shops = await catalogueShops()
  // 306 and not 305: the counts that countGifts keeps with the shops include the romance that
  // browsing leaves out.
  expect(shops.reduce((sum, shop) => sum + shop.gifts, 0)).toBe(306)
  expect(new Set((await giftsOfAllShops()).gifts.map(({ retailer }) => retailer)).size).toBe(shops.length)
  expect((await adventCalendars()).products.length).toBeGreaterThan(1)
})

test('the Gift Finder gets what fits best, within the budget and page after page', async () => {
  const ask = (query: string, more = {}) =>
    recommendedProducts({ query, offset: 0, allowExperiences: false, ...more })
  // Before the first feed, an empty catalogue is a proper answer with a message, not a failure.
  expect(await ask('lego')).toMatchObject({ ok: true, products: [], message: expect.any(String) })
  await feed([`${sample}/products.csv`])

  const [candle] = (await ask('candle adult', { budgetMax: 30 })).products
  expect(candle).toMatchObject({
    title: expect.stringMatching(/candle/i),
    isAffiliate: true,
    currency: 'GBP',
  })
  const [candles] = (await ask('candles adult')).products
  expect(candles?.searchTokens, 'to say why').toContain('candles')
  for (const allowExperiences of [false, true]) {
    expect((await ask('afternoon tea', { allowExperiences })).products[0]?.title).toMatch(/tea for two/)
  }

  // The second page starts at offset 20. If the two overlapped, the set of addresses would be
  // smaller than the list.
  const pages = [await ask('gift set'), await ask('gift set', { offset: 20 })]
  const found = pages.flatMap(({ products }) => products.map(({ destinationUrl }) => destinationUrl))
  expect([pages[0]?.hasMore, new Set(found).size]).toEqual([true, found.length])
})

// What people type, what each of the first ten answers is, and what none may be.
const searches: [string, RegExp, RegExp?][] = [
  ['Lego for a 7 year old under £30', /block|brick|tiles/],
  ['headfones for a teenager under £35', /headphones/],
  ['presents for a 10 year old girl', /./, /adults|toddler|baby|engraved|vase/],
  ['books for 8 year olds', /child|picture|ages|stories|tales/],
  ['gifts for dad under £25', /./, /for her|earring|toy|baby/],
  ['christmas present for grandma', /./, /for him|toy|baby/],
  ['gifts for my son', /./, /for her|necklace/],
  ['something for my husband who likes cars', /car/],
  ['secret santa under £10', /./, /baby|toddler|child|picture/],
  ['toys for toddlers', /./, /1000|children's book|ages 8/],
  ['rucksack for school', /rucksack|backpack/],
  ['back pack', /rucksack|backpack/],
  ['cat toys', /cat/],
  ['scented candles', /candle|diffuser/],
  ['hot chocolate', /chocolate/],
  ['gifts for gamers', /gam|console/],
  ['thank you gift for my mother in law', /./, /for him|toy|baby/],
  ['up to 20 quid', /./, /^how bridges stay up/],
  ['toys for 6 month old', /baby|soft toy|plush|nursery/],
]

test('people find what they mean, however they type it', async () => {
  await feed([`${sample}/products.csv`])
  // Where no third entry is given, the pattern fits just an empty title and so rules nothing out.
  for (const [typed, fitting, unfitting = /^$/] of searches) {
    // Goes the way of typed text: a budget such as "under £30" is taken from the words here and
    // handed on as numbers.
    const { query, budget } = buildProductSearchRequest({
      query: typed,
      age: null,
      savedAgeGroup: null,
      chosenBudget: null,
      savedBudget: null,
      additionalTerms: [],
    })
    const { products } = await recommendedProducts({
      query,
      budgetMin: budget.min,
      budgetMax: budget.max,
      offset: 0,
      allowExperiences: false,
    })
    // The patterns above are in lower case and have no i flag.
    const first = products.slice(0, 10).map(({ title }) => title.toLowerCase())
    // Needed because the check below would pass for an empty list as well.
    expect(first, typed).not.toEqual([])
    // Collects the titles that are wrong instead of a yes or no, so a failure shows which they
    // are.
    expect(
      first.filter((title) => !fitting.test(title) || unfitting.test(title)),
      typed,
    ).toEqual([])
  }
  const ask = { offset: 0, allowExperiences: false }
  expect(await recommendedProducts({ ...ask, query: 'ps5 games' })).toMatchObject({ products: [] })
})

/**
 * Rows made by hand below are filled by position, so they have to follow the column order of this
 * header.
 */
const offerColumns = readFileSync(`${sample}/offers.csv`, 'utf8').split('\n')[0] ?? ''

test('offers replace those before, but not by mistake', async () => {
  const database = await testDatabase()
  await feed([`${sample}/earlier-prices.csv`], daysAgo(40))
  await feed([`${sample}/products.csv`])
  await importOffers(database, [`${sample}/offers.csv`], daysAgo(1))
  // An empty answer and a web page with status text are both refused as a whole, and the 24 deals
  // below show that the offers read before survive.
  for (const page of ['', '<!doctype html>\n<p>We are busy.</p>\n'])
    await expect(importOffers(database, file('busy.csv', page))).rejects.toThrow('no feed')
  const { deals: best } = await publicDeals()
  expect(best).toHaveLength(24)
  const headphones = best.find(({ title }) => title === 'Wireless headphones with 40 hour battery')
  expect(headphones, 'its price fell, but no shop advertises that').toMatchObject({ discountPercent: null })
  // With a string, replace changes the first match, which is the column's name in the header.
  const renamed = readFileSync(`${sample}/offers.csv`, 'utf8').replace('offer_url', 'url')
  await expect(importOffers(database, file('renamed.csv', renamed))).rejects.toThrow('names no offer_url')
  const page = 'https://tumblewick-toys.example/magnetic-tiles-starter-set-48-pieces'
  const one = `1,18484,Tumblewick Toys,promotion,Tiles for less,,,20,,2099-01-01,${page}`
  // The first "1," is the id at the start of the row, so each variant gets an id of its own before
  // its one difference.
  const over = one.replace('1,', '2,').replace('2099', '2020')
  const unsafe = one.replace('1,', '3,').replace('https:', 'javascript:')
  // Somebody else would earn by it.
  const foreign = one
    .replace('1,', '4,')
    .replace(page, 'https://click.example/cread.php?awinaffid=9&awinmid=7')
  const nothingOff = one.replace('1,', '5,').replace(',20,', ',0,').replace(page, 'https://shop.example/')
  // The empty last entry ends the file with a line break, so it isn't taken for one that was cut.
  const few = file('offers.csv', [offerColumns, one, over, unsafe, foreign, nothingOff, ''].join('\n'))
  const result = { read: 4, broken: 1 }
  // The same file is read twice. Now its four offers are too few beside those of the sample, so
  // nothing is replaced; once most of those have ended, it is taken as whole.
  expect(await importOffers(database, few)).toEqual({ ...result, gone: 0, whole: false })
  expect((await publicDeals()).deals).toHaveLength(24)
  await asOwner((query) => query('update offers set ends_at = now() where id > 9000104'))
  expect(await importOffers(database, few)).toEqual({ ...result, gone: 34, whole: true })
  const { deals } = await publicDeals()
  // Of the five rows, two are shown. A discount of 0 becomes null rather than "0% off".
  expect(deals).toMatchObject([
    { id: '1', title: 'Tiles for less', discountPercent: 20 },
    { id: '5', title: 'Tiles for less', discountPercent: null },
  ])
})

test('an offer tells of its product only what is true of everybody’s price today', async () => {
  const database = await testDatabase()
  const page = 'https://voltwren-tech.example/wireless-headphones-with-40-hour-battery'
  // Three offers for one page: one named like the product, one about buying two, and one with a
  // code. Titles are quoted because the second holds a comma.
  const rows = [
    ['promotion', 'Wireless headphones with 40 hour battery', ''],
    ['promotion', 'Buy one, get one half price', ''],
    ['voucher', '10% off', 'TEN'],
  ].map(([type, title, code], at) => `${at + 1},62675,Voltwren Tech,${type},"${title}",,${code},,,,${page}`)
  await importOffers(database, file('headphones.csv', [offerColumns, ...rows].join('\n')))
  // Takes how many days ago the higher and the lower price were read. The reads are forgotten
  // first, as each call starts further back than the last one ended.
  const read = async (earlier: number, current: number) => {
    await asOwner((query) => query('truncate shops, products, product_prices, feed_reads cascade'))
    await feed([`${sample}/earlier-prices.csv`], daysAgo(earlier))
    await feed([`${sample}/products.csv`], daysAgo(current))
    await importOffers(database, file('headphones.csv', [offerColumns, ...rows].join('\n')))
    const { offers } = await currentOffers()
    return offers.toSorted((a, b) => Number(a.id) - Number(b.id))
  }
  const name = 'Wireless headphones with 40 hour battery'
  const offers = await read(40, 0)
  // The first is the product itself and may show its fall from 74.99 to 59.99. The second isn't
  // about one product and gets no price. The third needs a code, so it shows today's price but no
  // sale price worked out from its 10%.
  expect(offers).toMatchObject([
    { productTitle: name, originalPrice: 74.99, salePrice: 59.99 },
    { productTitle: null, imageUrl: null, listedPrice: null, originalPrice: null },
    { productTitle: name, listedPrice: 59.99, priceSource: null, originalPrice: null, salePrice: null },
  ])
  expect(new Set(offers.map(({ trackingUrl }) => trackingUrl)).size, 'each is a thing of its own').toBe(3)
  // An empty object fits anything and merely keeps the count at three.
  expect(await read(40, 3), 'an old list').toMatchObject([{ originalPrice: null }, {}, {}])
  // The price fell 35 days ago, and today's read confirms it unchanged. That makes the price fresh
  // but notes no new one, so the drop stays old.
  await read(60, 35)
  await feed([`${sample}/products.csv`])
  expect(
    (await currentOffers()).offers.filter(({ priceSource }) => priceSource),
    'an old drop',
  ).toEqual([])
})

test('a gift is watched from its price on, until it is bought or links elsewhere', async () => {
  const { anna, cleo, dad } = await household()
  const link = 'https://tumblewick-toys.example/castle-building-set-with-drawbridge-340-bricks'
  await feed([`${sample}/products.csv`], daysAgo(1))
  // The added utm_source doesn't keep the gift from being matched with the product's page.
  const castle = await anna.adds(
    { name: 'Castle', status: 'need_to_get', source_url: `${link}?utm_source=mail` },
    [dad],
  )
  const me = { userId: anna.id }
  const other = { userId: cleo.id }

  expect(await freshPricesOf([castle.id], me)).toEqual({ [castle.id]: 34.99 })
  expect(await freshPricesOf([castle.id], other), 'hidden from her').toEqual({})
  expect(await startWatch(castle.id, other)).toMatchObject({ ok: false })
  expect(await startWatch(castle.id, me)).toEqual({ ok: true })

  // Runs from the castle's title to the first 34.99 on the same line, as a dot doesn't match a
  // line break, and so changes this one price.
  await feed(file('cheaper.csv', text.replace(/(340 bricks",.*?),34\.99/, '$1,29.99')))
  expect(await stateOfWatch(castle.id, me)).toEqual({
    watched: true,
    baselinePrice: 34.99,
    currentPrice: 29.99,
    currentFreshness: 'fresh',
    difference: 5,
    movement: 'lower',
  })
  expect(await watchesOf(me)).toMatchObject([{ itemName: 'Castle', difference: 5, recipientNames: ['Dad'] }])
  expect(await verifiedPriceAt(link)).toMatchObject({
    movement: 'down',
    changeAmount: 5,
    historyComplete: false,
  })

  // Buying pauses the watch but keeps it listed, and going back to need_to_get resumes it. Each
  // change starts from the gift that the change before answered.
  const bought = await anna.changes(castle, { status: 'bought' })
  expect(await stateOfWatch(castle.id, me)).toMatchObject({ watched: false })
  expect(await watchesOf(me)).toMatchObject([{ itemStatus: 'bought' }])
  const again = await anna.changes(bought, { status: 'need_to_get' })
  expect(await stateOfWatch(castle.id, me)).toMatchObject({ watched: true })
  const elsewhere = { source_url: 'https://elsewhere.example/' }
  // Moving the link while the gift is still needed ends the watch for good, which is why it is
  // started anew below.
  const moved = await anna.changes(again, elsewhere)
  expect(await watchesOf(me)).toEqual([])

  const back = await anna.changes(moved, { source_url: link })
  await startWatch(castle.id, me)
  const boughtAgain = await anna.changes(back, { status: 'bought' })
  // Once bought, a new link leaves the watch in place. It ends when the gift is needed again,
  // since it then points to another page than the one watched.
  const corrected = await anna.changes(boughtAgain, elsewhere)
  expect(await watchesOf(me), 'what it saved stays known').toMatchObject([{ itemStatus: 'bought' }])
  await anna.changes(corrected, { status: 'need_to_get' })
  expect(await watchesOf(me)).toEqual([])
})

test('a watch follows the page of its gift, whatever size is sold there, and rests once that is bought', async () => {
  const { anna, dad } = await household()
  const me = { userId: anna.id }
  const page = 'https://slippers.example/warm-slippers'
  // Each size is a product with its own code, and all share one page unless another is given.
  const sizes = (prices: Record<string, number>, of = page) => {
    const rows = Object.entries(prices).map(
      ([size, price]) => `7,Slippers,${size},Slippers,,,${price},,${of},`,
    )
    return file('sizes.csv', [text.split('\n')[0], ...rows, ''].join('\n'))
  }
  // The watch starts from the cheapest size, 10. When small vanishes and large costs 8, the
  // difference is 2, though large itself fell by 4.
  await feed(sizes({ small: 10, large: 12 }), daysAgo(1))
  const slippers = await anna.adds({ name: 'Slippers', status: 'need_to_get', source_url: page }, [dad])
  await startWatch(slippers.id, me)
  await feed(sizes({ large: 8 }))
  const lower = { currentPrice: 8, currentFreshness: 'fresh', difference: 2, movement: 'lower' }
  expect(await stateOfWatch(slippers.id, me)).toMatchObject(lower)
  expect(await watchesOf(me)).toMatchObject([lower])

  const bought = await anna.changes(slippers, { status: 'bought' })
  // The shop's price falls to 3, but a bought gift keeps the 8 it had. The price paid then
  // replaces that: 10 − 7 is 3. Needed again, it shows the shop's 3.
  await feed(sizes({ large: 3 }))
  expect(await watchesOf(me)).toMatchObject([lower])
  const paid = await anna.changes(bought, { actual_price: 7 })
  expect(await watchesOf(me)).toMatchObject([{ currentPrice: 7, difference: 3 }])
  await anna.changes(paid, { status: 'need_to_get' })
  expect(await watchesOf(me)).toMatchObject([{ currentPrice: 3 }])

  // One product seen and two on sale, the old one and the new: 1 × 2 isn't less than 2, so the old
  // one may just be retired.
  await feed(sizes({ other: 3 }, 'https://slippers.example/others'))
  expect(await watchesOf(me), 'no longer sold').toMatchObject([{ currentFreshness: 'stale' }])
  expect(await freshPricesOf([slippers.id], me)).toEqual({})
})

test('two devices that change the avoided shops at once both count', async () => {
  const me = { userId: (await household()).anna.id }
  const change = (before: string[], retailerAvoidances: string[]) =>
    storeShoppingPreferences({ before, retailerAvoidances }, me)
  // Each device starts from an empty list and sends what it saw along with what it wants. Were the
  // lists simply stored, the last of the three would wipe out the others.
  await Promise.all([change([], ['Toys']), change([], ['Books']), change([], ['Tea'])])
  // What counts is the difference: the first takes out Toys, whatever its case, and the second
  // adds Candles, though neither knew the full list.
  await Promise.all([change(['TOYS', 'Tea'], ['Tea']), change(['Books'], ['Books', 'Candles'])])
  const { retailerAvoidances } = await readShoppingPreferences(me)
  expect(retailerAvoidances.toSorted()).toEqual(['Books', 'Candles', 'Tea'])
})
