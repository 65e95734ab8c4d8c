import { useNavigate } from '@tanstack/react-router'
import { Trash2 } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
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
    const person = form.rooms.find(({ id }) => item.room_ids.includes(id))
    if (item.occasion !== 'birthday') await navigate({ to: '/christmas' })
    else if (person) await navigate({ to: '/birthdays/person/$roomId', params: { roomId: person.id } })
    else await navigate({ to: '/birthdays' })
  }

  return (
    <ConfirmDestructiveAction
      trigger={
        <Button
          type="button"
          variant="ghost"
          narrow
          className="min-h-12 text-destructive"
          aria-label="Delete gift"
          disabled={form.isSaving}
        >
          <Trash2 className="size-5" />
        </Button>
      }
      title="Delete this gift?"
      description={`“${item.name}” will be permanently removed from your planning. This cannot be undone.`}
      confirmLabel="Delete gift"
      onConfirm={remove}
    />
  )
}
