import { type RefObject, useLayoutEffect, useState } from 'react'

/**
 * A change reads the whole list anew. Meanwhile the page stays as long as it was, and then the focus is back on the event
 * that was changed, or on the one that took its place.
 */
export function usePlaceInList(list: RefObject<HTMLElement | null>, isLoaded: boolean) {
  const [left, leave] = useState<{ eventId: string; index: number; height: number } | null>(null)

  useLayoutEffect(() => {
    if (!left || !isLoaded) return
    leave(null)
    // People may have gone on elsewhere.
    if (document.activeElement !== document.body) return
    const cards = cardsIn(list.current)
    const place = cards.find(({ id }) => id === left.eventId) ?? cards[Math.min(left.index, cards.length - 1)]
    const target = place ?? list.current?.querySelector<HTMLElement>('h2')
    target?.setAttribute('tabindex', '-1')
    target?.focus()
  }, [left, isLoaded, list])

  return {
    /** While the list is read, as high as the page was. */
    height: isLoaded ? undefined : left?.height,
    leaveAt: (eventId: string) =>
      leave({
        eventId,
        index: Math.max(
          0,
          cardsIn(list.current).findIndex(({ id }) => id === eventId),
        ),
        height: document.documentElement.scrollHeight,
      }),
  }
}

const cardsIn = (list: HTMLElement | null) => [
  ...(list?.querySelectorAll<HTMLElement>('[data-tov-event-card]') ?? []),
]
