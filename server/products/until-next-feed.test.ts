import { expect, test, vi } from 'vitest'
import { testDatabase } from '~/tests/database'
import { asOwner } from '~/tests/household'
import { readSettings } from '../settings'
import { untilNextFeed } from './until-next-feed'

test('what all visitors see alike is found once, until a feed is read or its time is over', async () => {
  globalThis.toveraService = Promise.resolve({ settings: readSettings({}), database: await testDatabase() })
  const find = vi.fn(async () => ({}))
  const [lasting, brief] = [untilNextFeed(find), untilNextFeed(find, 0)]
  const first = await lasting()
  expect(await Promise.all([lasting(), lasting()])).toEqual([first, first])
  expect(find).toHaveBeenCalledTimes(1)

  await asOwner((query) =>
    query(`insert into feed_reads (feed, read_at, whole) values ('offers', now(), true)`),
  )
  await lasting()
  expect(find).toHaveBeenCalledTimes(2)
  await brief()
  await brief()
  expect(find).toHaveBeenCalledTimes(4)

  find.mockRejectedValueOnce(new Error('The database is gone.'))
  const failing = untilNextFeed(find)
  await expect(failing()).rejects.toThrow('gone')
  await expect(failing()).resolves.toEqual({})
})
