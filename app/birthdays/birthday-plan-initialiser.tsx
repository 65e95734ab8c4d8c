/*
 * Renders nothing and works through two effects. People give the list of next birthdays, whose
 * years select the plan index to read; what the index lacks is inserted, and the refreshed index
 * then shows nothing missing, which ends the cycle. The other effect refreshes cached plans when a
 * person's next birthday changes year.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useEffect, useMemo, useRef } from 'react'
import { isOnline } from '~/app/core/network/is-online'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { nextBirthday } from '~/app/planning/people/birthday'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import {
  birthdayPlanIndexQueryOptions,
  birthdayPlanningQueryKeys,
  createBirthdayPlans,
} from './birthday-planning'

/** Makes the plan of everybody's next birthday, so that reminders find it, whichever page is open. */
export function BirthdayPlanInitialiser() {
  const queryClient = useQueryClient()
  const { data: householdId } = useQuery({ ...planningSpaceQuery, select: ({ household }) => household.id })
  const { data: people } = useQuery({ ...roomsQueryOptions(householdId), staleTime: 30_000 })
  const birthdays = useMemo(
    () =>
      (people ?? []).flatMap((person) => {
        // Archived people, and those without a next birthday, get no plan.
        const next = person.archived ? null : nextBirthday(person)
        return next ? { room_id: person.id, year: next.year } : []
      }),
    [people],
  )
  // A corrected date may come next in another year, and the server takes its plan along.
  const yearsBefore = useRef(new Map<string, number>())
  useEffect(() => {
    // Somebody not seen before doesn't count as moved, so the first run refreshes nothing. A
    // person noted with 2025 who now has 2026 does.
    const hasMoved = birthdays.some(
      ({ room_id, year }) => (yearsBefore.current.get(room_id) ?? year) !== year,
    )
    yearsBefore.current = new Map(birthdays.map(({ room_id, year }) => [room_id, year]))
    if (!hasMoved) return
    for (const key of ['planIndex', 'plans', 'partyExpenses'] as const)
      void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[key](householdId) })
  }, [birthdays, householdId, queryClient])

  const years = birthdays.map(({ year }) => year)
  const index = useQuery(birthdayPlanIndexQueryOptions(householdId, years))
  // After a failed read, plans count as unknown rather than absent, and nothing is inserted.
  const plans = index.isError ? undefined : index.data

  useEffect(() => {
    if (!householdId || !plans || !isOnline()) return
    // Person and year together identify a plan, so last year's doesn't hide that this year's is
    // missing.
    const planned = new Set(plans.map(({ room_id, year }) => `${room_id} ${year}`))
    const missing = birthdays.filter(({ room_id, year }) => !planned.has(`${room_id} ${year}`))
    if (missing.length === 0) return
    let isLatest = true
    createBirthdayPlans(householdId, missing).then(
      () => {
        if (!isLatest) return
        for (const key of ['planIndex', 'plans'] as const)
          void queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys[key](householdId) })
      },
      (error) => console.warn('Could not initialise current birthday plans', error),
    )
    return () => {
      // An answer that arrives after the inputs changed or the component went away causes no
      // refresh.
      isLatest = false
    }
  }, [householdId, birthdays, plans, queryClient])
  return null
}
