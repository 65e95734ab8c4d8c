/*
 * Runs whole pages through readPage and productOnPage. Stored shop pages are compared with
 * expected.json, small pages made by described and lamp cover single rules for prices, names and
 * versions, and huge or broken ones check how long reading holds up everything else.
 */
import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { textOf } from '~/server/outside/text-of'
import { plainReading } from '~/tests/own-work'
import { productOnPage } from './product-on-page.server'
import { readPage } from './read-page.server'
import expected from './shop-pages/expected.json'

const address = 'https://www.shop.example/product'

/**
 * The address doubles as the only link, so by default that link has no parameters to pick a
 * version by.
 */
async function product(html: string, link = address) {
  return productOnPage(await readPage(html), link, [link])
}

test.each(Object.entries(expected))('%s is read as its shop means it', async (file, expected) => {
  const found = await product(textOf(readFileSync(`${import.meta.dirname}/shop-pages/${file}`)))
  // Images and variants are compared by number, and fields that the expected entry leaves out
  // aren't checked.
  expect({
    ...found,
    images: found.images.length,
    variants: found.variantOffers.length,
    options: Object.fromEntries(found.availableOptions.map(({ name, values }) => [name, values])),
  }).toMatchObject(expected)
})

const described = (...things: object[]) =>
  things.map((thing) => `<script type="application/ld+json">${JSON.stringify(thing)}</script>`).join('')
const lamp = (offers: object, about: object = {}) =>
  described({ '@type': 'Product', name: 'Lamp', offers, ...about })

// Null is a price that must not be told: “1.250” has three decimals, 0 isn't above zero, and
// “12.50” names no currency. 18.990000000000002 is rounded to 18.99.
test.each([
  ['with pence', { price: 24.5, priceCurrency: 'GBP' }, 24.5],
  ['left from a calculation', { price: 18.990000000000002, priceCurrency: 'GBP' }, 18.99],
  ['with a comma for thousands', { price: '1,250', priceCurrency: 'GBP' }, 1250],
  ['with a comma for pence', { price: '£12,50' }, 12.5],
  ['that could be a thousand or one', { price: '1.250', priceCurrency: 'GBP' }, null],
  ['without currency', { price: '12.50' }, null],
  ['of nothing, while sold out', { price: 0, priceCurrency: 'GBP' }, null],
  ['for members', { price: 9, priceCurrency: 'GBP', validForMemberTier: { name: 'Club' } }, null],
  [
    'for a litre',
    {
      priceCurrency: 'GBP',
      priceSpecification: { price: 80, referenceQuantity: { value: 1, unitCode: 'LTR' } },
    },
    null,
  ],
])('a price %s is %o: %s', async (_, offer, price) => expect((await product(lamp(offer))).price).toBe(price))

test('characters that no gift can keep are left out', async () => {
  // JSON.stringify writes the null character and the half emoji as escapes, so both come back when
  // the script is parsed, and plainText has to turn them into spaces. The whole emoji is a proper
  // pair and stays.
  const cut = { name: 'Lamp\0', description: 'Warm light \ud83d... 💡' }
  expect(await product(lamp({}, cut))).toMatchObject({ name: 'Lamp', description: 'Warm light ... 💡' })
})

test('of several products on a page, only the one in its title counts', async () => {
  const others = described(
    { '@type': 'Product', name: 'Shade', offers: { price: 5, priceCurrency: 'GBP' } },
    { '@type': 'Product', name: 'Lamp', offers: { price: 30, priceCurrency: 'GBP' } },
  )
  expect(await product(`<title>Lamp | Lights</title>${others}`)).toMatchObject({ name: 'Lamp', price: 30 })
  expect(await product(`<title>All lights</title>${others}`)).toMatchObject({
    name: 'All lights',
    price: null,
  })
})

test('a link to one version gives that one, with the others to choose from', async () => {
  const offers = ['Small', 'Large'].map((name, place) => ({
    name,
    price: 10 + place,
    priceCurrency: 'GBP',
    url: `?size=${name}`,
  }))
  const choices = [{ name: 'Version', values: ['Small', 'Large'] }]
  // The bare address lacks the size that both offers ask for, so neither fits, and 10 and 11 make
  // no common price.
  expect(await product(lamp(offers))).toMatchObject({
    price: null,
    needsUserSelection: true,
    missingRequiredOptions: ['Version'],
    availableOptions: choices,
  })
  // A link may have more parameters than the offer: size fits Large alone, whatever else it
  // carries.
  expect(await product(lamp(offers), `${address}?from=mail&size=Large`)).toMatchObject({
    price: 11,
    needsUserSelection: false,
    selectedOptions: { Version: 'Large' },
    availableOptions: choices,
  })
})

// Of the 800,000 open divs, the first piece of 16,384 characters holds about 3,276. That is past
// the depth of 1,000, so reading ends there.
test.each([
  ['nested without end', '<div>'.repeat(800_000)],
  ['full of data', '<div itemscope><b itemprop=a>'.repeat(130_000)],
  ['of one endless text', `<title>${'a '.repeat(2_000_000)}`],
  ['with endless data', `<script type="application/ld+json">${'['.repeat(4_000_000)}`],
  ['with endless commas', `<script type="application/ld+json">{${', '.repeat(900_000)}}</script>`],
  ['with endless quotes', `<script type="application/ld+json">{${'\\"'.repeat(900_000)}}</script>`],
  [
    'with nested data',
    `<script type="application/ld+json">${'['.repeat(500_000)}${']'.repeat(500_000)}</script>`,
  ],
  ['with a million tags', '<meta property=a content=b>'.repeat(150_000)],
])('a page %s keeps nobody waiting', async (_, html) => {
  // Its own work alone: on a busy machine the clock runs on.
  const worked = () => process.cpuUsage().user / 1000
  let longest = 0
  let last = worked()
  // The timer can run only when the reading lets go, so the most work between two ticks shows how
  // long others would wait.
  const watching = setInterval(() => {
    longest = Math.max(longest, worked() - last)
    last = worked()
  }, 1)
  await product(html)
  clearInterval(watching)
  // The stretch since the last tick counts too, or a reading that never let go would go unnoticed.
  // The limit is a multiple of plainReading(), not a number of milliseconds.
  expect(Math.max(longest, worked() - last) / plainReading()).toBeLessThan(50)
})
