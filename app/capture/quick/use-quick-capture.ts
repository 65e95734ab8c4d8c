/*
 * Puts together the state of one capture. It owns the form and hands it to the hooks for lookup,
 * photo and saving, then returns everything as the one object the page works with. Lookup and
 * photo write through `setForm` directly, while typed edits go through `change`, which ignores
 * them during a save. The photo hook runs before the saving hook because the latter needs its file
 * and its `clear`.
 */
import { useQuery } from '@tanstack/react-query'
import { useEffect, useRef, useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { trackHouseholdEvent } from '~/app/core/telemetry/analytics/track-event'
import { upcomingOccasionsQuery } from '~/app/planning/plans/upcoming-occasions'
import type { PlanningView } from '~/app/planning/use-planning'
import {
  canSaveCapture,
  captureFormFor,
  needsPerson,
  nextCaptureForm,
  planningOccasion,
  type QuickCaptureForm,
  type TouchedField,
} from './capture-form'
import type { ShareContext } from './share-context'
import { useCapturePhoto } from './use-capture-photo'
import { useProductLookup } from './use-product-lookup'
import { useSavedBefore, useSaveQuickCapture } from './use-save-quick-capture'

export type QuickCapture = ReturnType<typeof useQuickCapture>

type TextField = 'name' | 'description' | 'price' | 'paidPrice' | 'retailer' | 'notes'

/** One gift on its way into the planner: what is known of it, and how it is saved. */
export function useQuickCapture(share: ShareContext, planning: PlanningView) {
  const { householdId } = planning
  const savedBefore = useSavedBefore()
  // Runs on the first render alone. If this place of the history already holds a saved gift, the
  // form starts out ready for the next one instead of offering the same product again.
  const [form, setForm] = useState(() => {
    const offered = captureFormFor(share)
    return savedBefore ? nextCaptureForm(offered, share) : offered
  })
  // A ref, because the lookup reads it in callbacks that finish later, and setting it needs no new
  // render.
  const hasSaved = useRef(false)
  const about = { form, setForm, share, householdId }
  useProductLookup({ ...about, hasSaved })
  const photo = useCapturePhoto(about)
  const isPermanent = isPermanentUser(useSignedInUser())
  const saving = useSaveQuickCapture({ ...about, planning, photo, isPermanent, hasSaved })
  useEffect(() => tellOfShare(share, householdId), [share, householdId])

  /** What is being saved stays as it is, so that it is what was saved. */
  const change = (next: (form: QuickCaptureForm) => QuickCaptureForm) => {
    if (!saving.isSaving) setForm(next)
  }

  const occasions = useQuery(upcomingOccasionsQuery(householdId, localDateString(useCurrentLocalDate())))

  return {
    ...saving,
    /** Weddings and other days still to come. */
    occasions: occasions.data ?? [],
    share,
    planning,
    form,
    photo,
    isPermanent,
    change,
    /** Ties a field to what is typed in it. */
    text: (field: TextField) => ({
      value: form[field],
      // The time of the price check belongs to the price that was checked. Typing another price
      // clears it, so no date is shown for a sum somebody entered.
      onChange: ({ target }: { target: { value: string } }) =>
        change((form) => ({
          ...form,
          [field]: target.value,
          touched: touch(form, field),
          ...(field === 'price' && { priceCheckedAt: null }),
        })),
    }),
    canSave: !!householdId && canSaveCapture(form) && !needsPerson(form),
  }
}

/**
 * For a field without a touched mark the same object is handed back unchanged.
 */
const touch = ({ touched }: QuickCaptureForm, field: TextField) =>
  isTouchedField(field) ? { ...touched, [field]: true } : touched

const isTouchedField = (field: TextField): field is Exclude<TouchedField, 'photo'> =>
  field !== 'paidPrice' && field !== 'notes'

/**
 * Remembers shares by identity across mounts, so the same object is reported once, and doesn't
 * keep them in memory.
 */
const told = new WeakSet<ShareContext>()

function tellOfShare(share: ShareContext, householdId: string | undefined) {
  // A share without a household isn't marked as told, so the effect can still report it when the
  // household is known.
  if (!share.link || !householdId || told.has(share)) return
  told.add(share)
  const occasion = planningOccasion({ occasionChoice: share.occasion })
  void trackHouseholdEvent({ householdId, eventName: 'product_shared_into_app', occasion })
}
