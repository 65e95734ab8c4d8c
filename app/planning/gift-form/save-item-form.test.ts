/*
 * Runs saveItemForm with mocked photo storage and a mocked onSubmit, to check which files are kept
 * or removed for each way a save can end. Each run uploads a photo and a receipt for a gift that
 * already has a photo. The tests change one outcome at a time and leave the rest as beforeEach
 * sets it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { noConnection } from '~/app/core/backend/backend-error'
import { gift } from '~/tests/examples'
import { removeGiftPhoto, removeGiftPhotoIfUnused, uploadGiftPhoto } from '../photos/gift-photos'
import { removeReceiptPhotoIfUnused, uploadReceiptPhoto } from '../photos/receipt-photos'
import { itemFormValuesFromItem } from './item-form-values'
import { type SaveItem, saveItemForm } from './save-item-form'

// Without a factory, the functions of these modules return undefined until a test or beforeEach
// gives them a result.
vi.mock('../photos/gift-photos')
vi.mock('../photos/receipt-photos')
// This is a plain function, not a mock, so resetting the mocks leaves it answering true.
vi.mock('~/app/core/network/is-online', () => ({ isOnline: () => true }))

const item = gift({ image_reference: 'gift-photo:old' })
const photo = new File(['photo'], 'scarf.jpg', { type: 'image/jpeg' })
const onSubmit = vi.fn<SaveItem>()

const save = () =>
  saveItemForm({
    mode: 'gift',
    item,
    rooms: [],
    activeYear: 2026,
    entries: itemFormValuesFromItem(item),
    files: { photo, receipt: photo },
    photoHouseholdId: 'household',
    onSubmit,
  })

beforeEach(() => {
  // The reset also drops the results that were set, so the successful ones below must be given
  // again before each test.
  vi.resetAllMocks()
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.mocked(uploadGiftPhoto).mockResolvedValue('gift-photo:new')
  vi.mocked(uploadReceiptPhoto).mockResolvedValue('receipt-photo:new')
  onSubmit.mockResolvedValue({ ok: true, saved: item })
})

test('a saved gift carries its new files, and the photo it had is cleared up', async () => {
  expect(await save()).toMatchObject({ ok: true })
  expect(onSubmit.mock.calls[0]?.[0]).toMatchObject({
    values: { image: 'gift-photo:new', receipt_image: 'receipt-photo:new' },
  })
  // The new photo is offered for clearing up as well, and comes first. Whether it goes is left to
  // removeGiftPhotoIfUnused.
  expect(vi.mocked(removeGiftPhotoIfUnused).mock.calls.map(([photo]) => photo)).toEqual([
    'gift-photo:new',
    'gift-photo:old',
  ])
})

test('a gift stays saved when old files cannot be cleared up', async () => {
  vi.mocked(removeReceiptPhotoIfUnused).mockRejectedValue(new Error('network'))
  expect(await save()).toMatchObject({ ok: true })
})

test('a file that cannot be stored leaves the gift as it was, and no other file behind', async () => {
  // The photo is uploaded before the receipt, so it is already stored when this fails and has to
  // be removed again.
  vi.mocked(uploadReceiptPhoto).mockRejectedValue(new Error('network'))
  expect(await save()).toMatchObject({ why: 'failed' })
  expect(onSubmit).not.toHaveBeenCalled()
  expect(removeGiftPhoto).toHaveBeenCalledWith('gift-photo:new')
})

test('a file whose upload got lost leaves the gift waiting for the line', async () => {
  // The lost connection is only the cause of the error, which shows that saveItemForm looks
  // beneath the outer one.
  const error = new Error('Not uploaded', { cause: noConnection() })
  vi.mocked(uploadReceiptPhoto).mockRejectedValue(error)
  expect(await save()).toMatchObject({ why: 'waiting' })
  expect(onSubmit).not.toHaveBeenCalled()
})

test('the gift may be saved, with its files, when no answer said so', async () => {
  onSubmit.mockResolvedValue({ ok: false, why: 'unconfirmed' })
  expect(await save()).toMatchObject({ why: 'unconfirmed' })
  // Removing the photo could leave a gift that was saved after all pointing at nothing.
  expect(removeGiftPhoto).not.toHaveBeenCalled()
})

// Both answers rule out that the payload was stored, so unlike after an unconfirmed save, the new
// files can go.
test.each(['overtaken', 'gone'] as const)('a gift that was %s was surely not saved', async (why) => {
  onSubmit.mockResolvedValue({ ok: false, why })
  expect(await save()).toMatchObject({ why })
  expect(removeGiftPhoto).toHaveBeenCalledWith('gift-photo:new')
})
