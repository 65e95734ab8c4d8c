import { scrollToMiddle } from '~/app/core/document/scroll-to'

export const sharedGiftElementId = (giftId: string) => `shared-gift-${giftId}`
export const sharedGiftNameId = (giftId: string) => `${sharedGiftElementId(giftId)}-name`

/** Brings a gift's card into the middle of the view; the focus goes along. */
export function showSharedGift(giftId: string) {
  const card = document.getElementById(sharedGiftElementId(giftId))
  const name = card?.querySelector('h2')
  name?.setAttribute('tabindex', '-1')
  name?.focus({ preventScroll: true })
  scrollToMiddle(card)
}
