/*
 * Reads one household again and again through a real query client over a mocked backend, to check
 * that unchanged gifts keep their object identity.
 */
import { QueryClient } from '@tanstack/react-query'
import { expect, test, vi } from 'vitest'
import { readRows } from '~/app/core/backend/data'
import { itemsQueryOptions } from './read-gifts'

vi.mock('~/app/core/backend/data')

test('a household that is read again only gets new objects for what changed', async () => {
  const client = new QueryClient()
  const read = (names: string[]) => {
    const rows = names.map((name, number) => ({ id: `${number}`, name, tags: ['tag'], item_recipients: [] }))
    vi.mocked(readRows).mockResolvedValueOnce(rows as never)
    // A stale time of zero makes each call fetch again; with the thirty seconds of the options,
    // the second read would come from the cache.
    return client.fetchQuery({ ...itemsQueryOptions('household'), staleTime: 0 })
  }
  const first = await read(['Scarf', 'Teapot'])
  expect(await read(['Scarf', 'Teapot'])).toBe(first)

  const changed = await read(['Scarf', 'Mug'])
  expect(changed.map(({ name }) => name)).toEqual(['Scarf', 'Mug'])
  expect(changed[0]).toBe(first[0])
  expect(await read(['Scarf'])).toHaveLength(1)
})
