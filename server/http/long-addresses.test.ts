/*
 * Counts pages in the order they are made, to show that a usual address doesn't queue behind long
 * ones.
 */
import { setImmediate } from 'node:timers/promises'
import { expect, test } from 'vitest'
import { longAddressInTurn } from './long-addresses'

test('a page is made before all those with endless addresses that were asked for earlier', async () => {
  let made = 0
  const asks = (letters: number) =>
    longAddressInTurn(new Request(`http://localhost:3000/?text=${'a'.repeat(letters)}`), async () => ++made)
  const endless = Array.from({ length: 50 }, () => asks(100_000))
  await setImmediate()
  // Behind all fifty, its number would be 51.
  expect(await asks(5_000)).toBeLessThan(50)
  expect(await Promise.all(endless)).toHaveLength(50)
})
