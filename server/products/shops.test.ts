/*
 * Imports the goods of seven made-up shops from CSV files into a test database and checks how what
 * a shop sells besides decides who gets to see an unclear title. The setup writes and imports them
 * once, and the tests then query that shared state through search, catalogue and offers. Those are
 * given no database, so the setup has to put one into a global before a test runs. The last test
 * imports once more, from a local server that fails after its first answer.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import type { AddressInfo } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { currentOffers } from '~/app/deals/offers/offers.server'
import { pageOfCatalogue } from '~/app/discovery/catalogue/catalogue.server'
import { recommendedProducts } from '~/app/discovery/products/recommendations.server'
import { testDatabase } from '~/tests/database'
import { publicConfigOf } from '../public-config'
import { readSettings } from '../settings'
import { importOffers } from './import-offers'
import { importProducts } from './import-products'

/** Titles and shelves are alike; what else the shops sell isn't. */
const shops = {
  'Red Velvet': `
    Satin corset | Outfits
    Vibrator with remote | Toys
    Naughty dice | Games
    Bunny with long ears | Toys
    Doll, pink | Toys > Dolls`,
  'Muddy Lane': `
    Dog bed, large | Beds
    Catnip mouse | Cats
    Puppy coat | Coats
    Plush llama | Toys`,
  'Oak & Purr': `
    Copper kettle | Kitchen
    Brass lamp | Lighting
    Torch with AA batteries | Outdoors
    Cat mug | Mugs`,
  'Acorn Street': `
    Rag doll | Toys > Dolls
    Plush llama, small | Toys
    Wooden train | Toys
    Pirate costume | Toys > Dressing up`,
  'Parcel & Ribbon': `
    Rude mug | Gifts
    Swear word pencils | Gifts
    Naughty elf | Gifts
    Wind up toy | Gifts
    Puzzle box | Gifts
    Clock | Gifts
    Lamp | Gifts
    Skateboard deck | Gifts
    Steam train print | Gifts
    Teapot | Gifts
    Vase | Gifts
    Umbrella | Gifts
    Notebook | Gifts
    Diary | Gifts
    Elderflower cordial | Larder
    Red wine | Off-licence`,
  'Quill Lane Books': `
    The long way home | Fiction
    Cold harbour | Crime
    A year of poems | Poetry
    Birds of the coast | Nature
    Sunday suppers | Food & Drink
    Harbour jigsaw | Gifts`,
  'High Street': `
    Clown doll with scar | Figures
    Nut-free chocolate drops | Food > Chocolate
    Merino scarf | Clothing
    Cotton scarf | Clothing
    ${Array.from({ length: 250 }, (_, place) => `Chocolate box no. ${place + 1} | Food > Chocolate`).join('\n')}`,
}
const folder = mkdtempSync(join(tmpdir(), 'tovera-shops-'))

beforeAll(async () => {
  const settings = readSettings({})
  const database = await testDatabase()
  globalThis.toveraService = Promise.resolve({ settings, database })
  globalThis.__TOV_PUBLIC_CONFIG__ = publicConfigOf(settings)
  const write = (name: string, lines: string[]) => {
    writeFileSync(join(folder, name), lines.join('\n'))
    return [join(folder, name)]
  }
  // A shop's place in `shops` makes its id, from 18480 for the first to 18486 for the seventh, so
  // a shop put in between shifts the ids of those after it.
  const products = Object.entries(shops).flatMap(([shop, goods], number) =>
    goods
      .trim()
      .split('\n')
      .map((line, place) => {
        const [title, category] = line.split('|').map((cell) => cell.trim())
        const page = `https://shop${number}.test/${place}`
        // The title is quoted because of goods such as `Doll, pink`. Shop and category are not, so
        // a comma in either would add a cell, and readRows drops a row whose cells don't match the
        // columns.
        return `${18480 + number},${shop},${place},"${title}",${category},12,${page}`
      }),
  )
  const columns = 'advertiser_id,advertiser_name'
  await importProducts(
    database,
    write('products.csv', [`${columns},product_id,title,category,price,product_url`, ...products]),
  )
  await importOffers(
    database,
    write('offers.csv', [
      `${columns},offer_id,type,title,offer_url`,
      '18480,Red Velvet,1,promotion,20% off everything,https://shop0.test/sale',
      '18484,High Street,2,promotion,20% off everything,https://shop4.test/sale',
      '18484,High Street,3,promotion,Half price sex toys,https://shop4.test/more',
    ]),
  )
})
afterAll(() => {
  rmSync(folder, { recursive: true })
  globalThis.toveraService = undefined
  globalThis.__TOV_PUBLIC_CONFIG__ = undefined
})

/**
 * Sorted, so that tests compare what is found and not in which order.
 */
const find = async (query: string, about: object = {}) =>
  (await recommendedProducts({ query, offset: 0, allowExperiences: false, ...about })).products
    .map(({ title }) => title)
    .sort()

const browse = async (search: string, filter: 'all' | 'toys' = 'all') => {
  const all = {
    subcategory: 'all',
    platform: 'all',
    category: 'all',
    priceBand: 'all',
    shopId: 'all',
  } as const
  const rest = { giftSort: 'recommended', bundlesOnly: false, occasion: 'christmas', cursor: 0 } as const
  return (await pageOfCatalogue({ search, filter, ...all, ...rest })).gifts.map(({ title }) => title).sort()
}

test('a shop speaks for what is unclear there', async () => {
  expect(await find('doll', { ages: [5] })).toEqual(['Rag doll'])
  // The other `Plush llama` stands on the same shelf, `Toys`, but in a shop for pets: learnTrades
  // asks for the greater of 2 and 0.33 × 4 goods, and three of its four are for dogs or cats.
  expect(await find('plush', { ages: [5] })).toEqual(['Plush llama, small'])
  expect(await browse('', 'toys')).toEqual([
    'Harbour jigsaw',
    'Pirate costume',
    'Plush llama, small',
    'Puzzle box',
    'Rag doll',
    'Wooden train',
  ])
  expect(await find('plush llama', { animal: 'dog' })).toContain('Dog bed, large')
})

// A name with `purr` halves the share that learnTrades asks for, here to 0.165 × 4 = 0.66 goods,
// but two remain the least, so one cat mug doesn't suffice.
test('neither its name nor a mug with a cat makes a shop one for pets', async () => {
  expect(await find('kettle')).toContain('Copper kettle')
  expect(await find('cat mug')).toContain('Cat mug')
  expect(await find('torch')).toContain('Torch with AA batteries')
})

test('a bookshop sells books on all its shelves, but some other things, too', async () => {
  const books = await find('book')
  // Neither title says book, and the shelves are Nature and Food & Drink: the shop has to speak
  // for them. The jigsaw from the same shop must still not pass for a book.
  expect(books).toEqual(expect.arrayContaining(['Birds of the coast', 'Sunday suppers']))
  expect(books).not.toContain('Harbour jigsaw')
  expect(await find('book', { avoids: 'vegan' })).toContain('Sunday suppers')
})

// Three of this shop's sixteen goods sound rude, while learnTrades asks for 0.25 × 16 = 4.
test('a few rude jokes make no shop for adults, and what somebody likes is found by plain names', async () => {
  expect(await find('puzzle box')).toContain('Puzzle box')
  const liked = await find('steam trains and skateboarding', { isUnasked: true })
  expect(liked).toEqual(expect.arrayContaining(['Skateboard deck', 'Steam train print']))
  expect(await find('drinks', { avoids: 'sober' })).toContain('Elderflower cordial')
  // No shop here sells a lead, so other things for a dog have to answer, and these must not reach
  // a cat.
  expect(await find('lead', { animal: 'dog' })).toContain('Dog bed, large')
  expect((await find('lead', { animal: 'cat' })).join()).not.toMatch(/Dog|Puppy/)
})

test('goods for adults appear only when an adult searches for them', async () => {
  // One word for each of the five goods of the first shop. `Naughty` also matches the elf of
  // another shop, which therefore has to stay away too.
  const rude = /corset|Vibrator|Naughty|Bunny|pink/
  for (const about of [{ ages: [40] }, {}]) {
    for (const search of ['gift', 'bunny', 'toys', 'something funny'])
      expect((await find(search, about)).join(), search).not.toMatch(rude)
    expect(await find('naughty gift', about)).toContain('Naughty dice')
  }
  expect((await find('naughty gift', { ages: [15] })).join()).not.toMatch(rude)
  // At 40 the same words bring nothing rude once `isUnasked` is set: the age alone is not enough.
  expect((await find('naughty gift', { ages: [40], isUnasked: true })).join()).not.toMatch(rude)
  // Offers 1 and 2 have the same title, so the first has to fall by its shop. Offer 3 shares its
  // shop id with 2 and has to fall by its title.
  expect((await currentOffers()).offers.map(({ id }) => id)).toEqual(['2'])
})

test('what somebody can’t have needs proof, however much else there is', async () => {
  // The 250 numbered boxes say nothing of nuts, and saying nothing is no proof, so they must not
  // crowd out the one that does.
  const nutFree = ['Nut-free chocolate drops']
  expect(await find('chocolate', { avoids: 'allergic to nuts' })).toEqual(nutFree)
  expect([await find('nut free chocolate'), await browse('nut free chocolate')]).toEqual([nutFree, nutFree])
  expect(await find('scarf', { avoids: 'vegan' })).toEqual(['Cotton scarf'])
  // The title says merino and not wool, so the one has to be known as the other.
  expect([await find('scarf not wool'), await browse('scarf not wool')]).toEqual([
    ['Cotton scarf'],
    ['Cotton scarf'],
  ])
})

test('a feed that fails while it is read again takes nothing away', async () => {
  const database = await testDatabase()
  const [columns = '', ...rows] = readFileSync(join(folder, 'products.csv'), 'utf8').split('\n')
  const hounds = ['Dog lead', 'Dog bowl', 'Dog coat'].map(
    (title, place) => `18999,New Hounds,${place},${title},Pets > Dogs,9,https://hounds.test/${place}`,
  )
  // This shop is left out of the new feed, so a completed import could count its goods as gone.
  // Finding the rag doll at the end shows that they stayed.
  const kept = rows.filter((row) => !row.includes('Acorn Street'))
  let asked = 0
  // The first request gets the whole feed and later ones a 503, so the import fails only if it
  // reads its source again. Each pass over the rows of readFeeds opens the sources anew.
  const shop = createServer((_request, answer) =>
    asked++ === 0 ? answer.end([columns, ...kept, ...hounds].join('\n')) : answer.writeHead(503).end(),
  ).listen(0, '127.0.0.1')
  await vi.waitFor(() => expect(shop.listening).toBe(true))
  const { port } = shop.address() as AddressInfo
  await expect(importProducts(database, [`http://127.0.0.1:${port}/`])).rejects.toThrow('503')
  shop.close()
  expect(await find('doll', { ages: [5] })).toEqual(['Rag doll'])
})
