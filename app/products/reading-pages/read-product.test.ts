/*
 * Checks that reading a shop page is bounded both in time and in the size of its answer, and that
 * one caller's costly pages leave room for another's. The pages hold nothing but JSON-LD and pass
 * through the real reader.
 */
import { expect, test } from 'vitest'
import { onBehalfOf } from '~/server/turns'
import { readProduct } from './read-product.server'

const address = 'https://www.shop.example/lamp'
const page = (...things: object[]) => ({
  html: `<script type="application/ld+json">${JSON.stringify(things)}</script>`,
  address,
  links: [address],
})
const lamp = page({ '@type': 'Product', name: 'Lamp', offers: { price: 30, priceCurrency: 'GBP' } })

/** Small to write: many versions with many offers each, and these with many more. */
function madeOf(offers: number) {
  // References are short to write but multiply when followed: with 300 at each of three levels,
  // 300 × 300 × 300 is 27,000,000 inner offers.
  const references = (id: string) => Array(offers).fill({ '@id': id })
  return page(
    { '@type': 'Product', name: 'Lamp', hasVariant: references('version') },
    { '@id': 'version', name: 'Lamp, red', offers: references('offer') },
    { '@id': 'offer', price: 1, offers: references('inner') },
    { '@id': 'inner', price: 2, priceCurrency: 'GBP', url: '/red' },
  )
}

test('a page made to be read without end is given up, and others are read meanwhile and afterwards', async () => {
  // Three reads are one more than the two places, all on behalf of one person.
  const endless = onBehalfOf('stranger', () =>
    Promise.allSettled([1, 2, 3].map(() => readProduct(madeOf(300), 1_500))),
  )
  let read = 0
  let isOver = false
  void endless.then(() => (isOver = true))
  while (!isOver) {
    expect(await onBehalfOf('anna', () => readProduct(lamp))).toMatchObject({ name: 'Lamp', price: 30 })
    read++
  }
  // Counts lamps that were read before the last of the endless pages was over.
  expect(read).toBeGreaterThan(3)
  expect((await endless).map(({ status }) => status)).toEqual(['rejected', 'rejected', 'rejected'])
})

test('nobody is sent more than a browser would want', async () => {
  const offers = Array.from({ length: 200 }, (_, place) => ({ name: `${place} ${'long '.repeat(1_600)}` }))
  const endless = page({ '@type': 'Product', name: 'Lamp', offers })
  // The long limit lets the size check end this read before the time does.
  await expect(readProduct(endless, 25_000)).rejects.toThrow('too much')
})
