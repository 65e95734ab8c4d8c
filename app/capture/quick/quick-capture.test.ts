/*
 * Tests how a gift is captured, from the parameters of a visit to the values that are saved. The
 * helpers build real forms and share contexts, and each case overrides just what it is about, so
 * the defaults matter: a web share of one scarf link, and a successful lookup that found nothing.
 * Most checks compare part of an object, so fields that aren't listed may change unnoticed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { createEmptyProductExtraction, type VariantOffer } from '~/app/products/links/product-extraction'
import { noDebug, type ProductExtractionResult } from '~/app/products/lookup/lookup-result'
import { person } from '~/tests/examples'
import {
  captureFormFor,
  chooseOccasion,
  destinationLabel,
  enterLink,
  needsPerson,
  nextCaptureForm,
  obstacleTo,
  type QuickCaptureForm,
  resolveCaptureName,
} from './capture-form'
import { capturedGift } from './captured-gift'
import { carryTrackingParamsToVariant } from './marketplace-link'
import { fillInProduct, selectProductOption } from './product-answer'
import { type QuickCaptureParams, shareContextOf } from './share-context'

// One test replaces the global configuration, which would otherwise reach the tests after it.
afterEach(() => vi.unstubAllGlobals())

const link = 'https://shop.example/products/blue-scarf'
const shared = (params: QuickCaptureParams = { url: link, source: 'web_share' }) =>
  shareContextOf(params, null)
/**
 * Starts from the form a visit really gets, so name and link are already filled from the scarf
 * link unless a case overrides them.
 */
const formWith = (about: Partial<QuickCaptureForm> = {}, params?: QuickCaptureParams) => ({
  ...captureFormFor(shared(params)),
  ...about,
})

const answer = (about: Partial<ProductExtractionResult>): ProductExtractionResult => ({
  ...createEmptyProductExtraction(link, link),
  ok: true,
  status: 'success',
  error: null,
  message: null,
  debug: noDebug(link),
  ...about,
})

// A link inside a text counts as well, and a bookmarklet brings a link without being a share.
test.each<[QuickCaptureParams, object]>([
  [{}, { source: 'quick_capture', isShare: false, link: null, title: '' }],
  [{ url: link }, { source: 'shared_link', isShare: true, showsSaved: true, title: 'Blue Scarf' }],
  [
    { url: link, source: 'bookmarklet' },
    { isShare: false, showsSaved: false },
  ],
  [
    { text: `Soft ${link}`, nativeShareKey: 'k' },
    { source: 'android_share', showsSaved: false, link },
  ],
])('a visit with %j', (params, share) => expect(shared(params)).toMatchObject(share))

// The price becomes text, the first of two images becomes the photo, and the time of checking is
// kept because the confidence is high.
test('the page of a shop fills in what nobody entered', () => {
  const found = { name: 'Scarf', price: 20.5, currency: 'GBP', priceConfidence: 'high', images: ['a', 'b'] }
  const reply = answer({ ...found, description: 'Soft', checkedAt: '2026-12-23T10:00:00.000Z' })
  expect(fillInProduct(formWith(), reply, link)).toMatchObject({
    name: 'Scarf',
    description: 'Soft',
    price: '20.5',
    productImage: 'a',
    retailer: 'Shop',
    priceCheckedAt: reply.checkedAt,
  })
  // Touched fields that are empty stay empty: a cleared description isn't filled in again.
  const own = { name: 'For Mum', description: '', price: '', retailer: 'Market', productImage: null }
  const touched = { name: true, description: true, price: true, retailer: true, photo: true } as const
  expect(fillInProduct(formWith({ ...own, touched }), reply, link)).toMatchObject(own)
})

test.each<[Partial<ProductExtractionResult>, RegExp]>([
  [{ name: 'Scarf', price: 9, currency: 'EUR' }, /^Product found. Add the GBP price/],
  [{ status: 'failed' }, /couldn't check the product details/],
  [{ status: 'selection_required', message: 'Which size?' }, /^Which size\?$/],
  [{ status: 'partial', name: 'Scarf' }, /^Some product details were found/],
  // A shop that let nobody in told nothing.
  [{ status: 'blocked' }, /couldn't check the product details/],
])('%j is told, and never makes up a price', (reply, message) => {
  // Even the 9 EUR that was found leaves the price empty, as the field holds pounds.
  const { price, statusMessage } = fillInProduct(formWith(), answer(reply), link)
  expect([price, statusMessage]).toEqual(['', expect.stringMatching(message)])
})

/**
 * Has an empty list of images, so the photo has to come from the single image.
 */
const offer = (size: string, about: Partial<VariantOffer> = {}): VariantOffer => ({
  options: { Size: size },
  url: `${link}?size=${size.replace(' ', '')}`,
  price: 30,
  currency: 'GBP',
  images: [],
  image: 'large.jpg',
  ...about,
})
/**
 * The two values stay the same whatever offers are passed in.
 */
const sizes = (...variantOffers: VariantOffer[]) => ({
  variantOffers,
  availableOptions: [{ name: 'Size', values: ['50 ml', '100 ml'] }],
})

test('a link that may have lost the size asks for it', () => {
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', { searchShareHost: 'share.example' })
  // The answer names 50 ml itself, yet that choice is dropped for the search engine's link and
  // kept for the shop's own.
  const reply = answer({ ...sizes(offer('50 ml'), offer('100 ml')), selectedOptions: { Size: '50 ml' } })
  expect(fillInProduct(formWith(), reply, 'https://share.example/x').selectedOptions).toEqual({})
  expect(fillInProduct(formWith(), reply, link).selectedOptions).toEqual({ Size: '50 ml' })
})

test('choosing a version takes its price, photo and link', () => {
  const form = formWith({
    name: 'Scent 50ml',
    priceCheckedAt: 'now',
    ...sizes(offer('50 ml'), offer('100 ml')),
  })
  expect(selectProductOption(form, 'Size', '100 ml')).toMatchObject({
    name: 'Scent 100 ml',
    price: '30',
    productImage: 'large.jpg',
    priceCheckedAt: null,
    productUrl: `${link}?size=100ml`,
    variantPending: true,
  })
  // Its own page is about nothing else, and somebody may have pressed the wrong one.
  const chosen = selectProductOption(form, 'Size', '100 ml')
  // This answer lists no options, so offers and choice survive only because the form was still
  // pending. With the mark cleared, the other size can be picked from them.
  const read = { ...fillInProduct(chosen, answer({ name: 'Scent' }), link), variantPending: false }
  expect(read.selectedOptions).toEqual({ Size: '100 ml' })
  expect(selectProductOption(read, 'Size', '50 ml').productUrl).toBe(`${link}?size=50ml`)
  // Differs just in case and a trailing space, so both offers match and neither is taken.
  const several = { ...form, ...sizes(offer('100 ml'), offer('100 ML ')) }
  expect(selectProductOption(several, 'Size', '100 ml')).toMatchObject({
    name: 'Scent 50ml',
    productUrl: link,
    statusMessage: 'Choose the remaining product option so Tovera can match it exactly.',
  })
  // Whichever was chosen last.
  const scents = ['Fig', 'Rose'].map((scent) =>
    offer('100 ml', { options: { Size: '100 ml', Scent: scent } }),
  )
  // Size alone leaves two scents. Once Fig settles it, the name must still get the size, not the
  // value picked last.
  const sized = selectProductOption({ ...form, ...sizes(...scents) }, 'Size', '100 ml')
  expect(selectProductOption(sized, 'Scent', 'Fig').name).toBe('Scent 100 ml')
  // The old price of 12 has to go, since this offer is in EUR, and without a link there is no page
  // to wait for.
  const here = { ...form, ...sizes(offer('100 ml', { url: null, currency: 'EUR' })), price: '12' }
  expect(selectProductOption(here, 'Size', '100 ml')).toMatchObject({ price: '', variantPending: false })
})

test('another link forgets what the page of the last one told', () => {
  const page = { name: 'Scarf', description: 'Soft', price: 20, currency: 'GBP', images: ['scarf.jpg'] }
  const before = fillInProduct(formWith(), answer(page), link)
  const other = 'https://other.example/'
  expect(enterLink(before, other)).toMatchObject({
    name: '',
    description: '',
    price: '',
    productImage: null,
    retailer: 'Other',
  })
  // The touched name and price outlive the change of link, although the price came from the old
  // page.
  const own = { ...before, name: 'For Mum', touched: { name: true, price: true } } as const
  expect(enterLink(own, other)).toMatchObject({ name: 'For Mum', price: '20' })
  // The app that shared it said so.
  expect(enterLink(formWith(), other).name).toBe('Blue Scarf')
})

const page = 'https://www.notonthehighstreet.com/maker/product/blue-scarf'

test('a version of a marketplace gift keeps who led to it', () => {
  // The variant has its own cks, so 9 stays and just awc is added. The colour says nothing about
  // where somebody came from, and the slash at the end doesn't make it another page.
  const carry = (variant: string) => carryTrackingParamsToVariant(`${page}?awc=1&cks=2&colour=red`, variant)
  expect(carry(`${page}/?cks=9`)).toBe(`${page}/?cks=9&awc=1`)
  // The first two already name their own source, and the third is another product.
  for (const own of [`${page}?awc=7`, `${page}?sv1=affiliate`, `${page}-red`]) expect(carry(own)).toBe(own)
  // On its own, cks isn't taken as a sign of an affiliate click, so nothing is carried.
  expect(carryTrackingParamsToVariant(`${page}?cks=2`, page), 'nobody led there').toBe(page)
})

/**
 * Only Mum has a birthday, which the birthday test needs.
 */
const rooms = [
  person({ id: 'mum', name: 'Mum', birthday_day: 1, birthday_month: 3 }),
  person({ id: 'dad', name: 'Dad' }),
]
const saved = (about: Partial<QuickCaptureForm>, params?: QuickCaptureParams) => {
  const share = shared(params)
  return capturedGift({ form: formWith(about, params), share, rooms, activeChristmasYear: 2026 })
}

test('a captured gift joins its people, or waits where it will be found', () => {
  // The id that belongs to nobody is dropped, and the others keep the order in which they were
  // chosen.
  expect(saved({ roomIds: ['dad', 'gone', 'mum'], giftType: 'main_present' })).toMatchObject({
    to: 'plan',
    roomIds: ['dad', 'mum'],
    name: 'Blue Scarf',
    values: {
      is_stash: false,
      gift_type: 'main_present',
      gift_year: 2026,
      tags: ['capture_source:web_share'],
    },
  })
  // A price that can't be read as a number is saved as null instead of stopping the save. With
  // nobody chosen, the gift goes to the stash and the inbox.
  expect(saved({ price: 'about ten' })).toMatchObject({
    values: {
      is_stash: true,
      price: null,
      actual_price: null,
      enrichment_status: 'pending',
      tags: ['gift_inbox', 'capture_source:web_share'],
    },
  })
  // Something already bought goes to the stash without the inbox tag.
  const bought = { status: 'bought', price: '15', paidPrice: '12.50' } as const
  expect(saved(bought)).toMatchObject({
    values: { is_stash: true, price: 15, actual_price: 12.5, tags: ['capture_source:web_share'] },
  })
  // The long form has one price.
  expect(saved(bought, {})).toMatchObject({ values: { actual_price: 15, enrichment_status: null } })
})

test('a gift for a wedding and a wish of my own say what those need', () => {
  // The id of the occasion follows the colon: custom:wedding is saved under wedding.
  const wedding = formWith({ roomIds: [], occasionChoice: 'custom:wedding' })
  expect(needsPerson(wedding)).toBe(true)
  expect(saved({ ...wedding, roomIds: ['mum'] })).toMatchObject({
    to: 'occasion',
    occasionId: 'wedding',
    input: { roomIds: ['mum'], recipientMode: 'joint', values: { quantity: 1, gift_type: null } },
  })
  expect(saved({ wishlistSelected: true, description: ' Blue ', notes: 'Size M' })).toMatchObject({
    to: 'wishlist',
    wish: { notes: 'Blue\n\nSize M', productUrl: link },
  })
})

test('people read where a gift goes before they save it', () => {
  const about = { people: rooms, occasions: [{ id: 'wedding', name: 'Wedding' }] }
  const label = (form: Partial<QuickCaptureForm>) => destinationLabel(formWith(form), about)
  // Names follow the order of the people, not that of the choice: dad, mum reads Mum + Dad.
  expect([
    label({ roomIds: ['dad', 'mum'] }),
    label({ roomIds: ['dad'], occasionChoice: 'birthday' }),
    label({ roomIds: [], occasionChoice: 'custom:wedding' }),
    label({ status: 'bought' }),
  ]).toEqual([
    'Mum + Dad · Christmas',
    'Dad · Birthday',
    'Choose who it is for · Wedding',
    'Gift Stash · decide who later',
  ])
})

test('a birthday has one person, and the next gift keeps the occasion', () => {
  // The first person chosen stays, and the Santa type falls back to any.
  const form = chooseOccasion(formWith({ roomIds: ['mum', 'dad'], giftType: 'from_santa' }), 'birthday')
  expect(form).toMatchObject({ roomIds: ['mum'], giftType: 'any' })
  expect([form, { ...form, roomIds: ['dad'] }].map((form) => obstacleTo(form, rooms))).toEqual([
    undefined,
    "Add Dad's birthday to their profile first.",
  ])
  // The recipient of the shopping trip is there again for the next gift, while a plain share
  // starts with nobody.
  const shop = shared({ flow: 'shop', recipient: 'mum' })
  expect(nextCaptureForm(form, shop)).toMatchObject({
    occasionChoice: 'birthday',
    roomIds: ['mum'],
    name: '',
  })
  expect(nextCaptureForm(form, shared()).roomIds).toEqual([])
})

// The name comes first, then the first line of the description that isn't blank, then the link. An
// address without a path gives no name, which leaves 'Gift idea'.
test.each([
  [{ name: ' Scarf ' }, 'Scarf'],
  [{ name: '', description: '\nBlue one\nfor winter' }, 'Blue one'],
  [{ name: '', description: '' }, 'Blue Scarf'],
  [{ name: '', description: '', productUrl: 'https://shop.example' }, 'Gift idea'],
])('%j is called "%s"', (entered, name) => expect(resolveCaptureName(formWith(entered))).toBe(name))
