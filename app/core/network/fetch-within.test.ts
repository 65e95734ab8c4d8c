import { afterEach, expect, test, vi } from 'vitest'
import { resultOf } from '~/app/planning/saving/save-result'
import { noConnection } from '../backend/backend-error'
import { post } from '../backend/post'

vi.mock('../backend/kept-sign-in')

afterEach(() => {
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test('a save that never gets an answer ends, as one that may have been saved', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('__TOV_PUBLIC_CONFIG__', {})
  vi.stubGlobal(
    'fetch',
    (_address: string, { signal }: { signal: AbortSignal }) =>
      new Promise((_done, fail) => signal.addEventListener('abort', () => fail(signal.reason))),
  )
  const result = resultOf(() => post('/procedures/save'))
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await Promise.race([result, 'still waiting'])).toMatchObject({
    why: 'unconfirmed',
    error: noConnection(),
  })
})
