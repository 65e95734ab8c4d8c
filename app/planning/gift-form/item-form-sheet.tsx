import { useWhileOpen } from '../forms/opened'
import { SavingSheet } from '../forms/saving-sheet'
import type { Item } from '../records'
import { ItemFormFields } from './item-form-fields'
import { type ItemFormMode, itemFormMode } from './item-form-payload'
import type { ItemFormOptions } from './use-item-form'

interface ItemFormSheetProps extends Omit<ItemFormOptions, 'item' | 'mode'> {
  open: boolean
  onOpenChange: (open: boolean) => void
  /** The gift to edit; without one the sheet adds one. */
  item?: Item | null
  /** What is added. */
  mode?: ItemFormMode
}

/** The one form for gifts, gifts in the stash and extra expenses. The page that opens it saves them. */
export function ItemFormSheet({
  open,
  onOpenChange,
  item = null,
  mode = 'gift',
  ...options
}: ItemFormSheetProps) {
  const shown = useWhileOpen(open, item)
  return (
    <SavingSheet open={open} onOpenChange={onOpenChange}>
      <ItemFormFields
        key={shown?.id}
        {...options}
        item={shown}
        mode={shown ? itemFormMode(shown) : mode}
        onClose={() => onOpenChange(false)}
      />
    </SavingSheet>
  )
}
