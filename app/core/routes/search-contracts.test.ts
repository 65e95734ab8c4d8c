/*
 * Matches addresses with the app's own router and compares the search parameters that the page
 * receives. Nothing is rendered, as matching alone runs the contracts. Depending on the page, a
 * wrong value is left out, replaced by an empty text, or gets the whole address refused.
 */
import { createMemoryHistory } from '@tanstack/react-router'
import { expect, test } from 'vitest'
import { getRouter } from '~/app/router'

/**
 * The recipient has to be a full id like this one: the row with 'anna' is refused.
 */
const person = '6a1f5a9e-4f0a-4f4b-9a53-2f1d0c9b7e11'

// A plus sign in a query stands for a space, so '+Toy+Shop+' arrives with spaces around it and is
// expected trimmed. Event titles end at 180 UTF-16 units. The mask emoji takes two, so after 179
// letters a plain cut would keep half of it; the row expects the 179 letters alone.
test.each([
  ['/offers?view=gifts&category=shoes&advent=1', { advent: true }],
  ['/offers?view=offers&shop=0123&category=toys', { view: 'offers', category: 'toys' }],
  ['/offers?shop=12345678901', {}],
  [`/offers?shop=3787&retailer=+Toy+Shop+`, { shop: '3787', retailer: 'Toy Shop' }],
  [`/offers?retailer=${'x'.repeat(101)}&subcategory=board-games`, { subcategory: 'board-games' }],
  ['/offers?retailer=+&subcategory=Board', {}],
  ['/shops?shop=3787&retailer=Toys', { shop: '3787' }],
  ['/shops?shop=toys', {}],
  ['/my-events?url=+https://example.org/a+&title=Panto', { url: 'https://example.org/a', title: 'Panto' }],
  [`/my-events?title=${'x'.repeat(200)}`, { url: '', title: 'x'.repeat(180) }],
  [`/my-events?title=${'x'.repeat(179)}🎭`, { url: '', title: 'x'.repeat(179) }],
  ['/my-events?url=https://example.org/a+b', { url: '', title: '' }],
  ['/my-events?url=javascript:alert(1)', { url: '', title: '' }],
  ['/my-events?url=https://anna@example.org', { url: '', title: '' }],
  ['/my-events?url=http://', { url: '', title: '' }],
  ['/year-in-review?year=2024&month=12', { year: 2024 }],
  ['/year-in-review', {}],
  ['/year-in-review?year=1899', 'refused'],
  ['/year-in-review?year=2024.5', 'refused'],
  ['/year-in-review?year=', 'refused'],
  [`/affordable-shopping?scope=birthday&recipient=${person}`, { scope: 'birthday', recipient: person }],
  ['/affordable-shopping', 'refused'],
  ['/affordable-shopping?scope=Christmas', 'refused'],
  ['/affordable-shopping?scope=christmas&recipient=anna', 'refused'],
  ['/quick-capture?title=2024&source=clipboard', { title: '2024', source: 'clipboard' }],
  ['/quick-capture?source=my-toaster', 'refused'],
  ['/quick-capture?shareChoice=event', 'refused'],
  ['/import-gifts?text=true&source=ios_share', { text: 'true', source: 'ios_share' }],
  ['/import-gifts?source=my-toaster', 'refused'],
  ['/share-choice?source=my-toaster&url=', { source: 'my-toaster', url: '' }],
  ['/search?q=007&view=returns&price=25_50', { q: '007', view: 'returns', price: '25_50' }],
  ['/search?sort=cheapest', 'refused'],
  ['/.lovable/oauth/consent?authorization_id=42', { authorization_id: '42' }],
  ['/.lovable/oauth/consent', { authorization_id: '' }],
])('%s', (address, expected) => {
  const router = getRouter()
  // A history in memory puts the router at the address without a browser, and the spread keeps its
  // other options.
  router.update({ ...router.options, history: createMemoryHistory({ initialEntries: [address] }) })
  // Matches run from the root down, so the last one is the page itself.
  const page = router.matchRoutes(router.latestLocation).at(-1)
  // `toEqual` treats a name set to undefined like a missing one, so parameters that were merely
  // blanked don't count here.
  expect(page?.searchError ? 'refused' : page?.search).toEqual(expected)
})
