import { setImmediate, setTimeout } from 'node:timers/promises'
import { expect, test } from 'vitest'
import { onBehalfOf, takingTurns } from './turns'

test('a page waits for one question of somebody who asks a lot, however often it asks', async () => {
  const inTurn = takingTurns(1)
  let answered = 0
  const lot = Array.from({ length: 12 }, () =>
    onBehalfOf('a lot', () => inTurn(() => setTimeout(100).then(() => answered++))),
  )
  while (answered < 3) await setTimeout(10)
  const before = answered
  for (let questions = 0; questions < 10; questions++) await onBehalfOf('page', () => inTurn(async () => {}))
  expect(answered - before).toBeLessThanOrEqual(1)
  await Promise.all(lot)
})

test('a page does not wait for each of many who ask a lot, at every step anew', async () => {
  const inTurn = takingTurns(1)
  let answered = 0
  const lots = Array.from({ length: 50 }, (_, place) =>
    onBehalfOf(`a lot ${place % 10}`, () => inTurn(() => setTimeout(30).then(() => answered++))),
  )
  while (answered < 10) await setTimeout(10)
  const before = answered
  for (let steps = 0; steps < 8; steps++) await onBehalfOf('page', () => inTurn(async () => {}))
  expect(answered - before).toBeLessThan(20)
  await Promise.all(lots)
})

test('nobody takes all places', async () => {
  const inTurn = takingTurns(4)
  const endings: (() => void)[] = []
  const endless = Array.from({ length: 10 }, () =>
    onBehalfOf('endless', () => inTurn(() => new Promise<void>((end) => endings.push(end)))),
  )
  for (const other of ['one', 'another'])
    expect(await onBehalfOf(other, () => inTurn(async () => other))).toBe(other)
  while (endings.length > 0) {
    endings.shift()?.()
    await setTimeout()
  }
  await Promise.all(endless)
})

test('a request that arrives is heard before all who are in line are served', async () => {
  const inTurn = takingTurns(1)
  let served = 0
  const line = Array.from({ length: 100 }, () => inTurn(async () => served++))
  // However fast the machine is: between two of them, not after a time.
  await setImmediate()
  expect(served).toBeLessThan(100)
  await Promise.all(line)
})
