import { Plus } from 'lucide-react'
import { Button } from '~/app/ui/button'

interface AddGiftButtonProps {
  onAdd: () => void
  mode?: 'christmas' | 'birthday'
}

/** What a person's page is there for, in the colour of the person or the planner. */
export function AddGiftButton({ onAdd, mode = 'christmas' }: AddGiftButtonProps) {
  return (
    <div data-planner-primary-action={mode}>
      <Button data-tour="add-gift" aria-label="Add gift" title="Add gift" onClick={onAdd}>
        <Plus />
        <span data-add-gift-label>Add gift</span>
      </Button>
    </div>
  )
}
