/*
 * Runs lookups, the filling of saved gifts and the phone apps' endpoint against a small shop on
 * this machine and a test database. The shop serves stored pages, plus a few made-up ones for
 * redirects, waiting rooms and missing products. Service, shop, origin and household are set up
 * once and shared by the tests, and the last test keeps asking until it is refused.
 */
import { readFileSync } from 'node:fs'
import { createServer, type Server } from 'node:http'
import type { AddressInfo } from 'node:net'
import { afterAll, beforeAll, expect, test } from 'vitest'
import type { Service } from '~/server/service'
import { readSettings } from '~/server/settings'
import { testDatabase } from '~/tests/database'
import { household } from '~/tests/household'
import { visitor } from '~/tests/visitor'
import { answerApp } from './answer-app.server'
import { enrichGift } from './enrich-gift.server'
import { lookUpProduct } from './look-up-product.server'

let service: Service
let shop: Server
/**
 * Known only once beforeAll has run, which is after the test tables are built. The tables
 * therefore hold paths, and the tests put the origin before them.
 */
let origin: string
let home: Awaited<ReturnType<typeof household>>

const pages = `${import.meta.dirname}/../pages/shop-pages`

beforeAll(async () => {
  shop = createServer(({ url = '/' }, page) => {
    // The query goes first, as the rest of the path names a file on disk.
    const path = url.replace(/\?.*/, '')
    // A 403 counts as a shop's refusal whatever the page says; a 404 does not, so that lookup is
    // failed and not blocked.
    const status = path === '/12-robot-check.html' ? 403 : path === '/gone' ? 404 : 200
    // Landing on the first page from a deeper link means that the product is gone.
    if (path === '/sold-out') return page.writeHead(302, { location: '/' }).end()
    page.writeHead(status, { 'content-type': 'text/html; charset=utf-8' })
    if (path === '/') return page.end('<title>Toys for everybody</title>')
    // Sent with status 200, so only its title gives it away as a check for robots.
    if (path === '/waiting-room') return page.end('<title>Just a moment...</title>')
    if (path === '/empty') return page.end('<p>£5</p>')
    page.end(path === '/gone' ? '<title>Not found</title>' : readFileSync(pages + path))
  })
  // Port 0 lets the system pick a free one, so the origin can be read only after the shop listens.
  await new Promise<void>((ready) => shop.listen(0, '127.0.0.1', ready))
  origin = `http://127.0.0.1:${(shop.address() as AddressInfo).port}`
  // The shop is on a loopback address, and this setting is what lookUpProduct passes to fetchPage
  // as the one origin to let through.
  service = { settings: readSettings({ TEST_SHOP_ORIGIN: origin }), database: await testDatabase() }
  // Lookups call service() themselves and take none as an argument, so the test's own is put here
  // for them.
  globalThis.toveraService = Promise.resolve(service)
  home = await household()
})
afterAll(() => shop.close())

const asked = new Request('http://localhost:3000')
const looksUp = (link: string) => lookUpProduct({ url: link }, asked, { userId: home.anna.id })

// The slippers have no price either, but a choice still to be made comes before partial. The robe
// only lacks its price.
test.each([
  ['01-product-offer.html', 'success', null, 'Wooden Fox Balance Game', 18.5],
  ['04-product-group.html', 'selection_required', null, 'Sheepskin Slippers', null],
  ['08-title-only.html', 'partial', null, 'Waffle Bath Robe, Size M', null],
  ['12-robot-check.html', 'blocked', 'page_blocked', null, null],
  ['waiting-room', 'blocked', 'page_blocked', null, null],
  ['gone', 'failed', 'page_unreadable', null, null],
  ['sold-out', 'failed', 'page_unreadable', null, null],
  ['empty', 'failed', 'product_missing', null, null],
])('%s is answered as %s', async (path, status, error, name, price) => {
  const answer = await looksUp(`${origin}/${path}?utm_source=mail`)
  // The tracking parameter is gone from the link, and a redirect within the same host leaves the
  // asked link in place.
  expect(answer).toMatchObject({ status, error, name, price, url: `${origin}/${path}` })
  // Rows without an error expect null here, as only blocked and failed have a message.
  expect(answer.message).toEqual(error && expect.stringContaining('The link is kept'))
})

test.each([
  ['http://169.254.169.254/latest', 'link_not_public'],
  ['not a link', 'link_malformed'],
])('%s is kept, and not opened', async (link, error) =>
  expect(await looksUp(link)).toMatchObject({ ok: false, status: 'failed', error, name: null, url: link }),
)

test('a link that would take seconds to tidy is neither opened nor sent back whole', async () => {
  // A million characters is far over the limit of 10,000, so the link is never parsed. The url and
  // the shared link are each cut to that length in the answer.
  const answer = await looksUp(`${origin}/01-product-offer.html?${'a&'.repeat(500_000)}`)
  expect(answer).toMatchObject({ error: 'link_malformed', name: null })
  expect(JSON.stringify(answer).length).toBeLessThan(50_000)
})

test('a saved gift gets from its page only what nobody has said', async () => {
  const { anna, mum } = home
  const fox = `${origin}/01-product-offer.html`
  // Saves a gift as Anna, enriches it and reads it again. The changed time shows that the update
  // ran, even where each value stays as it was.
  const enriched = async (values: object, sourceUrl = fox, selections = {}, isPictureRefused = false) => {
    const gift = await anna.adds({ enrichment_status: 'pending', ...values }, [mum])
    const about = { itemId: gift.id, sourceUrl, selections, isPictureRefused }
    await enrichGift(about, asked, { userId: anna.id })
    const now = await anna.sees(gift.id)
    expect(now.updated_at).not.toEqual(gift.updated_at)
    return now
  }
  // "Gift idea" is a placeholder, so the page's name replaces it. With a price found, both
  // enrichment columns end up null.
  expect(await enriched({ name: 'Gift idea' })).toMatchObject({
    name: 'Wooden Fox Balance Game',
    price: '18.5',
    brand: 'Quillbeck',
    description: 'Twelve beech animals to stack.',
    image: `${origin}/img/fox-1.jpg`,
    images: [`${origin}/img/fox-1.jpg`, `${origin}/img/fox-2.jpg`],
    enrichment_status: null,
    enrichment_error: null,
  })
  const own = {
    name: 'Fox',
    price: 12,
    brand: 'Ours',
    description: 'For Mum',
    image: 'https://a.example/fox',
  }
  // A picture of one's own also keeps the shop's pictures out, so images stays empty.
  expect(await enriched(own)).toMatchObject({ ...own, price: '12', images: [], enrichment_status: null })
  // The page says 18.5, but a bought gift's price is left alone while its other gaps are filled.
  expect(await enriched({ status: 'bought' })).toMatchObject({ price: null, brand: 'Quillbeck' })
  // A refused picture stops both picture columns and nothing else.
  expect(await enriched({}, fox, {}, true)).toMatchObject({ price: '18.5', image: null, images: [] })

  const slippers = `${origin}/04-product-group.html`
  // Without a size no single version fits, so the price stays open. "UK 7" fits exactly one, and
  // its 45 is taken.
  expect(await enriched({}, slippers)).toMatchObject({ price: null, enrichment_status: 'partial' })
  const size = { Size: 'UK 7' }
  expect(await enriched({}, slippers, size)).toMatchObject({ price: '45', selected_options: size })
  // Prices in a currency other than GBP are dropped, not converted.
  expect(await enriched({}, `${origin}/11-other-currency.html`)).toMatchObject({ price: null })
  expect(await enriched({}, `${origin}/gone`)).toMatchObject({
    enrichment_status: 'failed',
    enrichment_error: expect.stringContaining("couldn't read"),
  })
})

test('nobody changes a gift that is kept from them', async () => {
  const { anna, cleo, dad } = home
  const gift = await anna.adds({ name: 'Gift idea' }, [dad])
  const enriching = enrichGift(
    { itemId: gift.id, sourceUrl: `${origin}/01-product-offer.html`, selections: {} },
    asked,
    { userId: cleo.id },
  )
  // The gift is first read as Cleo, and finding no row throws before the page is fetched or
  // anything is written.
  await expect(enriching).rejects.toMatchObject({ code: '42501' })
  expect(await anna.sees(gift.id)).toEqual(gift)
})

test('the phone apps ask from their own origin, signed in and not without end', async () => {
  const phone = visitor(service, { origin: 'https://localhost' })
  const asks = (body: unknown) => answerApp(phone.request('/api/product-extract', body))
  const link = { url: `${origin}/01-product-offer.html` }
  const refused = await asks(link)
  expect([refused.status, await refused.json()]).toEqual([401, { error: 'Sign in first.' }])

  await phone.asks('guest')
  const answer = await asks(link)
  expect(answer.headers.get('access-control-allow-origin')).toBe('https://localhost')
  expect(await answer.json()).toMatchObject({ status: 'success', price: 18.5, debug: { directStatus: 200 } })
  // A url that is no string fails the schema, before any lookup begins.
  expect(await asks({ url: 5 })).toMatchObject({ status: 400 })

  // An empty link opens no page, yet it counts, because the attempt is counted before the link is
  // looked at. A failed lookup is still a 200 here, so other statuses come from refusals.
  const statuses = await Promise.all(
    Array.from({ length: 300 }, async () => (await asks({ url: '' })).status),
  )
  expect(statuses).toContain(200)
  expect(await asks(link)).toMatchObject({ status: 429 })
})
