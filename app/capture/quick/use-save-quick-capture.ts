/*
 * Saves a captured gift and gets the page ready for the next one. `saveQuickCapture` checks the
 * form, `store` uploads the photo and writes the gift, and `goOn` follows only when that worked:
 * it notes the result in the history, tells the user, starts the enrichment and resets the form.
 * The refs `keptPhoto` and `wishId` outlive a failed attempt, so that trying again can reuse the
 * uploaded photo and the id of the wish.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useLocation, useNavigate, useRouter } from '@tanstack/react-router'
import { type Dispatch, type RefObject, type SetStateAction, useRef, useState } from 'react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { newId } from '~/app/core/new-id'
import { recordProductAction } from '~/app/core/telemetry/analytics/track-event'
import { showGift } from '~/app/planning/gifts/gift-lists'
import { removeGiftPhoto, uploadGiftPhoto } from '~/app/planning/photos/gift-photos'
import { createGift } from '~/app/planning/saving/create-gift'
import { createUpcomingOccasionGifts } from '~/app/planning/saving/create-occasion-gifts'
import { notSaved } from '~/app/planning/saving/not-saved'
import { type PlanningView, usePlanningInvalidator } from '~/app/planning/use-planning'
import { personalWishlistQuery, savePersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'
import { refuse } from '~/app/ui/fields/form'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { endNativeShare } from '../shared-in/kept-shares'
import { useIsSameVisit } from '../shared-in/use-is-same-visit'
import {
  canSaveCapture,
  hasRefusedPicture,
  needsPerson,
  nextCaptureForm,
  obstacleTo,
  planningOccasion,
  type QuickCaptureForm,
} from './capture-form'
import { type CapturedGift, capturedGift } from './captured-gift'
import type { ShareContext } from './share-context'
import type { useCapturePhoto } from './use-capture-photo'

interface Save {
  form: QuickCaptureForm
  setForm: Dispatch<SetStateAction<QuickCaptureForm>>
  share: ShareContext
  planning: PlanningView
  photo: Pick<ReturnType<typeof useCapturePhoto>, 'file' | 'clear'>
  isPermanent: boolean
  hasSaved: RefObject<boolean>
}

/** What the page says once a gift from a shop is saved. */
export interface SavedCapture {
  name: string
  /**
   * Null when the write gave back no item. The enrichment is skipped then, as it needs an id.
   */
  itemId: string | null
  isWish: boolean
  shoppingLink: string | null
}

declare module '@tanstack/react-router' {
  interface HistoryState {
    /** The gift that was saved from what this place of the history was opened with. */
    savedCapture?: SavedCapture
  }
}

/** Phones throw pages away and load them again: what was saved isn't offered once more. */
export const useSavedBefore = () => useLocation({ select: ({ state }) => state.savedCapture }) ?? null

export function useSaveQuickCapture(save: Save) {
  const { form, setForm, share, planning, photo, isPermanent, hasSaved } = save
  const { householdId, activeRooms, activeYear } = planning
  const queryClient = useQueryClient()
  const refresh = usePlanningInvalidator(householdId)
  const router = useRouter()
  const isSameVisit = useIsSameVisit()
  const offerIdeas = useOfferIdeas()
  const [isSaving, once] = useOnce()
  const savedBefore = useSavedBefore()
  // What was saved earlier is brought back just for shares that have a saved view. For others the
  // toast was the whole message.
  const [saved, setSaved] = useState(share.showsSaved ? savedBefore : null)
  const [savedCount, setSavedCount] = useState(0)
  /** A photo whose gift may be saved already: trying again with the same one makes no second gift. */
  const keptPhoto = useRef<{ file: File; reference: string } | null>(null)

  /** Under which the next wish is saved, again after an answer that got lost. */
  const wishId = useRef(newId())

  // Hands a refusal or problem back to the form that called it. The checks run from the general to
  // the particular, and nothing is uploaded or written before all of them have passed.
  async function saveQuickCapture() {
    if (isSaving || !householdId || !canSaveCapture(form)) return
    if (form.wishlistSelected && !isPermanent) {
      return refuse('person', 'Create an account to save to My Wishlist.')
    }
    if (needsPerson(form)) return refuse('person', 'Choose who this gift is for.')
    const obstacle = obstacleTo(form, activeRooms)
    if (obstacle) return refuse('occasion', obstacle)

    const stored = await once(() => store(householdId))
    if (!stored) return
    if ('problem' in stored) return stored.problem
    goOn(stored.gift, stored.itemId)
  }

  // Gives failures back as a value, so that `saveQuickCapture` can tell them from a stored gift by
  // the `problem` key. The upload happens while the gift is being put together, so its errors end
  // up in the same catch as those of the write.
  async function store(householdId: string) {
    try {
      const gift = capturedGift({
        form,
        share,
        rooms: activeRooms,
        activeChristmasYear: activeYear,
        photo: photo.file && (await storePhoto(householdId, photo.file)),
      })
      return { gift, itemId: await write(householdId, gift) }
    } catch (error) {
      // A photo whose gift failed is removed again. It is forgotten just when the removal reports
      // success. Otherwise the reference is kept, and the next attempt with the same file uses it
      // without a second upload.
      if (keptPhoto.current && (await removeGiftPhoto(keptPhoto.current.reference))) keptPhoto.current = null
      return { problem: notSaved(null, "Couldn't save that", { error }) }
    }
  }

  async function storePhoto(householdId: string, file: File) {
    // Compares the file object, not its content: choosing the same picture again makes a new
    // `File` and uploads it anew.
    if (keptPhoto.current?.file !== file) {
      keptPhoto.current = { file, reference: await uploadGiftPhoto(householdId, file) }
    }
    return keptPhoto.current.reference
  }

  // Gives back the id of what was written. A wish has the id made here beforehand, while gifts get
  // theirs from the answer.
  async function write(householdId: string, gift: CapturedGift) {
    if (gift.to === 'wishlist') {
      await savePersonalWishlistItem(null, gift.wish, { newId: wishId.current })
      void queryClient.invalidateQueries({ queryKey: personalWishlistQuery().queryKey })
      return wishId.current
    }
    // Both ways of creating are brought into one list, of which the first item counts. An empty
    // list leaves `item` undefined and the result null.
    const [item] =
      gift.to === 'occasion'
        ? await createUpcomingOccasionGifts(householdId, gift.occasionId, gift.input)
        : [await createGift(householdId, gift.values, gift.roomIds)]
    if (item) showGift(queryClient, item)
    void refresh()
    return item?.id ?? null
  }

  // The form and photo read here are those of the render in which the save began, so the
  // enrichment and the offer of ideas still get the saved gift after the form was reset.
  function goOn(gift: CapturedGift, itemId: string | null) {
    const { name, link } = gift
    const isWish = gift.to === 'wishlist'
    if (share.source === 'quick_capture') {
      const occasion = gift.to === 'occasion' ? null : planningOccasion(form)
      void recordProductAction({ action: 'quick_capture:saved', householdId, occasion })
    }
    const saved = { name, itemId, isWish, shoppingLink: safeExternalUrl(link) }
    // Saving takes time, and the user may have gone elsewhere meanwhile. Then the history entry
    // there is left alone and a toast is shown instead of the saved view.
    const isHere = isSameVisit()
    if (isHere) {
      const state = (before: object) => ({ ...before, savedCapture: saved })
      // Replaces the current entry, so going back doesn't pass the same page twice, and spreads
      // the state before it to keep what else is stored there.
      void router.navigate({ to: '.', search: true, state, replace: true, resetScroll: false })
    }
    if (share.showsSaved && isHere) setSaved(saved)
    else toast.success(isWish ? 'Added to My Wishlist' : `${name} saved`)
    // Not awaited: the form is free for the next gift while the server reads the shop's page.
    if (!isWish && link && itemId) void enrich(itemId, link)
    if (!isWish && share.isShopFlow) offerIdeas(form.roomIds[0])
    void endNativeShare(share.nativeShareKey)
    // Set before the form is replaced, so a lookup that answers late can't fill the next gift with
    // this product.
    hasSaved.current = true
    keptPhoto.current = null
    // With the old id, the next wish would be sent as the one just saved.
    wishId.current = newId()
    setSavedCount((count) => count + 1)
    photo.clear()
    setForm((form) => nextCaptureForm(form, share))
  }

  /** The server completes the saved gift with what the shop's page tells. */
  async function enrich(itemId: string, sourceUrl: string) {
    try {
      const { enrichSharedItem } = await import('~/app/products/lookup/product-lookup.functions')
      const { rawTitle: shareTitle, rawText: shareText } = share
      const selections = form.selectedOptions
      // A refused picture matters only without a photo of one's own.
      const isPictureRefused = !photo.file && hasRefusedPicture(form)
      const about = { shareTitle, shareText, selections, isPictureRefused }
      await enrichSharedItem({ data: { itemId, sourceUrl, ...about } })
      await refresh()
    } catch (error) {
      // The gift is stored by now, so a failure here is logged and not shown as a failed save.
      console.warn(
        'Exact product enrichment did not finish',
        error instanceof Error ? error.message : 'unknown',
      )
    }
  }

  return { isSaving, saved, savedCount, saveQuickCapture }
}

/** After a visit to a shop, the way to more ideas for the same person. */
function useOfferIdeas() {
  const navigate = useNavigate()
  return (recipient: string | undefined) => {
    // Without a person there is nobody to find ideas for. This is the case when the gift was saved
    // for later.
    if (!recipient) return
    toast.success('Want more gift ideas?', {
      description: 'Your gift is already saved.',
      action: {
        label: 'Find gift ideas',
        onClick: () => void navigate({ to: '/search', search: { discover: 'gifts', recipient } }),
      },
    })
  }
}
