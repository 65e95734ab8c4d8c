/*
 * Shows the sheet for adding or editing an occasion and checks the entries before handing them on.
 * The name and the date belong to the caller and come back through callbacks, while type,
 * repetition and the folded details are state of the inner form. The recurrence rule is worked out
 * on each render from the stored rule, the type, the checkbox and the date, and that result is
 * what gets checked and submitted. A problem found here is answered to the form, and otherwise the
 * caller's `onSubmit` gives the answer.
 */
import { Pencil, Plus } from 'lucide-react'
import { useState } from 'react'
import { localDateString } from '~/app/core/calendar/local-date'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { useHoldSheet } from '~/app/planning/forms/hold-sheet'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { ProgressiveFormDetails } from '~/app/planning/forms/progressive-form-details'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import {
  OCCASION_TYPE_OPTIONS,
  type OccasionRecurrenceRule,
  type OccasionType,
} from '~/app/planning/plans/upcoming-occasions'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { SheetDescription, SheetFooter, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { impliedRecurrenceRule, type UpcomingOccasionInput } from '../occasion-input'
import { pickAutomaticOccasionDate } from './automatic-date'

export interface UpcomingOccasionFormSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  mode: 'add' | 'edit'
  name: string
  onNameChange: (name: string) => void
  /** YYYY-MM-DD, or empty. */
  occasionDate: string
  onOccasionDateChange: (date: string) => void
  /** What is stored, when editing. */
  occasionType?: OccasionType
  recurrenceRule?: OccasionRecurrenceRule
  saving: boolean
  /**
   * Blocks the fields and the button as `saving` does, but without showing the button as busy.
   */
  disabled?: boolean
  /** Saves and closes the sheet, or answers why it couldn't. */
  onSubmit: (input: UpcomingOccasionInput) => unknown
}

/** Adds or changes an occasion. Whoever opens it keeps the name and the date: `useOccasionForm` does. */
export function UpcomingOccasionFormSheet(props: UpcomingOccasionFormSheetProps) {
  const shown = useWhileOpen(props.open, props)
  // Together these make the form's key. When one of them changes the form is mounted anew, which
  // it needs because its `useState` calls take their starting values from them once.
  const { mode, occasionType, recurrenceRule } = shown
  return (
    <SavingSheet open={props.open} onOpenChange={props.onOpenChange}>
      <OccasionForm key={`${mode} ${occasionType} ${recurrenceRule}`} {...shown} />
    </SavingSheet>
  )
}

function OccasionForm({
  mode,
  name,
  onNameChange,
  occasionDate,
  onOccasionDateChange,
  occasionType = 'other',
  recurrenceRule = 'none',
  saving,
  disabled = false,
  onSubmit,
}: UpcomingOccasionFormSheetProps) {
  const isNew = mode === 'add'
  const today = localDateString(useCurrentLocalDate())
  const [type, setType] = useState<OccasionType>(isNew ? 'other' : occasionType)
  // Stands for the checkbox alone. A stored rule that starts with `uk_` leaves it unticked, as
  // such a rule comes in through `automaticRule`.
  const [repeats, setRepeats] = useState(!isNew && recurrenceRule === 'annual_fixed')
  const [hasDetails, showDetails] = useState(!isNew)
  // A stored `uk_` rule goes before whatever the type implies, so editing such an occasion keeps
  // its rule.
  const automaticRule = recurrenceRule.startsWith('uk_') ? recurrenceRule : impliedRecurrenceRule(type)
  // A tick counts only together with a date. With no automatic rule, ticked and dated gives
  // `annual_fixed`, and ticked without a date gives `none`.
  const rule = automaticRule ?? (repeats && occasionDate ? 'annual_fixed' : 'none')
  const isFixed = saving || disabled
  useHoldSheet(saving)

  function chooseType(next: OccasionType) {
    setType(next)
    const date = pickAutomaticOccasionDate(next, today)
    // A type without a date of its own leaves the date field as it was, including a date that an
    // earlier choice of type filled in.
    if (!date) return
    // The checkbox disappears for an automatic date; without this an old tick would count again
    // after switching back to an ordinary type.
    setRepeats(false)
    onOccasionDateChange(date)
  }

  function changeDate(date: string) {
    onOccasionDateChange(date)
    // The checkbox is disabled while there is no date, so a tick left behind couldn't be removed
    // and would take effect again with the next date.
    if (!date) setRepeats(false)
  }

  function submit() {
    const problem = problemWith({ isNew, name, occasionDate, rule, today })
    // The date field sits in the details, which start folded for a new occasion. Unfolding them
    // brings the field with the problem into view.
    if (problem?.field === 'occasionDate') showDetails(true)
    return problem ?? onSubmit({ name: name.trim(), occasionDate, occasionType: type, recurrenceRule: rule })
  }

  return (
    <Form onSubmit={submit}>
      <SheetHeader>
        <SheetTitle>{isNew ? 'Add upcoming occasion' : 'Edit upcoming occasion'}</SheetTitle>
        <SheetDescription>
          {isNew
            ? 'Add an occasion to All Plans. A date is optional unless you want it to repeat every year.'
            : 'Update this occasion. Undated occasions stay active until you add a date or finish them.'}
        </SheetDescription>
      </SheetHeader>
      <FormField
        label="Occasion name"
        hint="Everyone you plan with sees this name. Once it has gifts, it is hidden from anyone who can’t see any of them."
      >
        <Input
          name="name"
          value={name}
          maxLength={120}
          placeholder="What are you planning for?"
          autoComplete="off"
          disabled={isFixed}
          onChange={(event) => onNameChange(event.target.value)}
        />
      </FormField>
      <ProgressiveFormDetails
        open={hasDetails}
        onOpenChange={showDetails}
        summary="Type, date and repeat settings"
      >
        {isNew && (
          <FormField label="Occasion type">
            <Select
              value={type}
              disabled={isFixed}
              onChange={(event) => {
                // Looks the value up among the options, which turns the plain string of the event
                // into an `OccasionType` without a cast.
                const chosen = OCCASION_TYPE_OPTIONS.find(({ value }) => value === event.target.value)
                if (chosen) chooseType(chosen.value)
              }}
            >
              {OCCASION_TYPE_OPTIONS.map(({ value, label }) => (
                <option key={value} value={value}>
                  {label}
                </option>
              ))}
            </Select>
          </FormField>
        )}
        <FormField
          label={
            <>
              Date <span className="font-normal text-muted-foreground">Optional</span>
            </>
          }
          hint={hintAbout(occasionDate, !!automaticRule)}
        >
          <Input
            type="date"
            name="occasionDate"
            value={occasionDate}
            min={isNew ? today : undefined}
            disabled={isFixed || !!automaticRule}
            onChange={(event) => changeDate(event.target.value)}
          />
        </FormField>
        {!automaticRule && (
          <div>
            <Checkbox
              checked={repeats}
              disabled={isFixed || !occasionDate}
              aria-describedby="repeats-every-year"
              onChange={(event) => setRepeats(event.target.checked)}
            >
              Repeat every year
            </Checkbox>
            <p id="repeats-every-year" className="helper-line mt-0 ml-[32px]">
              The current occurrence archives on its date and a clean next occurrence starts the following
              day.
            </p>
          </div>
        )}
      </ProgressiveFormDetails>
      <FormProblem />
      <SheetFooter>
        <Button
          size="lg"
          className="grow"
          busy={saving && (isNew ? 'Add upcoming occasion' : 'Save changes')}
          disabled={disabled || !name.trim()}
        >
          {isNew ? <Plus /> : <Pencil />}
          {isNew ? 'Add upcoming occasion' : 'Save changes'}
        </Button>
      </SheetFooter>
    </Form>
  )
}

function hintAbout(date: string, isAutomatic: boolean) {
  if (isAutomatic) return 'The date updates automatically each year.'
  // Gives `false` once there is a date, so no hint is passed on.
  return !date && 'Without a date, this occasion stays active and will not archive automatically.'
}

interface Entries {
  isNew: boolean
  name: string
  occasionDate: string
  rule: OccasionRecurrenceRule
  today: string
}

/** What keeps it from being saved, and what to do about it. */
function problemWith({ isNew, name, occasionDate, rule, today }: Entries) {
  // The checks run in this order and the first problem is the answer, so a blank name is reported
  // before a wrong date.
  if (!name.trim()) return refuse('name', 'Add an occasion name.')
  // Days written as YYYY-MM-DD sort as text in the order of the calendar. If today is 2027-03-10,
  // then 2027-03-09 is refused and 2027-03-10 passes. An existing occasion may keep a day that has
  // gone by.
  if (isNew && occasionDate && occasionDate < today) {
    return refuse('occasionDate', 'Choose today or a future date.')
  }
  // The checkbox can't lead here, since `rule` ignores a tick without a date. This catches an
  // automatic rule whose date is empty.
  if (rule !== 'none' && !occasionDate) {
    return refuse('occasionDate', 'Add a date before making an occasion repeat every year.')
  }
  // Most years have no such day. 2028-02-29 is refused with a yearly rule but accepted with
  // `none`.
  if (rule === 'annual_fixed' && occasionDate.endsWith('-02-29')) {
    return refuse(
      'occasionDate',
      "Yearly repeats for 29 February aren't available. Choose another date if you want this occasion to repeat every year.",
    )
  }
  return null
}
