/*
 * Offers the gift sizes in a select: the hook gives the current value, and a change goes straight
 * to `setGiftDisplaySize`. The component keeps no state of its own, so a new choice shows once the
 * hook returns it.
 */
import {
  GIFT_DISPLAY_OPTIONS,
  setGiftDisplaySize,
  useGiftDisplaySize,
} from '~/app/planning/gifts/gift-display'
import { Select } from '~/app/ui/fields/select'

/** How large this device shows gifts. */
export function GiftDisplaySetting() {
  const size = useGiftDisplaySize()
  return (
    <span data-gift-display-setting className="flex items-center gap-1 text-small text-muted-foreground">
      View
      <Select
        plain
        aria-label="Gift display"
        className="text-foreground"
        value={size}
        onChange={(event) => setGiftDisplaySize(event.target.value)}
      >
        {GIFT_DISPLAY_OPTIONS.map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </Select>
    </span>
  )
}
