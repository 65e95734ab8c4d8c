import { useRef, useState } from 'react'
import { scrollToTop } from '~/app/core/document/scroll-to'
import { readListUi, saveBirthdaysListUi } from '~/app/core/remembered/list-ui'
import type { BirthdayListFilter } from './birthday-rows'

/** Which birthdays are listed, as somebody last left it. */
export function useBirthdayList(userId: string) {
  const list = useRef<HTMLElement>(null)
  const [{ filter, showAll }, setView] = useState(() => {
    const { filter, showAll } = readListUi(userId).birthdays
    return { filter: filter ?? 'all', showAll: showAll ?? false }
  })

  function show(filter: BirthdayListFilter, showAll: boolean) {
    setView({ filter, showAll })
    saveBirthdaysListUi(userId, { filter, showAll })
  }
  const scrollToList = () => scrollToTop(list.current)

  return {
    list,
    filter,
    showAll,
    choose(next: BirthdayListFilter) {
      show(next, false)
      // Once the list has its new length.
      setTimeout(scrollToList, 40)
    },
    /** Everybody again, the first of them; from there everybody at once, and back. */
    toggleAll: () => show('all', filter === 'all' && !showAll),
    showEverybody() {
      show('all', true)
      scrollToList()
    },
  }
}
