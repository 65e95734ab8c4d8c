/*
 * Puts the whole form together for adding or editing a gift, a stash gift or an expense. One hook
 * makes the form object, and every section gets that same object, so a change in one shows in the
 * others. Mode and item together choose the sections: recipients for a planned gift, other sources
 * only while it is new, and deleting only once it exists. Name and recipients stay in view, while
 * the rest sits in details that the form opens and closes.
 */
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { ProgressiveFormDetails } from '../forms/progressive-form-details'
import { SaveFooter } from '../forms/save-footer'
import { itemOccasion } from '../plans/item-occasion'
import { GiftRecipientPicker } from '../recipients/gift-recipient-picker'
import { getRecipientSelectionMode, toggleRecipient } from '../recipients/toggle-recipient'
import { DeleteGiftButton } from './delete-gift-button'
import { ItemDetails } from './item-details'
import { OtherSources } from './other-sources'
import { SaveNotices } from './save-notices'
import { type ItemForm, type ItemFormOptions, useItemForm } from './use-item-form'

interface ItemFormFieldsProps extends ItemFormOptions {
  onClose: () => void
}

export function ItemFormFields({ onClose, ...options }: ItemFormFieldsProps) {
  // Called once here and passed on, because a second call of the hook in a section would keep
  // entries of its own. The form gets onClose too, apart from the options, while cancelling and
  // deleting call it directly.
  const form = useItemForm(options, onClose)
  const { mode, item, text, isSaving } = form

  return (
    <Form problem={form.problem} onSubmit={form.save}>
      <SheetHeader>
        <SheetTitle>{titleOf(form)}</SheetTitle>
        <SheetDescription>{descriptionOf(form)}</SheetDescription>
      </SheetHeader>
      <FormField label="Name" required>
        <Input placeholder="What is it?" autoComplete="off" {...text('name')} />
      </FormField>
      {mode === 'gift' && <Recipients form={form} defaultRoomId={options.defaultRoomId} />}
      {mode === 'gift' && !item && <OtherSources form={form} options={options} onClose={onClose} />}
      <ProgressiveFormDetails
        open={form.areDetailsOpen}
        onOpenChange={form.openDetails}
        summary={
          mode === 'expense'
            ? 'Amount, expense type, receipt and notes are all optional.'
            : 'Price, status, shop, photo, reminders and notes. Add only what helps.'
        }
      >
        <ItemDetails form={form} />
      </ProgressiveFormDetails>
      <SaveFooter
        label={item ? 'Save changes' : 'Add'}
        busy={isSaving && 'Syncing…'}
        disabled={!form.canSave}
        onCancel={onClose}
        cancelDisabled={isSaving}
        more={item && mode === 'gift' && <DeleteGiftButton item={item} form={form} onDeleted={onClose} />}
      >
        <SaveNotices form={form} />
      </SaveFooter>
    </Form>
  )
}

function titleOf({ mode, item }: ItemForm) {
  // An existing stash gift is called a gift here, so the stash is only named when something is
  // added to it.
  if (item) return mode === 'expense' ? 'Edit expense' : 'Edit gift'
  if (mode === 'expense') return 'Add extra expense'
  return mode === 'stash' ? 'Add to gift stash' : 'Add a gift'
}

function descriptionOf({ mode, isHandmade }: ItemForm) {
  if (mode === 'expense') return 'Track wrapping, cards, postage and other Christmas costs.'
  if (mode === 'stash') return 'Gifts you already own, waiting for the right person.'
  // Follows the gift type as it is chosen, so the sentence changes between making and buying
  // before anything is saved.
  return `Add what you're planning to ${isHandmade ? 'make' : 'buy'} and who it's for.`
}

function Recipients({ form, defaultRoomId }: { form: ItemForm; defaultRoomId: string | undefined }) {
  // The person the form was opened for is passed as context only for a new gift. For an existing
  // one the picker is told that it is editing instead.
  const { entries, rooms, item, enter } = form
  // Taken from the entries and not from the stored gift, so moving the gift to another occasion in
  // the details changes at once how toggling a person works.
  const occasion = itemOccasion(entries)
  return (
    <GiftRecipientPicker
      rooms={rooms}
      roomIds={entries.roomIds}
      occasion={occasion}
      giftType={entries.giftType}
      recipientMode={entries.recipientMode}
      editing={!!item}
      contextRoom={item ? undefined : rooms.find(({ id }) => id === defaultRoomId)}
      onToggleRoom={(id) =>
        enter('roomIds', toggleRecipient(entries.roomIds, id, getRecipientSelectionMode(occasion)))
      }
      onRecipientModeChange={(mode) => enter('recipientMode', mode)}
    />
  )
}
