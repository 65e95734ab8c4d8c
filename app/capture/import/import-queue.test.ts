import { expect, test } from 'vitest'
import { parseSharedTextToGifts } from '../shared-text/gift-draft'
import { importPrice, mergeIntoQueue, pickRowsToFetch, toQueueRows } from './import-queue'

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
