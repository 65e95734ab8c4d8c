/*
 * Runs privateFiles against a mocked upload and a fake server, and checks the limits of
 * validateGiftPhotoFile. Each test starts with a new store, so no address or upload carries over
 * from the last.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { clearLocalSessionData } from '~/app/auth/clear-local-session-data'
import { uploadGiftFile } from '~/app/core/backend/files'
import { signIns } from '~/app/core/backend/sign-in'
import { guest } from '~/tests/examples'
import { validateGiftPhotoFile } from './photo-file'
import { GIFT_PHOTO_MAX_BYTES, isPhotoPath } from './photo-reference'
import { privateFiles } from './private-files'

// Vitest hoists this above the imports, so private-files gets the mocked upload as well.
vi.mock('~/app/core/backend/files')

/**
 * This id and the next are well-formed UUIDs because isPhotoPath checks them in the path.
 */
const anna = guest('0b7cf1f4-5a9b-4c0e-9f5d-0a3f3c1e2d47')
const home = '6a1f5a9e-4f0a-4f4b-9a53-2f1d0c9b7e11'
const jpeg = new File(['photo'], 'scarf.jpg', { type: 'image/jpeg' })

const signedUrls = vi.fn(async (references: string[]) =>
  Object.fromEntries(references.map((reference) => [reference, `/signed/${reference}`])),
)
/**
 * Answers that no gift uses the file, which makes removeIfUnused fail for a fresh upload.
 */
const cleanUp = vi.fn(async () => ({ ok: true, removed: true, inUse: false }))
let photos: ReturnType<typeof privateFiles>

beforeEach(() => {
  vi.useFakeTimers()
  vi.spyOn(signIns, 'currentUser').mockResolvedValue(anna)
  // Set anew each time, which also replaces the rejection that one test installs.
  vi.mocked(uploadGiftFile).mockResolvedValue({ path: '' })
  signedUrls.mockClear()
  photos = privateFiles({
    prefix: 'photo:',
    named: 'gift photo',
    short: 'photo',
    // Passes the file through, so the upload can be compared with the very same object.
    prepare: async (file) => file,
    signedUrls,
    cleanUp,
  })
})
afterEach(() => void vi.useRealTimers())

test('photos that are shown together are asked for together, and again before their address expires', async () => {
  const show = () =>
    Promise.all(['photo:1', 'photo:2', 'photo:1', 'https://a.test/b', null].map(photos.signedUrl))
  const shown = ['/signed/photo:1', '/signed/photo:2', '/signed/photo:1', 'https://a.test/b', null]
  expect(await show()).toEqual(shown)
  expect(await show()).toEqual(shown)
  // The second photo:1 shares the pending address of the first, and the other two values never
  // reach the server.
  expect(signedUrls.mock.calls).toEqual([[['photo:1', 'photo:2']]])
  // An address is reused for 90 seconds by Date.now(), which the fake timers move too.
  vi.advanceTimersByTime(91_000)
  await show()
  expect(signedUrls).toHaveBeenCalledTimes(2)
})

test('an address that fails is asked for again', async () => {
  signedUrls.mockRejectedValueOnce(new Error('network'))
  expect(await photos.signedUrl('photo:1')).toBeNull()
  // The failure left an address that had already expired, so this call loads a new one.
  expect(await photos.signedUrl('photo:1')).toBe('/signed/photo:1')
})

test('what is on its way when somebody signs out, or removes the photo, is not shown', async () => {
  let answer = (_urls: Record<string, string>) => {}
  signedUrls.mockReturnValueOnce(
    new Promise((done) => {
      answer = done
    }),
  )
  const onItsWay = photos.signedUrl('photo:1')
  // Signing out empties the store, so the late answer no longer finds its own entry and becomes
  // null.
  await clearLocalSessionData()
  answer({ 'photo:1': '/signed/photo:1' })
  expect(await onItsWay).toBeNull()

  // Both go out in one question, but only photo:2 loses its entry.
  const [gone, other] = [photos.signedUrl('photo:2'), photos.signedUrl('photo:3')]
  await photos.remove('photo:2')
  expect(await Promise.all([gone, other])).toEqual([null, '/signed/photo:3'])
})

test('a new photo belongs to the household and whoever added it, and must be found in the saved gift', async () => {
  const reference = await photos.upload(home, jpeg)
  const path = reference.slice('photo:'.length)
  expect(isPhotoPath(path)).toBe(true)
  expect(path).toMatch(new RegExp(`^${home}/${anna.id}--.*\\.jpg$`))
  expect(uploadGiftFile).toHaveBeenCalledWith(path, jpeg)

  await expect(photos.removeIfUnused(reference)).rejects.toThrow(
    "We couldn't confirm that the photo was saved.",
  )
  // Never uploaded here, so it needs no gift that uses it.
  expect(await photos.removeIfUnused('photo:replaced')).toBe(true)
})

test('a photo that cannot be stored leaves the gift as it was', async () => {
  vi.mocked(uploadGiftFile).mockRejectedValue(new Error('network'))
  await expect(photos.upload(home, jpeg)).rejects.toThrow('Your gift has not been changed.')
})

// The type is checked first, then emptiness, then size for GIFs alone: a BMP one byte over the
// limit is told about its type.
test.each([
  ['image/png', GIFT_PHOTO_MAX_BYTES, true],
  // What is kept of it is smaller.
  ['image/png', GIFT_PHOTO_MAX_BYTES + 1, true],
  ['image/gif', GIFT_PHOTO_MAX_BYTES + 1, 'Choose an image smaller than 5 MB.'],
  ['image/png', 0, 'That image is empty or could not be read.'],
  ['image/bmp', GIFT_PHOTO_MAX_BYTES + 1, 'Choose a JPG, PNG, WebP or GIF image.'],
])('a chosen %s of %d bytes', (type, size, expected) => {
  const check = validateGiftPhotoFile(new Blob([new Uint8Array(size)], { type }))
  expect(check.ok || check.message).toBe(expected)
})
