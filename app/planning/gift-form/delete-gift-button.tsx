/*
 * Deletes the gift that is open in the form, closes the form and then goes to the page of the
 * gift's occasion. The steps run in that order, and a removal that is not ok ends them early, so
 * the form stays open to try again.
 */
import { useNavigate } from '@tanstack/react-router'
import { DeleteButton } from '../forms/delete-button'
import type { Item } from '../records'
import { useGiftSaving } from '../saving/use-gift-saving'
import type { ItemForm } from './use-item-form'

interface DeleteGiftButtonProps {
  item: Item
  form: ItemForm
  onDeleted: () => void
}

/** Deletes the gift that is edited, and leads back to the list it was on. */
export function DeleteGiftButton({ item, form, onDeleted }: DeleteGiftButtonProps) {
  const gifts = useGiftSaving(item.household_id)
  const navigate = useNavigate()

  async function remove() {
    const advice = 'The gift could not be deleted. Please try again.'
    const result = await gifts.remove(item, 'Gift deleted', { advice })
    if (!result.ok) return
    onDeleted()
    // Goes by the stored gift and not by the form's entries, so an unsaved change of person does
    // not alter where this leads.
    const person = form.rooms.find(({ id }) => item.room_ids.includes(id))
    if (item.occasion !== 'birthday') await navigate({ to: '/christmas' })
    else if (person) await navigate({ to: '/birthdays/person/$roomId', params: { roomId: person.id } })
    else await navigate({ to: '/birthdays' })
  }

  return (
    <DeleteButton
      label="Delete gift"
      disabled={form.isSaving}
      title="Delete this gift?"
      description={`“${item.name}” will be permanently removed from your planning. This cannot be undone.`}
      onConfirm={remove}
    />
  )
}
