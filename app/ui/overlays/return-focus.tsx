import { useEffect, useState } from 'react'

/** Leads back to where the focus was before the overlay around it opened, also when no trigger opened it. */
export function ReturnFocus() {
  const [opener] = useState(() => openerOf(document.activeElement))
  useEffect(
    () => () => {
      setTimeout(() => {
        if (document.activeElement === document.body) opener?.focus()
      })
    },
    [opener],
  )
  return null
}

/** A menu is gone by then, the button that showed it isn't. */
function openerOf(focused: Element | null) {
  const menu = focused?.closest('[role="menu"]')
  const opener = menu ? document.getElementById(menu.getAttribute('aria-labelledby') ?? '') : focused
  return opener instanceof HTMLElement ? opener : null
}
