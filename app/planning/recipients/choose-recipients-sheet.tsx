/*
 * Lets somebody choose who a gift is for, in a sheet. The selection starts from the gift's
 * room_ids, each tap goes through toggleRecipient, and submitting hands the ids to the caller's
 * onConfirm. Once that is saved, the sheet closes at once or first shows successMessage for a
 * moment. The occasion is no part of the form's entries: a change to it goes straight to the
 * caller, before anything is submitted.
 */
import { Check } from 'lucide-react'
import { useEffect, useRef, useState } from 'react'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { SaveFooter } from '../forms/save-footer'
import { GiftSheet } from '../forms/saving-sheet'
import { hasRecipientSelectionChanged } from '../people/recipient-selection'
import type { PlanningMode } from '../plans/planning-mode'
import type { Item, Room } from '../records'
import type { SaveResult } from '../saving/save-result'
import { useFormSaving } from '../saving/use-form-saving'
import { PeopleChips } from './gift-recipient-picker'
import { normaliseRecipientSelection, type RecipientSelectionMode, toggleRecipient } from './toggle-recipient'

interface Choice {
  /** The people offered. */
  rooms: readonly Room[]
  /**
   * Does the saving and answers how it went. A failure may bring its own message; without one the
   * sheet words a reason from the error.
   */
  onConfirm: (roomIds: string[], item: Item) => Promise<SaveResult<unknown>>
  title?: string
  description?: string
  confirmLabel?: string
  /** Shown for a moment before the sheet closes. */
  successMessage?: string
  /**
   * 'multiple' when left out. It shapes the starting selection as well as each toggle.
   */
  selectionMode?: RecipientSelectionMode
  /** Lets the occasion be chosen too, where all three are given. */
  showOccasion?: boolean
  /**
   * The caller holds this value: choosing another calls onOccasionChange, and the select shows it
   * once the prop has changed.
   */
  occasion?: PlanningMode
  onOccasionChange?: (occasion: PlanningMode) => void
}

interface ChooseRecipientsSheetProps extends Choice {
  /** The gift; the sheet is open as long as there is one. */
  item: Item | null
  onOpenChange: (open: boolean) => void
}

/** Chooses who a gift is for. */
export function ChooseRecipientsSheet({ item, onOpenChange, ...choice }: ChooseRecipientsSheetProps) {
  // The choice is keyed by gift and selection mode, so another gift or mode mounts it anew and no
  // half-made selection carries over.
  return (
    <GiftSheet item={item} onOpenChange={onOpenChange}>
      {(gift) => (
        <RecipientsChoice
          key={`${gift.id} ${choice.selectionMode}`}
          item={gift}
          onClose={() => onOpenChange(false)}
          {...choice}
        />
      )}
    </GiftSheet>
  )
}

const unconfirmed = "We couldn't confirm the change. Check your list before trying again."

interface RecipientsChoiceProps extends Choice {
  item: Item
  onClose: () => void
}

function RecipientsChoice({
  item,
  onClose,
  rooms,
  onConfirm,
  title = 'Who is this for?',
  description = 'Pick more than one person to record it as a joint gift, with the cost split between them.',
  confirmLabel = 'Save',
  successMessage,
  selectionMode = 'multiple',
  ...occasion
}: RecipientsChoiceProps) {
  // Set only after a save with a successMessage and not unset again, as Saved ends by closing the
  // sheet.
  const [isDone, setDone] = useState(false)
  const { entries, enter, problem, isSaving, submit } = useFormSaving({
    stored: { people: normaliseRecipientSelection(item.room_ids, selectionMode) },
    save: async ({ people }) => {
      const result = await onConfirm(people, item)
      // Success and an unconfirmed save pass through as they are; the wording below is for the
      // other failures.
      if (result.ok || result.why === 'unconfirmed') return result
      const reason = describeRecoveryAction(result.error, unconfirmed, { inForm: true })
      // The spread keeps the rest of the failure for the form, and the caller's own message goes
      // before the general reason.
      return { ...result, message: result.message ?? reason }
    },
    // With a successMessage the sheet stays open until Saved calls onClose.
    onSaved: () => (successMessage ? setDone(true) : onClose()),
  })
  // Taken from the entries and not from the gift, so the success message names the people just
  // saved even if item still holds the old ones.
  const chosen = entries.people

  return (
    <Form problem={problem} onSubmit={submit}>
      <SheetHeader>
        <SheetTitle>{title}</SheetTitle>
        <SheetDescription>{description}</SheetDescription>
      </SheetHeader>
      {isDone ? (
        <Saved
          message={successMessage}
          people={rooms.filter(({ id }) => chosen.includes(id))}
          onEnd={onClose}
        />
      ) : (
        <>
          <OccasionChoice {...occasion} disabled={isSaving} />
          {rooms.length > 0 ? (
            <PeopleChips
              people={rooms}
              chosen={chosen}
              disabled={isSaving}
              onToggle={(id) => enter('people', toggleRecipient(chosen, id, selectionMode))}
            />
          ) : (
            <div>
              <p className="font-bold">Add a person first</p>
              <p className="text-muted-foreground">
                There is nobody available to assign this gift to yet. Add someone from Home, then come back
                and assign the gift.
              </p>
            </div>
          )}
          <SaveFooter
            label={confirmLabel}
            busy={isSaving && 'Saving…'}
            disabled={!chosen.length || !hasRecipientSelectionChanged(item.room_ids, chosen)}
            onCancel={onClose}
            cancelDisabled={isSaving}
          >
            <FormProblem />
          </SaveFooter>
        </>
      )}
    </Form>
  )
}

/**
 * The three props stay as optional here as they are in Choice, so they can be passed on unchecked;
 * OccasionChoice itself decides whether they suffice.
 */
type OccasionChoiceProps = Pick<Choice, 'showOccasion' | 'occasion' | 'onOccasionChange'> & {
  disabled: boolean
}

function OccasionChoice({ showOccasion, occasion, onOccasionChange, disabled }: OccasionChoiceProps) {
  // All three are needed: without a handler the select would show an occasion that nobody could
  // change.
  if (!showOccasion || !occasion || !onOccasionChange) return null
  // The select's value is a plain string, so onChange narrows it by comparison: birthday stays
  // birthday, and anything else becomes christmas, which fits the two options.
  return (
    <FormField label="Occasion">
      <Select
        aria-label="Occasion for this stash gift"
        disabled={disabled}
        value={occasion}
        onChange={({ target }) => onOccasionChange(target.value === 'birthday' ? 'birthday' : 'christmas')}
      >
        <option value="christmas">Christmas</option>
        <option value="birthday">Birthday</option>
      </Select>
    </FormField>
  )
}

interface SavedProps {
  message: string | undefined
  /**
   * The chosen among the people offered, in the order of rooms and not in the order they were
   * ticked.
   */
  people: readonly Room[]
  onEnd: () => void
}

/**
 * Says that the gift was saved and for whom, then calls onEnd after 1.4 seconds.
 */
function Saved({ message, people, onEnd }: SavedProps) {
  // Keeps the onEnd of the first render. The sheet passes a new function each time it renders, and
  // as a dependency of the effect that would start the wait over.
  const end = useRef(onEnd)
  useEffect(() => {
    const timer = setTimeout(() => end.current(), 1400)
    // If the sheet goes away sooner, the timer goes with it; otherwise it could close a sheet
    // opened meanwhile for another gift.
    return () => clearTimeout(timer)
  }, [])
  return (
    <div role="status" className="grid justify-items-center gap-1 py-6 text-center">
      <Check className="size-12 text-bought" />
      <p className="font-display text-section">{message}</p>
      <p className="text-muted-foreground">
        This gift is now for {people.map(({ name }) => name).join(' & ')}.
      </p>
    </div>
  )
}
