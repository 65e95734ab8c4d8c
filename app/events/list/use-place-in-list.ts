import { type RefObject, useLayoutEffect, useState } from 'react'

interface Place {
  /** Of the event that was changed, and where it stood. */
  event: { id: string; index: number } | null
  height: number
}

/**
 * A change reads the whole list anew. Meanwhile the page stays as long as it was, and then the focus is back on the event
 * that was changed, or on the one that took its place.
 */
export function usePlaceInList(list: RefObject<HTMLElement | null>, isLoaded: boolean) {
  const [left, leave] = useState<Place | null>(null)

  useLayoutEffect(() => {
    if (!left || !isLoaded) return
    leave(null)
    // People may have gone on elsewhere.
    if (left.event && document.activeElement === document.body) focusNear(list.current, left.event)
  }, [left, isLoaded, list])

  return {
    /** While the list is read, as high as the page was. */
    height: isLoaded ? undefined : left?.height,
    leaveAt: (id?: string) => {
      const index = cardsIn(list.current).findIndex((card) => card.id === id)
      leave({ event: id ? { id, index } : null, height: document.documentElement.scrollHeight })
    },
  }
}

function focusNear(list: HTMLElement | null, { id, index }: { id: string; index: number }) {
  const cards = cardsIn(list)
  const place = cards.find((card) => card.id === id) ?? cards[Math.min(index, cards.length - 1)]
  const target = place ?? list?.querySelector<HTMLElement>('h2')
  target?.setAttribute('tabindex', '-1')
  target?.focus()
}

const cardsIn = (list: HTMLElement | null) => [
  ...(list?.querySelectorAll<HTMLElement>('[data-tov-event-card]') ?? []),
]
