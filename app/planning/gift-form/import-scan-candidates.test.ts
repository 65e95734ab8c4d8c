/*
 * Checks the import of scanned products against mocked storage and a mocked save. Every call goes
 * through one helper that hands the same photo file to the first product, and the uploads map
 * lasts for a whole test. Importing twice within a test therefore acts like trying again in a form
 * that is still open.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { readRows } from '~/app/core/backend/data'
import { gift, person } from '~/tests/examples'
import { removeGiftPhoto, removeGiftPhotoIfUnused, uploadGiftPhoto } from '../photos/gift-photos'
import type { ScanProductCandidate } from '../scanning/scan-product'
import { importScanCandidates } from './import-scan-candidates'
import { type ItemFormValues, newItemFormValues } from './item-form-values'
import type { SaveItem } from './save-item-form'

vi.mock('~/app/core/backend/data')
vi.mock('../photos/gift-photos')

const product = (about: Partial<ScanProductCandidate> = {}): ScanProductCandidate => ({
  name: 'Kite',
  price: 12,
  purchaseConfirmed: false,
  purchaseDate: null,
  description: null,
  retailer: 'Kites & Co',
  catalogImageUrl: null,
  originalPrice: null,
  photoBounds: null,
  ...about,
})
/**
 * It has to be the same File object each time, because the uploads map is keyed by the object and
 * not by its name or content.
 */
const photo = new File(['photo'], 'kite.jpg', { type: 'image/jpeg' })
const onSubmit = vi.fn<SaveItem>()
const unconfirmed = { ok: false, why: 'unconfirmed' } as const
let uploads: WeakMap<File, string>

const importing = (products: ScanProductCandidate[], chosen: Partial<ItemFormValues> = {}) =>
  importScanCandidates(
    products.map((candidate, place) => ({ candidate, croppedPhoto: place === 0 ? photo : null })),
    {
      mode: 'gift',
      item: null,
      rooms: [person({ id: 'mum', name: 'Mum' })],
      activeYear: 2026,
      entries: { ...newItemFormValues({}), ...chosen },
      photoHouseholdId: 'household',
      onSubmit,
      uploads,
    },
  )

beforeEach(() => {
  vi.resetAllMocks()
  uploads = new WeakMap()
  // The two references tell a first upload from a second one, which is how a test can see whether
  // a photo was stored again.
  vi.mocked(uploadGiftPhoto).mockResolvedValueOnce('gift-photo:1').mockResolvedValueOnce('gift-photo:2')
  vi.mocked(removeGiftPhotoIfUnused).mockResolvedValue(false)
  vi.mocked(readRows).mockResolvedValue([])
  // The saved gift gives back the image it was sent, so by default the import sees its own photo
  // on the gift and leaves it in place.
  onSubmit.mockImplementation(async ({ values }) => ({
    ok: true,
    saved: gift({ image_reference: values.image ?? undefined }),
  }))
})

test('products without a person wait in the inbox, unless they are bought', async () => {
  const bought = product({ purchaseConfirmed: true, purchaseDate: '2026-11-02' })
  expect(await importing([product(), bought])).toMatchObject({ saved: 2, error: null })
  const values = onSubmit.mock.calls.map(([{ values }]) => values)
  expect(values).toMatchObject([
    { is_stash: true, tags: ['gift_inbox', 'capture_source:screenshot'], image: 'gift-photo:1' },
    { status: 'bought', tags: ['capture_source:screenshot'], purchase_date: '2026-11-02', actual_price: 12 },
  ])
})

test('a birthday gift needs its one person first, and their birthday', async () => {
  expect(await importing([product()], { occasion: 'birthday' })).toMatchObject({ saved: 0 })
  expect(await importing([product()], { occasion: 'birthday', roomIds: ['mum'] })).toMatchObject({
    saved: 0,
    error: "Add Mum's birthday to their profile first.",
  })
  // Both refusals come before the first save: no person chosen at first, then Mum without a
  // birthday.
  expect(onSubmit).not.toHaveBeenCalled()
})

test('the first product in doubt ends the import, and trying again makes none twice', async () => {
  onSubmit.mockResolvedValueOnce(unconfirmed)
  expect(await importing([product(), product()])).toMatchObject({ saved: 0, verifyBeforeRetry: true })
  expect(onSubmit).toHaveBeenCalledTimes(1)

  // The lookup for the earlier photo fails, so it stays unknown whether the gift exists. The
  // upload stays noted, and the next try can look again.
  vi.mocked(readRows).mockRejectedValueOnce(new Error('network'))
  expect(await importing([product()])).toMatchObject({ saved: 0, verifyBeforeRetry: true })

  // Now a gift with that photo is found. It counts as saved, and onSubmit stays at its single call
  // from the first import.
  vi.mocked(readRows).mockResolvedValueOnce([{ id: 'kite' }])
  expect(await importing([product()])).toMatchObject({ saved: 1, error: null })
  expect(onSubmit).toHaveBeenCalledTimes(1)
})

test('a photo whose gift was taken back is stored again', async () => {
  onSubmit.mockResolvedValueOnce(unconfirmed)
  await importing([product()])
  // The lookup finds no row by default, so the product is uploaded and submitted anew.
  expect(await importing([product()])).toMatchObject({ saved: 1 })
  expect(onSubmit.mock.lastCall?.[0].values.image).toBe('gift-photo:2')
})

test('the import goes on past a gift that is there already, without its photo', async () => {
  // This saved gift does not carry the uploaded photo. The rejection set up next would end the
  // import if it were reached, so the two saved gifts show that this path goes round it.
  onSubmit.mockResolvedValueOnce({ ok: true, saved: gift() })
  vi.mocked(removeGiftPhotoIfUnused).mockRejectedValue(new Error('not saved'))
  expect(await importing([product(), product()])).toMatchObject({ saved: 2, error: null })
  expect(removeGiftPhoto).toHaveBeenCalledWith('gift-photo:1')
})
