/**
 * A browser takes the focus from a control that gets disabled. This gives it back once the control works again,
 * unless somebody has gone on to another one meanwhile.
 */
export function returnFocusTo(control: HTMLElement) {
  setTimeout(() => {
    if (control.isConnected && document.activeElement?.contains(control)) {
      control.focus({ preventScroll: true })
    }
  })
}
