/*
 * Keeps the entries of the occasion form and saves them as a new occasion or as a change to an
 * existing one. The subject drives it all: null means closed, a new id means adding, and an
 * occasion means editing. `add` and `edit` set the subject and fill the fields, `submit` saves,
 * and success clears everything, which closes the sheet. After a failure the subject and the
 * entries stay, so the same form can be sent again.
 */
import { useState } from 'react'
import { localDateString } from '~/app/core/calendar/local-date'
import { newId } from '~/app/core/new-id'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { notSaved } from '~/app/planning/saving/not-saved'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { useOnce } from '~/app/ui/use-once'
import type { UpcomingOccasionInput } from '../occasion-input'
import { createUpcomingOccasion, updateUpcomingOccasion } from '../saving/save-occasion'
import { useOccasionSaving } from '../saving/use-occasion-saving'
import { withNextDay } from './automatic-date'
import type { UpcomingOccasionFormSheetProps } from './upcoming-occasion-form-sheet'

/**
 * The sheet's code is loaded through a dynamic import. The import of its props above is a type and
 * adds nothing at run time, so it doesn't undo that.
 */
export const UpcomingOccasionFormSheet = openedLater(
  async () => (await import('./upcoming-occasion-form-sheet')).UpcomingOccasionFormSheet,
)

/** What the form is about: an occasion that is there, or the id that a new one will have, however often it is sent. */
type Subject = { occasion: UpcomingOccasion } | { newId: string }

/**
 * The state of the form sheet, and how it saves.
 *
 *     const form = useOccasionForm(householdId)
 *     <Button onClick={form.add}>Add occasion</Button>
 *     <UpcomingOccasionFormSheet {...form.sheet} />
 */
export function useOccasionForm(householdId: string | null | undefined) {
  const save = useOccasionSaving(householdId)
  const [subject, setSubject] = useState<Subject | null>(null)
  const [name, setName] = useState('')
  const [occasionDate, setOccasionDate] = useState('')
  const [saving, once] = useOnce()
  const stored = subject && 'occasion' in subject ? subject.occasion : undefined

  // Sets the three states together, so the fields of one occasion can't linger under another.
  // Called with null alone it closes the sheet and empties them.
  function show(next: Subject | null, nextName = '', nextDate = '') {
    setSubject(next)
    setName(nextName)
    setOccasionDate(nextDate)
  }

  async function submit(entered: UpcomingOccasionInput) {
    if (!householdId || !subject) return
    // One whose day was yesterday keeps it, and its gifts with it.
    const isSameDay = entered.occasionDate === stored?.occasion_date
    // With today 2027-03-10, a yearly occasion whose date was changed to 2015-06-20 is saved for
    // 2027-06-20. An empty date, or one without a yearly rule, passes through as entered.
    const input = isSameDay ? entered : withNextDay(entered, localDateString())
    const isNew = 'newId' in subject
    const result = await once(() =>
      save(
        () =>
          isNew
            ? createUpcomingOccasion(householdId, input, subject.newId)
            : updateUpcomingOccasion(householdId, subject.occasion.id, input),
        `${input.name} ${isNew ? 'added' : 'updated'}`,
      ),
    )
    if (!result) return
    if (!result.ok) return notSaved(null, `Couldn't ${isNew ? 'add' : 'update'} that occasion`, result)
    show(null)
  }

  const sheet: UpcomingOccasionFormSheetProps = {
    open: !!subject,
    onOpenChange: (open) => {
      // Closing is ignored during a save, because it would clear the subject and the entries that
      // a failed save still needs.
      if (!open && !saving) show(null)
    },
    mode: stored ? 'edit' : 'add',
    name,
    onNameChange: setName,
    occasionDate,
    onOccasionDateChange: setOccasionDate,
    occasionType: stored?.occasion_type,
    recurrenceRule: stored?.recurrence_rule,
    saving,
    disabled: !householdId,
    onSubmit: submit,
  }
  return {
    sheet,
    saving,
    add: () => show({ newId: newId() }),
    // An undated occasion has null stored, while the date field works with an empty string.
    edit: (occasion: UpcomingOccasion) => show({ occasion }, occasion.name, occasion.occasion_date ?? ''),
  }
}
