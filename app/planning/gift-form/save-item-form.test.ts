import { beforeEach, expect, test, vi } from 'vitest'
import { dataIntegrityConflict } from '~/app/core/data-integrity/data-integrity'
import { gift } from '~/tests/examples'
import { removeGiftPhoto, removeGiftPhotoIfUnused, uploadGiftPhoto } from '../photos/gift-photos'
import { removeReceiptPhotoIfUnused, uploadReceiptPhoto } from '../photos/receipt-photos'
import { itemFormValuesFromItem } from './item-form-values'
import { saveItemForm } from './save-item-form'

vi.mock('../photos/gift-photos')
vi.mock('../photos/receipt-photos')
vi.mock('~/app/core/network/is-online', () => ({ isOnline: () => true }))

const item = gift({ image_reference: 'gift-photo:old' })
const photo = new File(['photo'], 'scarf.jpg', { type: 'image/jpeg' })
const onSubmit = vi.fn<(payload: unknown) => Promise<unknown>>()

const save = (edited: typeof item | null = item) =>
  saveItemForm({
    mode: 'gift',
    item: edited,
    rooms: [],
    activeYear: 2026,
    entries: itemFormValuesFromItem(item),
    files: { photo, receipt: photo },
    photoHouseholdId: 'household',
    onSubmit,
  })

beforeEach(() => {
  vi.stubGlobal('window', new EventTarget())
  vi.resetAllMocks()
  vi.spyOn(console, 'warn').mockReturnValue()
  vi.mocked(uploadGiftPhoto).mockResolvedValue('gift-photo:new')
  vi.mocked(uploadReceiptPhoto).mockResolvedValue('receipt-photo:new')
  onSubmit.mockResolvedValue(true)
})

test('a saved gift carries its new files, and the photo it had is cleared up', async () => {
  expect(await save()).toBe('saved')
  expect(onSubmit.mock.calls[0]?.[0]).toMatchObject({
    values: { image: 'gift-photo:new', receipt_image: 'receipt-photo:new' },
  })
  expect(vi.mocked(removeGiftPhotoIfUnused).mock.calls.map(([photo]) => photo)).toEqual([
    'gift-photo:new',
    'gift-photo:old',
  ])
})

test('a gift stays saved when old files cannot be cleared up', async () => {
  vi.mocked(removeReceiptPhotoIfUnused).mockRejectedValue(new Error('network'))
  expect(await save()).toBe('saved')
})

test('a file that cannot be stored leaves the gift as it was, and no other file behind', async () => {
  vi.mocked(uploadReceiptPhoto).mockRejectedValue(new Error('network'))
  expect(await save()).toBe('failed')
  expect(onSubmit).not.toHaveBeenCalled()
  expect(removeGiftPhoto).toHaveBeenCalledWith('gift-photo:new')
})

test.each([
  ['answers that it cannot confirm the save', () => Promise.resolve(false)],
  ['fails', () => Promise.reject(new Error('network'))],
])('the gift may be saved, with its files, when its page %s', async (_what, answer) => {
  onSubmit.mockImplementation(answer)
  expect(await save()).toBe('unconfirmed')
  expect(removeGiftPhoto).not.toHaveBeenCalled()
})

test('a gift that somebody else changed first was surely not saved', async () => {
  onSubmit.mockImplementation(async () => {
    dataIntegrityConflict('gift')
    return false
  })
  expect(await save()).toBe('overtaken')
  expect(removeGiftPhoto).toHaveBeenCalledWith('gift-photo:new')
  expect(await save(null)).toBe('unconfirmed')
})
