import type { FocusEvent } from 'react'

/** Toasts lie over what is open: using one doesn't mean leaving. */
export const isToast = (target: EventTarget | null) =>
  target instanceof Element && target.closest('[data-sonner-toaster]') !== null

/** For the `onBlur` of a panel, which would take the focus back at once. */
export function letGoToToast({ relatedTarget, nativeEvent }: FocusEvent) {
  if (isToast(relatedTarget)) nativeEvent.stopImmediatePropagation()
}
