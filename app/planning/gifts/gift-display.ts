/*
 * Reads and stores this device's gift size, and announces each change with a window event whose
 * name the hook is also given. Whatever is read or set passes through one check, so an unknown
 * value becomes `medium`.
 */
import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { useDeviceSetting } from '~/app/core/device-storage/use-device-setting'

/** How large this device shows gifts, and how many then stand side by side. */
export const GIFT_DISPLAY_OPTIONS = [
  { value: 'small', label: 'Small', detail: '4 across', columns: 4 },
  { value: 'medium', label: 'Medium', detail: '2 across', columns: 2 },
  { value: 'large', label: 'Large', detail: '1 across', columns: 1 },
  { value: 'list', label: 'List', detail: 'Rows', columns: 1 },
] as const

type GiftDisplaySize = (typeof GIFT_DISPLAY_OPTIONS)[number]['value']

const GIFT_DISPLAY_CHANGE_EVENT = 'tovera:gift-display-change'

const storedName = 'tovera:gift-display'
/**
 * Stands in when storage has no value to give, so a choice still holds until the page is reloaded.
 */
let lastSet: GiftDisplaySize = 'medium'

export const useGiftDisplaySize = () => useDeviceSetting(readGiftDisplaySize, GIFT_DISPLAY_CHANGE_EVENT)

const readGiftDisplaySize = () => normaliseGiftDisplaySize(deviceStorage.read(storedName) ?? lastSet)

export function setGiftDisplaySize(value: unknown) {
  lastSet = normaliseGiftDisplaySize(value)
  deviceStorage.write(storedName, lastSet)
  // Sent after the write, so that a listener reading the size now finds the new one.
  window.dispatchEvent(new Event(GIFT_DISPLAY_CHANGE_EVENT))
  return lastSet
}

const normaliseGiftDisplaySize = (value: unknown): GiftDisplaySize =>
  GIFT_DISPLAY_OPTIONS.find((option) => option.value === value)?.value ?? 'medium'
