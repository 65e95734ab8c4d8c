import { expect, test, vi } from 'vitest'
import { fetchAllPages } from './fetch-all-pages'

const listOf = (count: number) => Array.from({ length: count }, (_, index) => `gift ${index}`)
const reading = (rows: string[]) => vi.fn(async (from: number, to: number) => rows.slice(from, to + 1))

test.each([0, 1, 499, 500, 501, 1500, 20_000])('a list of %i comes whole and in order', async (count) => {
  const rows = listOf(count)
  expect(await fetchAllPages(reading(rows), String)).toEqual(rows)
})

test('a short list costs one request, a long one few rounds', async () => {
  const short = reading(listOf(499))
  await fetchAllPages(short, String)
  expect(short).toHaveBeenCalledOnce()

  let [open, most] = [0, 0]
  const long = reading(listOf(10_000))
  await fetchAllPages(async (from, to) => {
    most = Math.max(most, ++open)
    await new Promise((done) => setTimeout(done))
    open--
    return long(from, to)
  }, String)
  expect(most).toBe(8)
})

test('a row that moved between two pages comes once', async () => {
  const pages = [['a', 'b'], ['b', 'c'], []]
  expect(await fetchAllPages(async (from) => pages[from / 2] ?? [], String, 2)).toEqual(['a', 'b', 'c'])
})

test('a read that gets nowhere ends in words', async () => {
  await expect(fetchAllPages(async () => ['a', 'b'], String, 2)).rejects.toThrow('did not advance')
  await expect(fetchAllPages(async () => [], String, 0)).rejects.toThrow('positive integer')
})
