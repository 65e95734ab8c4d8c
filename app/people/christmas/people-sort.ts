/*
 * Keeps the chosen order of people in state, stores it for each user and applies it to a list.
 */
import { useState } from 'react'
import { readListUi, saveChristmasListUi } from '~/app/core/remembered/list-ui'
import type { Room } from '~/app/planning/records'

export const PEOPLE_SORT_OPTIONS = [
  { value: 'custom', label: 'Custom order' },
  { value: 'name', label: 'Name' },
] as const

type PeopleSort = (typeof PEOPLE_SORT_OPTIONS)[number]['value']

/** How somebody last sorted the people of their Christmas plan. */
export function usePeopleSort(userId: string) {
  // Read in an initialiser, so only the first render looks it up.
  const [sort, setSort] = useState<PeopleSort>(() => readListUi(userId).christmas.peopleSort ?? 'custom')
  const choose = (value: string) => {
    // The select gives a plain string. Looking it up narrows the type and turns unknown values
    // into "custom".
    const peopleSort = PEOPLE_SORT_OPTIONS.find((option) => option.value === value)?.value ?? 'custom'
    setSort(peopleSort)
    saveChristmasListUi(userId, { peopleSort })
  }
  return [sort, choose] as const
}

/**
 * `toSorted` copies, so the caller's array keeps its custom order.
 */
export const sortPeople = (people: Room[], sort: PeopleSort) =>
  sort === 'name' ? people.toSorted((a, b) => a.name.localeCompare(b.name)) : people
