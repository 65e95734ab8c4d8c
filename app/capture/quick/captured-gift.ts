import { knownAmount } from '~/app/core/money/known-amount'
import { captureTags } from '~/app/planning/gifts/capture-source'
import { capturePurchaseFields } from '~/app/planning/gifts/purchase'
import { buildNewGiftOccasionFields } from '~/app/planning/plans/occasion-fields'
import type { ItemValues, Room } from '~/app/planning/records'
import type { OccasionGiftInput } from '~/app/planning/saving/create-occasion-gifts'
import type { PersonalWishlistInput } from '~/app/planning/wishlist/personal-wishlist'
import {
  customOccasionId,
  planningOccasion,
  type QuickCaptureForm,
  resolveCaptureName,
  validLink,
} from './capture-form'
import type { ShareContext } from './share-context'

interface Capture {
  form: QuickCaptureForm
  share: Pick<ShareContext, 'source' | 'isShare'>
  /** Who can be given something. */
  rooms: readonly Room[]
  activeChristmasYear: number
  /** A photo from this device, once it is stored. */
  photo?: string | null
}

/** What is saved, and where. */
export type CapturedGift = { name: string; link: string | null } & (
  | { to: 'wishlist'; wish: PersonalWishlistInput }
  | { to: 'occasion'; occasionId: string; input: OccasionGiftInput }
  | { to: 'plan'; values: ItemValues; roomIds: string[] }
)

export function capturedGift(capture: Capture): CapturedGift {
  const { form } = capture
  const [name, link] = [resolveCaptureName(form), validLink(form)]
  if (form.wishlistSelected) return { name, link, to: 'wishlist', wish: wishOf(capture, name, link) }

  const roomIds = form.roomIds.filter((id) => capture.rooms.some((room) => room.id === id))
  const values = { name, ...detailsOf(capture, link) }
  const occasionId = customOccasionId(form)
  if (occasionId !== null) {
    const input: OccasionGiftInput = {
      values: { ...values, quantity: 1, gift_type: null },
      roomIds,
      recipientMode: 'joint',
    }
    return { name, link, to: 'occasion', occasionId, input }
  }
  return { name, link, to: 'plan', roomIds, values: { ...values, ...planOf(capture, roomIds) } }
}

function detailsOf({ form, share, photo }: Capture, link: string | null): ItemValues {
  const price = knownAmount(form.price)
  const paid = share.isShare && form.status === 'bought' ? knownAmount(form.paidPrice) : price
  return {
    price,
    status: form.status,
    retailer_name: textOrNull(form.retailer),
    retailer_url: link,
    source_url: link,
    description: textOrNull(form.description),
    notes: textOrNull(form.notes),
    image: photo ?? form.productImage,
    images: photo ? [] : form.productImages,
    enrichment_status: link ? 'pending' : null,
    enrichment_error: null,
    ...capturePurchaseFields(form.status, paid),
  }
}

/** Whose plan a gift joins. Without a person it waits in the inbox or, once bought, in the stash. */
function planOf({ form, share, rooms, activeChristmasYear }: Capture, roomIds: string[]): ItemValues {
  const occasion = planningOccasion(form)
  const [firstId = null] = roomIds
  return {
    gift_type: occasion === 'christmas' && form.giftType !== 'any' ? form.giftType : null,
    tags: captureTags(firstId, form.status, share.source),
    is_stash: firstId === null,
    is_extra_expense: false,
    expense_type: null,
    ...buildNewGiftOccasionFields({
      occasion,
      room: rooms.find(({ id }) => id === firstId),
      activeChristmasYear,
    }),
  }
}

const wishOf = ({ form, photo }: Capture, name: string, link: string | null): PersonalWishlistInput => ({
  name,
  price: knownAmount(form.price),
  productUrl: link,
  image: photo ?? form.productImage,
  retailerName: textOrNull(form.retailer),
  notes: [form.description.trim(), form.notes.trim()].filter(Boolean).join('\n\n') || null,
  selectedOptions: form.selectedOptions,
})

const textOrNull = (text: string) => text.trim() || null
