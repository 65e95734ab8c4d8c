/*
 * Checks how a product gets its name from three sources: the words of a share, the end of a link
 * and the title of a page. The first tests take the share and the link each by itself. The others
 * weigh a page's title against both, against the shop's name, and against whether the page has a
 * price or is for one product.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { guessProductNameFromUrl } from './name-in-link'
import { nameByTitle } from './page-title'
import { cleanShareDescription, cleanShareTitle } from './share-title'

afterEach(() => vi.unstubAllGlobals())

test('a share is called by its words, not by its link or by what apps add', () => {
  // The title is a stock phrase, so the text is used. Only the first link is taken out, and double
  // spaces become one.
  expect(cleanShareTitle('Check this out!', 'Blue  scarf https://a.example https://b.example')).toBe(
    'Blue scarf https://b.example',
  )
  expect(cleanShareTitle('', 'I found this on Shop: Blue scarf for £20 https://a.example')).toBe('Blue scarf')
  expect(cleanShareTitle('take a look at this.', 'https://a.example')).toBe('')
  // A stock phrase with more words after it is kept whole.
  expect(cleanShareTitle('Check this out. It is blue.', null)).toBe('Check this out. It is blue.')
  // Without its link the description only repeats the title, so nothing is left.
  expect(cleanShareDescription('Blue scarf https://a.example', 'Blue scarf')).toBe('')
  expect(cleanShareDescription('Soft and warm https://a.example', 'Blue scarf')).toBe('Soft and warm')
})

// A number may follow the name, but another word may not. A lone number has no hyphen or
// underscore to split at, broken percent-encoding can't be decoded, and links with a user name or
// on an affiliate's subdomain are turned down.
test.each([
  ['https://shop.example/products/blue-WOOL_scarf/', 'Blue Wool Scarf'],
  ['https://shop.example/p/blue-scarf/8812', 'Blue Scarf'],
  ['https://shop.example/product/123', ''],
  ['https://shop.example/products/blue-scarf/reviews', ''],
  ['https://shop.example/products/%E0%A4%A-scarf', ''],
  ['https://anna@shop.example/products/blue-scarf', ''],
  ['https://www.click.example/products/blue-scarf', ''],
])('%s tells the name "%s"', (link, name) => {
  // Stubbed for each case, since afterEach takes it away again.
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', { affiliateHosts: ['click.example'] })
  expect(guessProductNameFromUrl(link)).toBe(name)
})

// A title counts when the share or the link bears it out, and a fuller name from the share wins,
// as with "40cm". The shop's own name is no product, even beside a share that names one.
test.each([
  ['Brass Lamp', 'Brass Lamp | Shop of lights', '', 'Brass Lamp'],
  ['Brass Lamp', 'Buy Brass Lamp online at Lights', '', 'Brass Lamp'],
  ['Brass Lamp', 'Brass Lamp 40cm', '', 'Brass Lamp 40cm'],
  ['Lights', 'Brass Lamp | Lights', '', ''],
  ['Please sign in', 'Brass Lamp', '', ''],
  ['Brass Lamp, 40 cm', '', 'Brass Lamp', 'Brass Lamp, 40 cm'],
  ['Made to last', '', 'Brass Lamp', ''],
  ['Brass Lamp', '', '', 'Brass Lamp'],
  ['Lights', '', '', ''],
  ['Loading…', '', '', ''],
  ['Lights & Lamps | Home', '', '', ''],
  ['Before you continue', '', '', ''],
])(
  'the title “%s” beside “%s” from the share and “%s” from the link names “%s”',
  (title, shared, inLink, name) =>
    expect(nameByTitle(title, { shared, inLink, shop: 'Lights' }, { isPriced: false, isForOne: true })).toBe(
      name,
    ),
)

test('a title that nothing else on the page or in the share confirms may be a slogan', () => {
  const known = { shared: '', inLink: '', shop: 'Lights' }
  // The same lack of proof is accepted below, where the page has a price and is for one product.
  expect(nameByTitle('Things for happy homes', known, { isPriced: false, isForOne: false })).toBe('')
  expect(nameByTitle('Make Your Own Lamp', known, { isPriced: true, isForOne: true })).toBe(
    'Make Your Own Lamp',
  )
})

// The title is only the shop's name, so the share's name stands in, without the shop at its end,
// and after it the link's. Without a price the same title and share gave nothing above.
test('a page with a price has a product, by the name that is known', () => {
  const known = { shared: 'Brass Lamp | Lights', inLink: '', shop: 'Lights' }
  expect(nameByTitle('Lights', known, { isPriced: true, isForOne: false })).toBe('Brass Lamp')
  expect(
    nameByTitle('Lights', { ...known, shared: '', inLink: 'Tin Lamp' }, { isPriced: true, isForOne: false }),
  ).toBe('Tin Lamp')
})
