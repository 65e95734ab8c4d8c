import { expect, test } from 'vitest'
import { createEmptyProductExtraction } from '~/app/products/links/product-extraction'
import { noDebug } from '~/app/products/lookup/lookup-result'
import { parseSharedTextToGifts } from '../shared-text/gift-draft'
import {
  type ImportQueueRow,
  importPrice,
  mergeIntoQueue,
  pickRowsToFetch,
  textWithoutRoom,
  toQueueRows,
} from './import-queue'
import { pastedGifts } from './listed-gifts'
import { foundDetails } from './use-import-queue'

const rows = (text: string) => toQueueRows(parseSharedTextToGifts(text), 'bulk_import')
const links = (from: number, to: number) =>
  Array.from({ length: to - from }, (_, at) => `https://shop.example/${from + at}`).join('\n')

test('a gift joins the queue once, while there is room', () => {
  const queue = mergeIntoQueue([], rows(links(0, 40)))
  expect(queue).toHaveLength(30)
  expect(mergeIntoQueue(queue, rows(links(40, 45)))).toEqual(queue)
  const first = mergeIntoQueue([], rows('https://shop.example/a?utm_source=x'))
  expect(mergeIntoQueue(first, rows('https://shop.example/a#reviews'))).toEqual(first)
  const ids = mergeIntoQueue(queue.slice(0, 2), rows(links(0, 4).replace('/1', '/one'))).map(({ id }) => id)
  expect(new Set(ids).size).toBe(ids.length)
})

test('a late answer leaves alone what was typed, and what an import said', () => {
  const [asked] = rows('Kite https://shop.example/kite') as [ImportQueueRow]
  const answer = {
    ...createEmptyProductExtraction('', ''),
    ok: true,
    status: 'success',
    name: 'Red kite',
  } as const
  const product = { ...answer, price: 9, currency: 'GBP', error: null, message: null, debug: noDebug('') }
  const now = { ...asked, state: 'loading', price: '8' } as const
  expect(foundDetails(asked, now, product)).toMatchObject({ name: 'Red kite', state: 'ready' })
  expect(foundDetails(asked, now, product)).not.toHaveProperty('price')
  const refused = { ...now, state: 'check', message: 'Check the price before importing this gift.' } as const
  expect(foundDetails(asked, refused, product)).toEqual({ name: 'Red kite', retailer: 'Shop' })
})

test('what finds no room can be pasted again, with its price', () => {
  const queue = mergeIntoQueue([], rows(links(0, 30)))
  const found = [
    ...rows(links(28, 32)),
    ...toQueueRows(pastedGifts('Scarf\n£12\n2 x Mugs £8'), 'bulk_import'),
  ]
  const left = textWithoutRoom(queue, found)
  expect(left.split('\n')).toEqual([...links(30, 32).split('\n'), 'Scarf £12', 'Mugs £8'])
  expect(pastedGifts('Scarf £12\nMugs £8').map(({ name, price }) => [name, price])).toEqual([
    ['Scarf', '12'],
    ['Mugs', '8'],
  ])
  expect(textWithoutRoom(queue, queue)).toBe('')
})

test('three links at most are looked up at a time', () => {
  const queue = rows(links(0, 5))
  expect(pickRowsToFetch(queue).map(({ url }) => url?.at(-1))).toEqual(['0', '1', '2'])
  const running = queue.map((row, at) => (at < 2 ? { ...row, state: 'loading' as const } : row))
  expect(pickRowsToFetch(running).map(({ url }) => url?.at(-1))).toEqual(['2'])
})

test.each([
  ['', null],
  ['24.5', 24.5],
  ['0', 0],
  ['£5', undefined],
  ['5,50', undefined],
  ['-1', undefined],
])('the price “%s” is saved as %s', (typed, price) => expect(importPrice(typed)).toBe(price))
