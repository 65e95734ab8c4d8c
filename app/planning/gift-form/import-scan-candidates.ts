/*
 * Saves the products picked from a scan as gifts, each with its cropped photo if it has one. A
 * check of the whole choice comes first, then every product is uploaded, submitted and settled
 * before the next one starts. The uploads map carries knowledge from one try to the next: a file
 * still noted there belongs to a save whose outcome is unknown. The answer counts the gifts that
 * are saved and tells whether the list should be checked before trying again.
 */
import { readRows } from '~/app/core/backend/data'
import { captureTags } from '../gifts/capture-source'
import { removeGiftPhoto, removeGiftPhotoIfUnused, uploadGiftPhoto } from '../photos/gift-photos'
import type { ScanImportEntry, ScanImportResult, ScanProductCandidate } from '../scanning/scan-product'
import { type ItemFormContext, type ItemFormPayload, itemFormPayload } from './item-form-payload'
import { type ItemFormValues, newItemFormValues } from './item-form-values'
import type { SaveItem } from './save-item-form'
import { obstacleToBirthdayGift } from './validate-item-form'

interface Form extends ItemFormContext {
  /** The people, occasion and gift type chosen for all of them. */
  entries: ItemFormValues
  /**
   * Without it no cropped photo can be stored, and a product that has one ends the import as not
   * saved.
   */
  photoHouseholdId?: string
  onSubmit: SaveItem
  /** Which photo was stored for which file, for as long as the form is open. */
  uploads: WeakMap<File, string>
}

/** Saves products one after another and stops at the first that fails, so that no retry makes one twice. */
export async function importScanCandidates(
  picked: readonly ScanImportEntry[],
  form: Form,
): Promise<ScanImportResult> {
  const refusal = findRefusal(picked, form)
  if (refusal) return { saved: 0, error: refusal, verifyBeforeRetry: false }
  // The index equals the number of products saved before this one, as the loop only goes on after
  // a success. If the third product fails, the answer is 2, or 3 when that gift was saved and only
  // its photo is in doubt.
  for (const [saved, entry] of picked.entries()) {
    const stop = await importOne(entry, form)
    if (stop) return { saved: saved + (stop.isSaved ? 1 : 0), ...stop.answer }
  }
  return { saved: picked.length, error: null, verifyBeforeRetry: false }
}

function findRefusal(picked: readonly ScanImportEntry[], { mode, item, entries, rooms }: Form) {
  if (item || mode !== 'gift' || picked.length === 0) return 'Choose products to import into a new gift list.'
  const { occasion, roomIds } = entries
  if (occasion !== 'birthday') return null
  if (roomIds.length !== 1) return 'Choose one person for this birthday gift before importing.'
  return obstacleToBirthdayGift(roomIds, item, rooms) || null
}

const stops = {
  notSaved: stop('One gift could not be saved. The remaining products were not imported.', false),
  notChecked: stop(
    "We couldn't check whether the earlier gift was saved. Check your list before retrying.",
    true,
  ),
  unconfirmed: stop(
    'We could not confirm that this gift was saved. Check your gift list before retrying, to avoid adding it twice.',
    true,
  ),
  photoInDoubt: stop(
    'Gift saved, but there may be a problem with its photo. Check the saved gift before adding more.',
    true,
    true,
  ),
}

function stop(error: string, verifyBeforeRetry: boolean, isSaved = false) {
  return { answer: { error, verifyBeforeRetry }, isSaved }
}

/** Null once the product is saved, else why the import ends here. */
async function importOne({ candidate, croppedPhoto: file }: ScanImportEntry, form: Form) {
  const { uploads, photoHouseholdId, onSubmit } = form
  const earlier = file && uploads.get(file)
  if (earlier) {
    // There are three outcomes: true, false, and null when the lookup itself failed. On null the
    // note in uploads has to stay, or the next try would submit the product without asking.
    const isSaved = await hasGiftWithPhoto(earlier).catch(() => null)
    if (isSaved === null) return stops.notChecked
    uploads.delete(file)
    if (isSaved) return null
  }

  let photo: string | null = null
  if (file) {
    // Also after an earlier try: taking back a gift that was half saved has deleted its photo.
    photo = photoHouseholdId ? await uploadGiftPhoto(photoHouseholdId, file).catch(() => null) : null
    if (!photo) return stops.notSaved
    // Noted before the gift is submitted, so that the note is there if the outcome stays unknown.
    // It is deleted once the save is confirmed.
    uploads.set(file, photo)
  }
  const result = await onSubmit(payloadOf(candidate, photo, form), null)
  if (!result.ok) return stops.unconfirmed
  if (!file || !photo) return null
  uploads.delete(file)
  if (result.saved.image_reference !== photo) {
    // Somebody chose a gift that was there already, which keeps its own.
    await removeGiftPhoto(photo)
    return null
  }
  // Whatever a finished call answers, the product is done. Only a rejection stops the import, and
  // the gift still counts as saved then.
  return removeGiftPhotoIfUnused(photo).then(
    () => null,
    () => stops.photoInDoubt,
  )
}

async function hasGiftWithPhoto(image: string) {
  const found = await readRows('items', { columns: ['id'], where: { image }, limit: 1 })
  return found.length > 0
}

function payloadOf(candidate: ScanProductCandidate, photo: string | null, form: Form): ItemFormPayload {
  const { giftType, occasion, roomIds, recipientMode } = form.entries
  // The status is needed twice, for the defaults of the entries and for the tags, and both have to
  // agree.
  const status = candidate.purchaseConfirmed ? 'bought' : 'need_to_get'
  const entries = {
    ...newItemFormValues({ defaultStatus: status }),
    ...{ giftType, occasion, roomIds, recipientMode },
    name: candidate.name,
    price: String(candidate.price ?? ''),
    purchaseDate: candidate.purchaseDate ?? '',
    description: candidate.description ?? '',
    retailerName: candidate.retailer ?? '',
    image: photo ?? candidate.catalogImageUrl ?? '',
  }
  // The entries are turned into a payload as typed ones would be, so a price of 12 goes in as "12"
  // and a missing one as an empty entry. Three values are then replaced: a product without people
  // becomes stash, the tags name the screenshot, and a purchase date is kept only for a confirmed
  // purchase.
  const payload = itemFormPayload(entries, form)
  const values = {
    ...payload.values,
    is_stash: roomIds.length === 0,
    tags: captureTags(roomIds[0] ?? null, status, 'screenshot'),
    purchase_date: candidate.purchaseConfirmed ? candidate.purchaseDate : null,
  }
  return { ...payload, values }
}
