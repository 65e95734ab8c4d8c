/*
 * Keeps the chosen tab and gift order in React state and in the remembered settings at once: each
 * setter changes both, so the screen follows immediately and a later mount starts from the same
 * choice.
 */
import { useState } from 'react'
import {
  readPersonPlannerUi,
  savePersonChristmasSort,
  savePersonChristmasTab,
} from '~/app/core/remembered/person-planner-ui'
import type { ItemStatus } from '~/app/planning/records'
import { normaliseGiftSort } from '../gift-list/gift-sort'

/** Which gifts of a person are shown, and in which order: as somebody last left it. */
export function usePersonView(userId: string, roomId: string) {
  // The stored settings are read on the first render only; without a stored tab, 'need_to_get'
  // opens.
  const [{ tab, sort }, setView] = useState(() => {
    const { christmasTab, christmasSort } = readPersonPlannerUi(userId, roomId)
    return { tab: christmasTab ?? 'need_to_get', sort: normaliseGiftSort(christmasSort) }
  })
  return {
    tab,
    sort,
    showTab: (next: ItemStatus) => {
      setView((view) => ({ ...view, tab: next }))
      savePersonChristmasTab(userId, roomId, next)
    },
    sortBy: (value: string) => {
      const next = normaliseGiftSort(value)
      setView((view) => ({ ...view, sort: next }))
      savePersonChristmasSort(userId, roomId, next)
    },
  }
}
