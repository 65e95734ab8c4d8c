/*
 * Shows the form that edits one shared gift, with buttons to move or remove it. Only what was
 * typed is held as state; the shown entries are merged on each render from that and the gift in
 * version, so a reload brings in others' changes without clearing the form. Submitting first
 * settles fields changed elsewhere, then checks the entries, then saves through useGiftEditing,
 * which calls onReload after a failure and onDone after a success.
 */
import { Trash2 } from 'lucide-react'
import { useMemo, useState } from 'react'
import { moneyEntry } from '~/app/core/money/format-currency'
import { keepTyped, mergeEntries, overwriting, type Typed, typeEntry } from '~/app/planning/forms/entries'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { type GiftEntries, giftDetails, problemWith } from '../entries/gift-entries'
import { GiftEntryFields } from '../entries/gift-entry-fields'
import { sharedGiftNameId } from '../gift/show-shared-gift'
import { NoLongerYours } from '../no-longer-yours'
import type { SharedPlanGift } from '../shared-plan'
import type { GiftVersion } from './shared-gift-editor'
import { useGiftEditing } from './use-gift-editing'

interface GiftEditingFormProps {
  /**
   * The gift and its revision belong together: the revision is what a save names as the state it
   * was based on.
   */
  version: GiftVersion
  /** The plan's owner may take that back, or the gift, while the form is open. */
  mayEdit: boolean
  /** Somebody else changed the gift first: reads it as it is now. */
  onReload: () => Promise<void>
  /**
   * Called after a save, a move or a removal has succeeded.
   */
  onDone: () => Promise<void>
}

export function GiftEditingForm({ version, mayEdit, onReload, onDone }: GiftEditingFormProps) {
  const { gift } = version
  const stored = storedEntries(gift)
  const [typed, setTyped] = useState<Typed<GiftEntries>>({})
  const { entries, changedElsewhere } = mergeEntries(stored, typed)
  // Read anew after a save that came too late.
  const [field, ...more] = changedElsewhere
  // Undefined while no field was changed elsewhere; otherwise the message to show at the first
  // such field.
  const theirs = field && overwriting(field, stored)
  // Memoized so that rerenders hand Form the same object until the field or its message changes.
  const problem = useMemo(() => (theirs ? { field, message: theirs } : null), [field, theirs])
  const { running, save, move, remove } = useGiftEditing(version, onReload, onDone)

  function submit() {
    // What somebody else wrote was read at its field by now. The next field says the same.
    if (field) setTyped((before) => keepTyped(before, stored, field))
    // With name and price both changed elsewhere, the first submit settles the name and stops
    // here, so that the price can be shown too. The next submit has only the price left and goes
    // on to save.
    if (more.length > 0) return
    // A problem found here is returned to Form and nothing is sent. Once the quantity has passed,
    // Number turns "2" into 2 without a further check.
    const problem = problemWith(entries, ['name', 'price', 'quantity', 'retailerUrl'])
    return problem ?? save({ ...giftDetails(entries), quantity: Number(entries.quantity) })
  }

  const isFixed = !!running || !mayEdit
  // Neither sends what is typed, nor ends a save that waits for the line.
  const apart = { type: 'button', form: '', disabled: isFixed } as const
  return (
    <Form aria-labelledby={sharedGiftNameId(gift.id)} problem={problem} onSubmit={submit}>
      <GiftEntryFields
        hasQuantity
        entries={entries}
        onEnter={(field, entry) => setTyped((before) => typeEntry(before, stored, field, entry))}
      />
      {!mayEdit && <NoLongerYours />}
      <FormProblem />
      <div className="gift-editor-buttons">
        <Button disabled={isFixed} busy={running === 'save' && 'Save changes'}>
          Save changes
        </Button>
        {gift.status !== 'need_to_get' && (
          <Button {...apart} variant="outline" onClick={() => move('need_to_get')}>
            Move to To buy
          </Button>
        )}
        {gift.status !== 'inspiration' && (
          <Button {...apart} variant="outline" onClick={() => move('inspiration')}>
            Move to Ideas
          </Button>
        )}
        <ConfirmDestructiveAction
          title="Remove this gift?"
          description="This gift will be removed from the shared plan. You can't undo this."
          confirmLabel="Remove gift"
          onConfirm={remove}
          trigger={
            <Button {...apart} variant="ghost" className="text-destructive">
              <Trash2 />
              Remove gift
            </Button>
          }
        />
      </div>
    </Form>
  )
}

/**
 * Gives the gift in the same text form as the entries, so the two can be merged field by field.
 * Null retailer values become empty text, and a quantity of 0 is shown as "1".
 */
const storedEntries = ({ name, plannedPrice, quantity, retailerName, retailerUrl }: SharedPlanGift) => ({
  name,
  price: moneyEntry(plannedPrice),
  quantity: String(quantity || 1),
  retailerName: retailerName ?? '',
  retailerUrl: retailerUrl ?? '',
})
