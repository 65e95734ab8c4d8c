/*
 * Holds the photo of the gift being captured and tries to read an item name from one chosen by
 * hand. A picture shared by the phone app is fetched when `share` changes and goes straight to
 * `choose`, without any reading. Choosing by hand marks the photo as touched, which keeps a shared
 * picture that arrives late from replacing it. Reading can outlast the photo it began with, so the
 * counter in `reading` drops outdated results.
 */
import { type Dispatch, type SetStateAction, useEffect, useRef, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { validateGiftPhotoFile } from '~/app/planning/photos/photo-file'
import { useChosenFile } from '~/app/planning/photos/use-chosen-file'
import { useObjectUrl } from '~/app/planning/photos/use-object-url'
import { dataUrlToImageFile, readImageText } from '../screenshots/read-image-text'
import { getShareReceiver } from '../shared-in/share-receiver'
import { parseSharedGift } from '../shared-text/gift-draft'
import type { QuickCaptureForm } from './capture-form'
import type { ShareContext } from './share-context'

interface CapturePhoto {
  form: QuickCaptureForm
  setForm: Dispatch<SetStateAction<QuickCaptureForm>>
  share: ShareContext
  householdId: string | undefined
}

/** The photo of a captured gift: chosen here, shared into the phone app, or the shop's own. */
export function useCapturePhoto({ form, setForm, share, householdId }: CapturePhoto) {
  const [error, setError] = useState<string | null>(null)
  const [status, setStatus] = useState('')
  const { file, dropped, choose } = useChosenFile(setError)
  const preview = useObjectUrl(file)
  /** Only the newest photo's text counts. */
  const reading = useRef(0)
  // Callbacks that finish later find the newest form and `choose` here. With `form` among the
  // dependencies of the effect below, the shared picture would be fetched again after each edit.
  const now = useRef({ form, choose })
  useEffect(() => {
    now.current = { form, choose }
  })

  useEffect(() => {
    let isOpen = true
    const image = sharedImage(share)
    image?.then(
      (file) => isOpen && !now.current.form.touched.photo && now.current.choose(file),
      (error) => {
        const fallback = 'The shared photo cannot be saved. Choose a different image and try again.'
        // Once a photo was chosen by hand, the failure of the shared one no longer matters and
        // would only stand beside the wrong picture.
        if (isOpen && !now.current.form.touched.photo) setError(describeRecoveryAction(error, fallback))
      },
    )
    return () => {
      isOpen = false
    }
  }, [share])

  async function choosePhotoAndReadName(photo: File | null) {
    // Counting up comes before any check, so removing the photo or choosing an unfit one also ends
    // a reading still under way.
    reading.current += 1
    const own = reading.current
    setStatus('')
    // Removing the photo takes the product's own pictures along. Otherwise `preview` would fall
    // back to `productImage` and still show one.
    setForm((form) => ({
      ...form,
      touched: { ...form.touched, photo: true },
      ...(!photo && { productImage: null, productImages: [] }),
    }))
    choose(householdId ? photo : null)
    if (photo && !householdId) {
      return setError("We couldn't identify which gift list should own this photo.")
    }
    if (!photo || !validateGiftPhotoFile(photo).ok) return

    setStatus('Reading the item name from this photo…')
    const text = await readImageText(photo).catch(() => '')
    // If photo A started as 1 and photo B as 2, A's text finds 2 here and is dropped.
    if (own !== reading.current) return
    setStatus(text ? takeNameFrom(text) : notRead)
  }

  // The two names in the list count as no name found. A name field that was touched is left alone
  // even when it is empty now, since somebody may have cleared it on purpose.
  function takeNameFrom(text: string) {
    const { name } = parseSharedGift(text)
    if (['Gift idea', 'Shared product'].includes(name)) {
      return "I found text in the photo but couldn't identify a clear item name."
    }
    const { form } = now.current
    if (form.touched.name || form.name) {
      return 'Photo checked. Your item name has been kept.'
    }
    setForm((form) => ({ ...form, name }))
    return 'Item name filled from the photo. You can change it.'
  }

  return {
    file,
    dropped,
    preview: preview ?? form.productImage,
    error,
    status,
    choosePhotoAndReadName,
    /** For the next gift. */
    clear() {
      // A reading still under way would otherwise put its name into the next gift.
      reading.current += 1
      choose(null)
      setStatus('')
    },
  }
}

const notRead = "I couldn't read the item name. Add a title or description to save this gift."

/** The picture that came along from another app on the phone. */
function sharedImage({ phoneShare }: ShareContext) {
  if (!phoneShare?.streamUris?.length && !phoneShare?.sharedImageUrl) return null
  const receiver = getShareReceiver()
  if (!receiver?.getSharedImageDataUrl) return null
  return receiver
    .getSharedImageDataUrl()
    .then(({ dataUrl = '', mimeType }) => dataUrlToImageFile(dataUrl, mimeType))
}
