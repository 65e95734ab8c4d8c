/*
 * Holds which part, status tab and gift order a birthday page shows. It starts from what was
 * remembered for this user and person, and stores each change as it is made.
 */
import { useState } from 'react'
import {
  readPersonPlannerUi,
  savePersonBirthdaySort,
  savePersonBirthdayView,
} from '~/app/core/remembered/person-planner-ui'
import { normaliseGiftSort } from '~/app/people/gift-list/gift-sort'
import type { ItemStatus } from '~/app/planning/records'

/** Which part of somebody's birthday plan is shown: as the reader last left it. */
export function useBirthdayView(userId: string, roomId: string) {
  // Read once, at the first render. Other ids passed in later do not load another view, so a
  // different person needs a newly mounted component.
  const [{ part, tab, sort }, setView] = useState(() => {
    const { birthdayView, birthdayTab, birthdaySort } = readPersonPlannerUi(userId, roomId)
    return {
      part: birthdayView ?? 'gifts',
      tab: birthdayTab ?? 'need_to_get',
      sort: normaliseGiftSort(birthdaySort),
    }
  })

  // Part and tab are stored together, so a change of one has to pass the other along.
  function show(part: 'gifts' | 'party', tab: ItemStatus) {
    setView((view) => ({ ...view, part, tab }))
    savePersonBirthdayView(userId, roomId, { view: part, tab })
  }
  return {
    part,
    tab,
    sort,
    // Keeps the tab, so that coming back from the party shows the same gifts as before.
    showPart: (next: 'gifts' | 'party') => show(next, tab),
    // Tabs belong to the gifts, so choosing one leaves the party planner too.
    showTab: (next: ItemStatus) => show('gifts', next),
    sortBy: (value: string) => {
      // Normalised before it is kept, as on reading, so state and storage hold the same value.
      const next = normaliseGiftSort(value)
      setView((view) => ({ ...view, sort: next }))
      savePersonBirthdaySort(userId, roomId, next)
    },
  }
}
