/*
 * Edits or deletes one received gift in a sheet. ReceivedGiftSheet is open for as long as its
 * parent passes a gift. ReceivedGiftForm copies that gift into form text, turns the text back into
 * a patch on save, and reloads the household's received gifts after saving or deleting. That
 * reload brings the change to the lists, as the form doesn't alter cached data itself.
 */
import { useQueryClient } from '@tanstack/react-query'
import { DeleteButton } from '~/app/planning/forms/delete-button'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { SaveFooter } from '~/app/planning/forms/save-footer'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import { useSaving } from '~/app/planning/saving/use-saving'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { birthdayPlanningQueryKeys, deleteReceivedGift, updateReceivedGift } from '../birthday-planning'
import type { ReceivedGift } from '../records'
import { isReceivedGiftReaction, receivedGiftReactions } from '../wrap-up/received-gift'

interface ReceivedGiftSheetProps {
  /** The sheet is open as long as there is one. */
  gift: ReceivedGift | null
  onClose: () => void
}

export function ReceivedGiftSheet({ gift, onClose }: ReceivedGiftSheetProps) {
  const shown = useWhileOpen(!!gift, gift)
  // Closing ends in onClose, which leaves it to the parent to clear `gift`; the sheet has no open
  // state of its own. `gift` decides whether it is open, `shown` what the form is filled with.
  return (
    <SavingSheet open={!!gift} onOpenChange={onClose}>
      <SheetHeader>
        <SheetTitle>Edit received gift</SheetTitle>
        <SheetDescription>Put right what was noted about this present.</SheetDescription>
      </SheetHeader>
      {shown && <ReceivedGiftForm gift={shown} onClose={onClose} />}
    </SavingSheet>
  )
}

function ReceivedGiftForm({ gift, onClose }: { gift: ReceivedGift; onClose: () => void }) {
  const queryClient = useQueryClient()
  const save = useSaving(gift.household_id)
  // Returns the promise, which settles once the active queries under this key have refetched, so
  // callers can choose to wait.
  const refresh = () =>
    queryClient.invalidateQueries({ queryKey: birthdayPlanningQueryKeys.receivedGifts(gift.household_id) })
  // Missing values become '' because the inputs need text; save turns blank text back into null.
  const form = useFormSaving({
    stored: {
      gift_name: gift.gift_name,
      giver_name: gift.giver_name ?? '',
      reaction: gift.reaction ?? '',
      exact_product: gift.exact_product ?? '',
      variant_detail: gift.variant_detail ?? '',
      notes: gift.notes ?? '',
    },
    async save(entries) {
      const { gift_name, giver_name, reaction, exact_product, variant_detail, notes } = entries
      // " Ann " is saved as "Ann", and a giver made of spaces as null. The gift's name has no null
      // fallback, as the save button stays disabled while it is blank.
      const patch = {
        gift_name: gift_name.trim(),
        giver_name: giver_name.trim() || null,
        reaction: isReceivedGiftReaction(reaction) ? reaction : null,
        exact_product: exact_product.trim() || null,
        variant_detail: variant_detail.trim() || null,
        notes: notes.trim() || null,
      }
      const result = await save(() => updateReceivedGift(gift, patch), 'Received gift updated', {
        inForm: true,
      })
      // The reload starts whether or not the save worked, but is awaited only on success. The
      // result then comes back once the list is up to date, while a failure is returned without
      // that wait.
      const refreshed = refresh()
      if (result.ok) await refreshed
      return result
    },
    onSaved: onClose,
  })
  const { entries, enter, isSaving } = form
  const text = (field: keyof typeof entries) => ({
    name: field,
    value: entries[field],
    // Asks for just the part of the event that inputs, selects and textareas share, so one handler
    // fits all three.
    onChange: ({ target }: { target: { value: string } }) => enter(field, target.value),
  })

  // Reloads even if the deletion failed. onClose isn't called here: after a successful one, the
  // gift is gone from the refetched list that the parent searches by id.
  async function remove() {
    await save(() => deleteReceivedGift(gift), 'Received gift deleted')
    await refresh()
  }

  return (
    <Form problem={form.problem} onSubmit={form.submit} className="grid gap-4">
      <FormField label="Gift" required>
        <Input {...text('gift_name')} />
      </FormField>
      <FormField label="Who gave it">
        <Input {...text('giver_name')} />
      </FormField>
      <FormField label="How did it go?">
        <Select {...text('reaction')}>
          <option value="">Not recorded</option>
          {Object.entries(receivedGiftReactions).map(([value, label]) => (
            <option key={value} value={value}>
              {label}
            </option>
          ))}
        </Select>
      </FormField>
      <FormField label="Exact product">
        <Input {...text('exact_product')} />
      </FormField>
      <FormField label="Variant">
        <Input {...text('variant_detail')} />
      </FormField>
      <FormField label="Notes">
        <Textarea rows={3} {...text('notes')} />
      </FormField>
      <SaveFooter
        label="Save changes"
        busy={isSaving && 'Saving…'}
        disabled={!entries.gift_name.trim()}
        cancelDisabled={isSaving}
        onCancel={onClose}
        more={
          <DeleteButton
            label="Delete received gift"
            disabled={isSaving}
            title="Delete this received gift?"
            description={`“${gift.gift_name}” will be removed from this birthday's history.`}
            onConfirm={remove}
          />
        }
      >
        <FormProblem />
      </SaveFooter>
    </Form>
  )
}
