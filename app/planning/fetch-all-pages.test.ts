/*
 * Checks that a list read in pages comes whole, in order and without repeats, in few requests, and
 * that a read which cannot succeed ends in an error.
 */
import { expect, test, vi } from 'vitest'
import { BackendError } from '~/app/core/backend/backend-error'
import { fetchAllPages } from './fetch-all-pages'

const listOf = (count: number) => Array.from({ length: count }, (_, index) => `gift ${index}`)
/**
 * Both ends of the range count, hence the "+ 1" for slice.
 */
const reading = (rows: string[]) => vi.fn(async (from: number, to: number) => rows.slice(from, to + 1))

test.each([0, 1, 499, 500, 501, 1500, 20_000])('a list of %i comes whole and in order', async (count) => {
  const rows = listOf(count)
  expect(await fetchAllPages(reading(rows), String)).toEqual(rows)
})

// The first page holds 500 and later ones 1000: 2400 rows come as 500, 1000 and 900, and the short
// page ends the read.
test.each([
  [499, 1],
  [2400, 3],
  [5000, 6],
  [20_000, 21],
])('a list of %i costs few requests, none for nothing', async (count, requests) => {
  const read = reading(listOf(count))
  await fetchAllPages(read, String)
  expect(read).toHaveBeenCalledTimes(requests)
})

test('a row that moved between two pages comes once', async () => {
  const read = async (from: number) => (from === 0 ? ['a', 'b'] : ['b', 'c'])
  expect(await fetchAllPages(read, String, 2)).toEqual(['a', 'b', 'c'])
})

test('a list of long rows comes in as many answers as it needs', async () => {
  const rows = listOf(1000)
  const holding = (most: number) =>
    vi.fn(async (from: number, to: number) => {
      if (to - from >= most) throw new BackendError('Too much.', { code: '54000' })
      return rows.slice(from, to + 1)
    })
  // 500 and 125 are refused, then 32 fits: two failures and 32 pages make 34 calls.
  const read = holding(100)
  expect(await fetchAllPages(read, String)).toEqual(rows)
  expect(read.mock.calls.length).toBeLessThan(40)
  // Even a single row is refused, so the error comes through.
  await expect(fetchAllPages(holding(0), String)).rejects.toThrow('Too much')
})

test('a read that gets nowhere ends in words', async () => {
  await expect(fetchAllPages(async (from, to) => Array(to - from + 1).fill('a'), String, 2)).rejects.toThrow(
    'did not advance',
  )
  await expect(fetchAllPages(async () => [], String, 0)).rejects.toThrow('positive integer')
})
