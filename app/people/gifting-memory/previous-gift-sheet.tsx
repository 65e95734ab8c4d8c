/*
 * Takes an earlier gift through a form in a sheet and stores it as bought for one person.
 * `useFormSaving` holds the typed text and is given the check, the save and what follows it. On
 * saving, `buildPreviousGiftValues` turns the text into values for `createGift`, which runs inside
 * `gifts.write`. Both a finished save and Cancel end in the same `onClose`.
 */
import { SaveFooter } from '~/app/planning/forms/save-footer'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { GIFT_REACTION_OPTIONS } from '~/app/planning/journey/gift-reaction'
import type { Room } from '~/app/planning/records'
import { createGift } from '~/app/planning/saving/create-gift'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { toast } from '~/app/ui/notices/toast'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import {
  buildPreviousGiftValues,
  checkPreviousGift,
  earliestYear,
  newPreviousGift,
  type PreviousGiftEntries,
} from './previous-gift-form'
import { type CurrentPlan, occasionLabel } from './previous-gifts'

interface PreviousGiftSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  person: Room
  /**
   * Gives the new gift its occasion, as the form asks only for a year: from a birthday plan, it is
   * recorded as a birthday gift.
   */
  plan: CurrentPlan
}

/** Records a gift from before people planned here. */
export function PreviousGiftSheet({ open, onOpenChange, person, plan }: PreviousGiftSheetProps) {
  // Whether the sheet is open belongs to the caller. The form can only ask for it to be closed,
  // through `onClose`.
  return (
    <SavingSheet open={open} onOpenChange={onOpenChange}>
      <SheetHeader>
        <SheetTitle>Add previous gift</SheetTitle>
        <SheetDescription>
          Add a gift you gave {person.name} in an earlier {plan.occasion} year. It stays in gifting memory and
          won't affect the current list.
        </SheetDescription>
      </SheetHeader>
      <PreviousGiftForm person={person} plan={plan} onClose={() => onOpenChange(false)} />
    </SavingSheet>
  )
}

interface PreviousGiftFormProps extends Pick<PreviousGiftSheetProps, 'person' | 'plan'> {
  onClose: () => void
}

function PreviousGiftForm({ person, plan, onClose }: PreviousGiftFormProps) {
  // Bound to the person's household, the same one that `createGift` is given below.
  const gifts = useGiftSaving(person.household_id)
  // The entries start from the year before the plan, so 2025 for a plan of 2026. The success
  // message puts the year through `Number` just as the saved values do, so it names the year that
  // was stored.
  const form = useFormSaving<PreviousGiftEntries>({
    stored: newPreviousGift(plan.year),
    // The limit is the year of the plan, not that of the calendar: with a plan for 2027, a gift
    // from 2026 is accepted. The hint and the `max` of the year field come from the same number
    // and have to change together with this check.
    check: (entries) => checkPreviousGift(entries, plan.year),
    save: (entries) =>
      gifts.write(
        () =>
          // Something in the stash was never given to anybody.
          createGift(person.household_id, buildPreviousGiftValues(entries, plan.occasion), [person.id], {
            checkStash: false,
          }),
        () => toast.success(`Previous gift added to ${occasionLabel(plan.occasion)} ${Number(entries.year)}`),
        { inForm: true },
      ),
    onSaved: onClose,
  })
  const { entries, enter } = form
  // Ties one field to the form's entries. `name` is the same key that `checkPreviousGift` reports
  // as the `field` of a problem, and the type keeps it to keys that exist in the entries.
  const text = (field: keyof PreviousGiftEntries) => ({
    value: entries[field],
    name: field,
    // Asks only for a `value` on the target, so the same handler fits inputs, the select and the
    // text area.
    onChange: ({ target }: { target: { value: string } }) => enter(field, target.value),
  })

  // Saving is disabled while the name is blank after trimming, the one rule that
  // `checkPreviousGift` leaves to the form. Cancel is disabled while a save is running, so that
  // button can't close the form halfway through.
  return (
    <Form problem={form.problem} onSubmit={form.submit} className="grid gap-4">
      <FormField label="Year" required hint={`Choose any year from ${earliestYear} to ${plan.year - 1}.`}>
        <Input type="number" min={earliestYear} max={plan.year - 1} {...text('year')} />
      </FormField>
      <FormField label="Gift name" required>
        <Input placeholder="e.g. Favourite perfume" {...text('name')} />
      </FormField>
      <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,9.375rem),1fr))] items-start gap-x-3 gap-y-4">
        <FormField label="Price (£)">
          <MoneyInput placeholder="Optional" {...text('price')} />
        </FormField>
        <FormField label="How did it go?">
          <Select {...text('reaction')}>
            <option value="">Not recorded</option>
            {GIFT_REACTION_OPTIONS.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </Select>
        </FormField>
        <FormField label="Brand">
          <Input placeholder="Optional" {...text('brand')} />
        </FormField>
        <FormField label="Retailer">
          <Input placeholder="Optional" {...text('retailer')} />
        </FormField>
      </div>
      <FormField label="Product link">
        <Input type="url" placeholder="https://" {...text('link')} />
      </FormField>
      <FormField label="Image URL">
        <Input type="url" placeholder="https://" {...text('image')} />
      </FormField>
      <FormField label="Notes">
        <Textarea rows={3} placeholder="Anything useful to remember next time" {...text('notes')} />
      </FormField>
      <SaveFooter
        label="Add to Previous Gifts"
        busy={form.isSaving && 'Saving…'}
        disabled={!entries.name.trim()}
        cancelDisabled={form.isSaving}
        onCancel={onClose}
      >
        <FormProblem />
      </SaveFooter>
    </Form>
  )
}
