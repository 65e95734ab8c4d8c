/*
 * Checks the way from a picture to the parsed details of a receipt, with the phone's recogniser
 * stubbed as a global. phoneReads decides what that recogniser answers, and read then sends a tiny
 * JPEG data URL through the real reader. The last two tests pin how boxes of text become lines and
 * how the bytes in a data URL are counted.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { jpegDataUrlByteLength, readReceiptOnDevice } from './read-receipt-on-device'
import { linesOf, textRecognition } from './text-recognition'

const imageDataUrl = 'data:image/jpeg;base64,AAAA'
const read = (image = imageDataUrl) => readReceiptOnDevice({ data: { imageDataUrl: image } })

/** As in the phone apps. */
function phoneReads(text: () => unknown) {
  vi.stubGlobal('window', globalThis)
  // text is called only when a picture is recognised, so an answer that throws rejects the
  // recogniser's promise instead of failing the set-up.
  const ShareReceiver = { recognizeImageDataUrl: async () => ({ text: text() }) }
  vi.stubGlobal('ToveraAppShell', { plugins: { ShareReceiver } })
}

afterEach(() => void vi.unstubAllGlobals())

test('a browser that reads no text says so', async () => {
  expect(textRecognition()).toBeNull()
  expect(await read()).toMatchObject({ ok: false, status: 'unavailable' })
})

test('the phone app reads what a receipt says', async () => {
  phoneReads(() => 'ACME STORES\n24/12/2024\nSocks £4.99\nTotal £4.99')
  expect(await read()).toMatchObject({
    ok: true,
    retailer: 'ACME STORES',
    purchaseDate: '2024-12-24',
    total: 4.99,
  })
  // The stub would answer the same for a PNG; the refusal comes earlier, from the size check,
  // which finds no JPEG and counts 0 bytes.
  expect(await read('data:image/png;base64,AAAA')).toMatchObject({ ok: false, status: 'couldnt_verify' })
})

test.each([
  ['nothing', () => undefined],
  [
    'an error',
    () => {
      throw new Error('out of memory')
    },
  ],
])('a phone that answers %s has not read the receipt', async (_what, answer) => {
  phoneReads(answer)
  expect(await read()).toMatchObject({ ok: false, status: 'couldnt_verify' })
})

test('texts that stand level with each other are one line of the receipt', () => {
  const text = (rawValue: string, left: number, top: number) => ({
    rawValue,
    boundingBox: { left, top, bottom: top + 20 },
  })
  // Sorted by top, Socks (100) opens a line with its middle at 110, so £4.99 at 102 joins it and
  // Total at 140 opens the next.
  expect(linesOf([text('£4.99', 300, 102), text('Total', 10, 140), text('Socks', 10, 100)])).toEqual([
    'Socks £4.99',
    'Total',
  ])
})

test.each([
  ['data:image/jpeg;base64,AAAA', 3],
  ['data:image/jpeg;base64,AA==', 1],
  ['data:image/jpeg;base64,', null],
  ['data:image/png;base64,AAAA', null],
])('%s holds %s bytes', (dataUrl, bytes) => expect(jpegDataUrlByteLength(dataUrl)).toBe(bytes))
