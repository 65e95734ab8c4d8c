import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { endNativeShare, readNativeShare, releaseNativeShare, storeNativeSharePayload } from './kept-shares'
import { firstSharedUrl, isRepeatedShare, normaliseNativeSharePayload, readShareIntent } from './native-share'
import { currentShareSession, finishNativeShareSession, getShareReceiver } from './share-receiver'

/** As in the phone app, whose part for shares writes down what it is asked. */
function phoneApp(plugin: object) {
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal('ToveraAppShell', { platform: 'android', native: true, plugins: { ShareReceiver: plugin } })
}

beforeEach(() => {
  const stored = new Map<string, string>()
  vi.stubGlobal('sessionStorage', {
    getItem: (name: string) => stored.get(name) ?? null,
    setItem: (name: string, text: string) => stored.set(name, text),
    removeItem: (name: string) => stored.delete(name),
  })
})
afterEach(() => void vi.unstubAllGlobals())

test('of what a phone hands over, only what we can keep is kept', () => {
  const share = normaliseNativeSharePayload({
    shareId: 'i'.repeat(90),
    title: ' ',
    text: 5,
    urls: [' https://a.example ', '', null, ...Array(30).fill('b')],
    streamUris: 'content://photo',
    receivedAt: '0',
  })
  expect(share).toEqual({ shareId: 'i'.repeat(80), urls: ['https://a.example', ...Array(19).fill('b')] })
  expect(normaliseNativeSharePayload(null)).toEqual({})
})

test.each([
  [{ htmlText: '<a href="https://a.example/1">Bear</a>', title: 'https://b.example' }, 'https://a.example/1'],
  [
    { url: 'Bear', text: 'Look (HTTPS://a.example/1).', htmlText: 'https://b.example' },
    'HTTPS://a.example/1',
  ],
  [
    { clipUris: ['content://photo', 'https://a.example'], clipTexts: ['https://b.example'] },
    'https://a.example',
  ],
  [{ text: 'ftp://a.example and https://' }, undefined],
])('the link of %j is %s', (share, link) => expect(firstSharedUrl(share)).toBe(link))

test('a share is one product to save, or something to sort', () => {
  const url = 'https://a.example'
  const isOneLink = (share: object) => readShareIntent(share)?.isOneLink
  expect([{ text: url }, { url, urls: [url] }].map(isOneLink)).toEqual([true, true])
  const others = [
    { url, streamUris: ['content://photo'] },
    { urls: [url, 'https://b.example'] },
    { title: 'Bear' },
  ]
  expect(others.map(isOneLink)).toEqual([false, false, false])
  expect(readShareIntent({ shareId: 'only', receivedAt: 5 })).toBeNull()
})

test('the same share within four seconds is a repetition', () => {
  const last = { fingerprint: 'bear', handledAt: 10_000 }
  expect([10_000, 14_000, 14_001, 9999].map((now) => isRepeatedShare(last, 'bear', now))).toEqual([
    true,
    true,
    false,
    false,
  ])
  expect(isRepeatedShare(last, 'kite', 10_000)).toBe(false)
  expect(isRepeatedShare(null, 'bear')).toBe(false)
})

test('the page that opens a share speaks with the phone about it, until both are done', async () => {
  const finishShareSession = vi.fn(async () => ({ finished: true }))
  const getSharedImageDataUrl = vi.fn(async () => undefined)
  phoneApp({ finishShareSession, getSharedImageDataUrl })
  const key = storeNativeSharePayload({ shareId: 'one', title: 'Bear' })
  expect(readNativeShare(key)).toEqual({ shareId: 'one', title: 'Bear' })
  expect(await getShareReceiver()?.getSharedImageDataUrl?.()).toEqual({})
  expect(getSharedImageDataUrl).toHaveBeenCalledWith({ shareId: 'one' })

  releaseNativeShare(key)
  expect(readNativeShare(key)).toBeNull()
  expect(await finishNativeShareSession()).toBe(true)
  expect(finishShareSession).toHaveBeenCalledWith({ shareId: 'one' })
  expect(currentShareSession()).toBeUndefined()
})

test('what is saved late ends its own share, not the one that came after it', async () => {
  const finishShareSession = vi.fn(async () => ({ finished: true }))
  phoneApp({ finishShareSession })
  const keys = ['one', 'two'].map((shareId) => storeNativeSharePayload({ shareId, title: 'Bear' }))
  for (const key of keys) readNativeShare(key)
  await endNativeShare(keys[0])
  await endNativeShare(keys[0])
  expect(finishShareSession.mock.calls).toEqual([[{ shareId: 'one' }]])
  expect(currentShareSession()).toEqual({ shareId: 'two' })
})

test('a share that the phone would not end counts as unfinished', async () => {
  phoneApp({ finishShareSession: async () => Promise.reject(new Error('closed')) })
  expect(await finishNativeShareSession('one')).toBe(false)
  phoneApp({})
  expect(await finishNativeShareSession('one')).toBe(false)
  vi.stubGlobal('ToveraAppShell', undefined)
  expect(getShareReceiver()).toBeNull()
})

test('a tab that stores nothing keeps the last twenty shares in memory', () => {
  vi.stubGlobal('sessionStorage', undefined)
  const keys = Array.from({ length: 21 }, (_, index) => storeNativeSharePayload({ title: `Gift ${index}` }))
  expect(readNativeShare(keys[0])).toBeNull()
  expect(readNativeShare(keys[1])).toEqual({ title: 'Gift 1' })
})
