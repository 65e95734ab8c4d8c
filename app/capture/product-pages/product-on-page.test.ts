import { readFileSync } from 'node:fs'
import { expect, test } from 'vitest'
import { textOf } from '~/server/outside/text-of'
import { productOnPage } from './product-on-page.server'
import { readPage } from './read-page.server'
import expected from './shop-pages/expected.json'

const address = 'https://www.shop.example/product'

async function product(html: string, link = address) {
  return productOnPage(await readPage(html), link, [link])
}

test.each(Object.entries(expected))('%s is read as its shop means it', async (file, expected) => {
  const found = await product(textOf(readFileSync(`${import.meta.dirname}/shop-pages/${file}`)))
  expect({
    ...found,
    images: found.images.length,
    variants: found.variantOffers.length,
    options: Object.fromEntries(found.availableOptions.map(({ name, values }) => [name, values])),
  }).toMatchObject(expected)
})
