/*
 * Decides when the owner of a household without people is led to add a first person, and when a
 * guest is shown the save list. Neither happens by itself until the planning data has loaded
 * without error and the people count as freshly read. `help` goes from waiting to open to over,
 * and `start` can open it again. Skipping or dismissing is remembered on the device for each user.
 */
import { useQuery } from '@tanstack/react-query'
import { useEffect, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isGuestUser } from '~/app/auth/user-kind'
import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import { roomsQueryOptions } from '~/app/planning/people/read-people'
import { firstPersonRegistration } from '~/app/planning/starting/first-person-registration'
import type { PlanningView } from '~/app/planning/use-planning'
import { noteOnboarding, noteStep } from './note-first-steps'
import { useCompleteOnboarding } from './use-complete-onboarding'

export type OnboardingOutcome = 'completed' | 'skipped' | 'dismissed'

/** When a new household is helped to its first person, and a guest to an account for it. */
export function useFirstPersonOnboarding({ householdId, rooms, isLoading, error }: PlanningView) {
  const user = useSignedInUser()
  const isGuest = isGuestUser(user)
  const complete = useCompleteOnboarding()
  const [help, setHelp] = useState<'waiting' | 'open' | 'over'>('waiting')
  const [isSaveListOpen, setSaveListOpen] = useState(false)

  const isOwner = useIsOwner()
  const isFresh = useFreshPeople(householdId)
  const planningSettled = !isLoading && isFresh && !error
  const hasPeople = rooms.length > 0
  const isWanted = shouldShowFirstPersonOnboarding({
    isOwner,
    planningSettled,
    savedPeopleCount: rooms.length,
    skipped: deviceStorage.read(skippedName(user.id)) === '1',
    dismissed: help === 'over',
  })
  // State is set while rendering, and the test for 'waiting' stops it from repeating. Once open,
  // the help stays open until `finish`, even though `isWanted` turns false as soon as the first
  // person is saved.
  if (isWanted && help === 'waiting') setHelp('open')

  useEffect(() => {
    // `take` stands last, so it isn't called before there is a guest, a settled list and at least
    // one person.
    if (isGuest && planningSettled && hasPeople && firstPersonRegistration.take(user.id))
      setSaveListOpen(true)
  }, [isGuest, planningSettled, hasPeople, user.id])

  return {
    isHelpOpen: help === 'open',
    isSaveListOpen,
    closeSaveList: () => setSaveListOpen(false),
    /** For the owner alone: others add their first person like any other. */
    start: isOwner
      ? () => {
          noteStep(householdId, 'christmas_empty_state', 'first_person_cta')
          setHelp('open')
        }
      : null,
    finish: (outcome: OnboardingOutcome) => {
      setHelp('over')
      // Returns before the skip is written, so only 'skipped' and 'dismissed' leave the '1' that
      // keeps the help closed on later visits.
      if (outcome === 'completed') return void complete()
      deviceStorage.write(skippedName(user.id), '1')
      noteStep(householdId, 'christmas_onboarding', outcome)
    },
    /** The first person came without this help. */
    firstPersonAdded: () => {
      if (householdId) noteOnboarding(householdId, 'completed')
      void complete()
      if (isGuest) setSaveListOpen(true)
    },
  }
}

/** Whether people were just read. What is kept of them may be from before somebody was added elsewhere. */
function useFreshPeople(householdId: string | null | undefined) {
  const { isSuccess, isStale, isFetchedAfterMount } = useQuery(roomsQueryOptions(householdId))
  // Keeps the answer of the first render. People who were fresh then go on counting when they turn
  // stale later; otherwise a fetch after mounting is needed.
  const [wasFresh] = useState(isSuccess && !isStale)
  return isSuccess && (wasFresh || isFetchedAfterMount)
}

interface Situation {
  isOwner: boolean
  planningSettled: boolean
  /** Archived people count too. */
  savedPeopleCount: number
  skipped: boolean
  dismissed: boolean
}

const shouldShowFirstPersonOnboarding = (now: Situation) =>
  now.isOwner && now.planningSettled && now.savedPeopleCount === 0 && !now.skipped && !now.dismissed

const skippedName = (userId: string) => `tov.christmas.onboarding.skipped.v1.${userId}`
