import { useEffect, useRef, useState } from 'react'
import { type Step, stepFrom, wayOnFrom } from '../way-on'

/**
 * Leads back to where the focus was before the overlay around it opened, also when no trigger opened it. Where
 * that is gone, such as a gift that left its list, the nearest place that is still there takes the focus.
 */
export function ReturnFocus() {
  const marker = useRef<HTMLSpanElement>(null)
  const [way] = useState(() => wayBackFrom(openerOf(document.activeElement)))
  useEffect(() => {
    const panel = marker.current?.parentElement
    if (panel) waysOut.set(panel, way)
    return () => {
      returning = way
      setTimeout(() => {
        if (document.activeElement === document.body) wayOnFrom(way)?.focus()
        if (returning === way) returning = []
      })
    }
  }, [way])
  return <span ref={marker} hidden />
}

/** Of each open panel: one may open the next and then close. */
const waysOut = new WeakMap<Element, Step[]>()

/** The way of a panel that just closed. The next may open before the focus has gone back on it. */
let returning: Step[] = []

/** The opener and all that it is in, up to the page; from within another panel on to what opened that. */
function wayBackFrom(opener: Element | null): Step[] {
  if (!opener || opener.matches('main')) return []
  if (opener === document.body) return returning
  return [stepFrom(opener), ...(waysOut.get(opener) ?? wayBackFrom(opener.parentElement))]
}

/** A menu is gone by then, the button that showed it isn't. */
function openerOf(focused: Element | null) {
  const menu = focused?.closest('[role="menu"]')
  return menu ? document.getElementById(menu.getAttribute('aria-labelledby') ?? '') : focused
}
