/*
 * Checks how text is read from a picture and what people are told about one that was shared.
 * Browser features and the phone app are stubbed as globals, so no real picture is needed. Each
 * test sets up only the readers it wants to exist, and the hook after each test takes them away
 * again.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { dataUrlToImageFile, readImageText } from './read-image-text'
import { openSharedScreenshot } from './shared-screenshot'

/**
 * Both carry the same data, so only the declared type decides whether a gift can keep the picture.
 */
const png = 'data:image/png;base64,AAAA'
const tiff = 'data:image/tiff;base64,AAAA'

/** As in a browser that finds text on pictures. */
function browserReads(...texts: string[]) {
  // Handed back to the test so that it can check that the bitmap was closed.
  const picture = { close: vi.fn() }
  vi.stubGlobal('createImageBitmap', async () => picture)
  vi.stubGlobal(
    'TextDetector',
    class {
      detect = async () => texts.map((rawValue) => ({ rawValue }))
    },
  )
  return picture
}

// Without this the TextDetector of one test would live on in the next, which needs a browser that
// has none.
afterEach(() => void vi.unstubAllGlobals())

test('a browser reads each text of a picture as a line, and lets the picture go', async () => {
  // ' Kite ' is trimmed and the empty text dropped, which leaves two lines.
  const picture = browserReads(' Kite ', '', '£12')
  expect(await readImageText(new Blob(['picture']))).toBe('Kite\n£12')
  expect(picture.close).toHaveBeenCalled()
})

test('without a browser that reads, the phone app does, unless the picture is too large for it', async () => {
  vi.stubGlobal('window', globalThis)
  vi.stubGlobal(
    'FileReader',
    class {
      result = png
      /**
       * Calls onload at once, so the reading code has to set its handler before it starts to read.
       */
      readAsDataURL = () => this.onload()
      onload = () => {}
    },
  )
  expect(await readImageText(new Blob(['picture']))).toBe('')
  const ShareReceiver = { recognizeImageDataUrl: async () => ({ text: ' Kite ' }) }
  vi.stubGlobal('ToveraAppShell', { plugins: { ShareReceiver } })
  expect(await readImageText(new Blob(['picture']))).toBe('Kite')
  // One byte more than 10 × 1024 × 1024, with the phone app still able to answer: the size alone
  // leads to the empty text.
  expect(await readImageText(new Blob([new Uint8Array(10_485_761)]))).toBe('')
})

test('a shared picture becomes a photo only if a gift can keep it', async () => {
  // The type passed along wins over the png of the data URL, and is tidied first: ' image/JPG '
  // style spelling ends as image/jpeg.
  expect(await dataUrlToImageFile(png, 'image/JPG ')).toMatchObject({
    name: 'shared-gift-image',
    type: 'image/jpeg',
  })
  await expect(dataUrlToImageFile('data:text/html,hello')).rejects.toThrow('could not be read as an image')
  await expect(dataUrlToImageFile(tiff)).rejects.toThrow('Choose a JPG, PNG, WebP or GIF image.')
})

test.each([
  ['read by the phone', png, 'Kite', '', 'Text found on this device. The shared photo will be saved'],
  ['read here', png, '', 'Kite', 'Text found in the screenshot. The shared photo will be saved'],
  ['that nobody could read', png, '', '', 'Photo received and ready to save.'],
  [
    'that can only be read',
    tiff,
    'Kite',
    '',
    'the photo will not be saved: The shared photo cannot be saved.',
  ],
  ['that is gone', undefined, '', '', 'it could not be opened here.'],
  ['of which only the text is left', undefined, 'Kite', '', 'Review the product details, then add them'],
])('of a shared picture %s, people learn what becomes of it', async (_what, dataUrl, onPhone, here, said) => {
  // An empty text stands for a browser that can read but finds nothing.
  browserReads(here)
  const shared = await openSharedScreenshot({
    getSharedImageDataUrl: async () => ({ dataUrl }),
    recognizeSharedImageText: async () => ({ text: onPhone }),
  })
  expect(shared.status).toContain(said)
  expect(shared.text).toBe(onPhone || here)
  expect(!!shared.photo).toBe(dataUrl === png)
})
