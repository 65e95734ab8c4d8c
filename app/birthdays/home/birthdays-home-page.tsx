/*
 * Puts the birthdays home together: it takes the planning data and the birthday plans, turns them
 * into one set of rows, and hands those rows to the list, the horizon and the week strip, so that
 * the three agree. The list's view state is held here as well, which lets the week strip switch
 * the list to everybody. Adding a person runs through a form sheet that both the hero and the list
 * can open. Focus mode goes onto the wrapping element as a data attribute.
 */
import { useQuery } from '@tanstack/react-query'
import { useNavigate } from '@tanstack/react-router'
import { useEffect, useMemo, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { GiftFinderCard } from '~/app/discovery/gift-finder/gift-finder-card'
import { PersonFormSheet } from '~/app/people/person-form/person-form-later'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { createRoom } from '~/app/planning/saving/save-person'
import { usePersonSaving } from '~/app/planning/saving/use-person-saving'
import { usePlanning } from '~/app/planning/use-planning'
import { FieldError } from '~/app/ui/fields/field-error'
import { toast } from '~/app/ui/notices/toast'
import { Loading } from '~/app/ui/page/loading'
import { Skeleton } from '~/app/ui/skeleton'
import { birthdayPlansQueryOptions } from '../birthday-planning'
import { summariseHorizon } from '../horizon/horizon'
import { PlanningHorizon } from '../horizon/planning-horizon'
import { PlanningModeControl } from '../horizon/planning-mode-control'
import { useFocusMode } from '../horizon/use-focus-mode'
import { BirthdayWrapUp } from '../wrap-up/birthday-wrap-up'
import { BirthdayList } from './birthday-list'
import { buildBirthdayRows } from './birthday-rows'
import { BirthdaysHero } from './birthdays-hero'
import { useBirthdayList } from './use-birthday-list'
import { WeekStrip } from './week-strip'

export function BirthdaysHomePage() {
  const planning = usePlanning()
  const { householdId, rooms, activeRooms, allItems } = planning
  const plans = useQuery(birthdayPlansQueryOptions(householdId))
  const today = useCurrentLocalDate()
  const list = useBirthdayList(useSignedInUser().id)
  const [isAdding, setAdding] = useState(false)
  const navigate = useNavigate()
  const savePerson = usePersonSaving(householdId)
  // Counts people and not rows, so somebody without a known birthday is enough to make Focus mode
  // available.
  const hasPeople = activeRooms.length > 0
  const focus = useFocusMode(hasPeople)
  // Depends on today as well as on the data, since days left, year and order all change with the
  // date. The empty list used until the plans arrive never reaches the page, because the loading
  // return below comes first.
  const rows = useMemo(
    () => buildBirthdayRows(activeRooms, allItems, plans.data ?? [], today),
    [activeRooms, allItems, plans.data, today],
  )
  // Runs once after mounting, whether the data is there or not: hooks have to be called in the
  // same order on each render, so this one stands above the early returns.
  useEffect(() => void setPlanningMode('birthday'), [])

  const error = planning.error ?? plans.error
  // An error takes the page's place only where there are no plans to show. If a later refetch
  // fails, the plans from before are still held and the page stays.
  if (error && !plans.data) {
    return (
      <FieldError>
        {describeRecoveryAction(error, "We couldn't load birthdays. Please try again.")}
      </FieldError>
    )
  }
  if (planning.isLoading || !plans.data) return <BirthdaysLoading />

  const add = () => setAdding(true)
  function tellAdded({ id, name, birthday_day }: Room) {
    // A known day needs no more than the name. Otherwise the notice explains why the person is
    // missing from the list and offers a way to their page.
    if (birthday_day) return toast.success(`${name} added`)
    toast.success(`${name} added`, {
      description: 'Their birthday isn’t known yet, so for now they are on your Christmas list alone.',
      action: {
        label: 'Add date',
        // Uses the id of the room handed to this callback, as the new person has none before being
        // created.
        onClick: () => navigate({ to: '/birthdays/person/$roomId', params: { roomId: id } }),
      },
    })
  }
  return (
    <>
      <div data-calm-home="birthday" data-focus-mode={focus.isOn || undefined}>
        <PlanningModeControl {...focus} />
        <BirthdaysHero onAdd={add} />
        <GiftFinderCard small scope="birthday" />
        <BirthdayList rows={rows} view={list} today={today} hasPeople={hasPeople} onAdd={add} />
        {hasPeople && <PlanningHorizon id="birthday-planning-horizon" summary={summariseHorizon(rows)} />}
        <WeekStrip rows={rows} onViewAll={list.showEverybody} />
        <BirthdayWrapUp householdId={householdId} people={activeRooms} plans={plans.data} today={today} />
      </div>
      <PersonFormSheet
        open={isAdding}
        onOpenChange={setAdding}
        onSubmit={async (values) => {
          // Without a household there is nowhere to create the person, so the form is told of the
          // failure and no saving starts.
          if (!householdId) return { ok: false, why: 'failed' }
          return savePerson(() => createRoom(householdId, values, rooms), tellAdded, { inForm: true })
        }}
      />
    </>
  )
}

function BirthdaysLoading() {
  return (
    <Loading label="Loading birthdays">
      <Skeleton className="h-11" />
      <Skeleton className="h-40 rounded-hero" />
      <div className="grid grid-cols-4 gap-2.5">
        <Skeleton className="h-20" />
        <Skeleton className="h-20" />
        <Skeleton className="h-20" />
        <Skeleton className="h-20" />
      </div>
      <Skeleton className="h-32" />
    </Loading>
  )
}
