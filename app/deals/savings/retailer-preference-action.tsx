/*
 * Offers one button for a gift's shop: to avoid it, or to shop there again if it is already
 * avoided. A gift without a known shop gets no button.
 */
import { isRetailerAvoided } from './saving-now'
import type { Preferences } from './use-shopping-preferences'

interface RetailerPreferenceActionProps {
  retailer: string | null
  preferences: Preferences
}

/** Keeps a shop out of the savings, or lets it back in. */
export function RetailerPreferenceAction({ retailer, preferences }: RetailerPreferenceActionProps) {
  if (!retailer) return null
  const { avoidances, isSaving, isUnknown, avoid, shopAgain } = preferences
  if (isRetailerAvoided(retailer, avoidances)) {
    return (
      <button type="button" disabled={isSaving} onClick={() => shopAgain(retailer)}>
        Shop at {retailer} again
      </button>
    )
  }
  // Unlike the button above, this one also waits until the preferences are known.
  return (
    <button type="button" disabled={isSaving || isUnknown} onClick={() => avoid(retailer)}>
      I don't like shopping at {retailer}
    </button>
  )
}
