/*
 * Shows a sheet with one field for renaming a storage location. The outer component opens and
 * closes it, and the inner form keeps the typed name and passes it to the rename hook. A
 * successful rename closes the sheet with the final name, cancelling closes it without one, and a
 * refusal goes back to the form.
 */
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { Form } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { SheetDescription, SheetFooter, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { useHoldSheet } from '../forms/hold-sheet'
import { useWhileOpen } from '../forms/opened'
import { SavingSheet } from '../forms/saving-sheet'
import { StorageLocationInput } from '../hiding-places/storage-location-input'
import type { StorageLocationGroup } from '../hiding-places/storage-locations'
import type { Item } from '../records'
import type { PlanningView } from '../use-planning'
import { useRenameLocation } from './use-rename-location'

interface RenameLocationSheetProps {
  planning: PlanningView
  /** The sheet is open as long as there is one. */
  place: StorageLocationGroup<Item> | null
  /** With the new name, where there is one. */
  onClose: (location?: string) => void
  /** Called once the sheet is gone. */
  onGone: () => void
}

export function RenameLocationSheet({ place, onClose, onGone, planning }: RenameLocationSheetProps) {
  const shown = useWhileOpen(!!place, place)
  // onClose is called without the argument of onOpenChange, which would otherwise be taken for a
  // location name. The key gives another place a fresh form, so text typed for the previous one
  // isn't carried over.
  return (
    <SavingSheet open={!!place} onOpenChange={() => onClose()} onCloseAutoFocus={onGone}>
      {shown && <NewName key={shown.key} place={shown} planning={planning} onClose={onClose} />}
    </SavingSheet>
  )
}

interface NewNameProps extends Pick<RenameLocationSheetProps, 'planning' | 'onClose'> {
  place: StorageLocationGroup<Item>
}

function NewName({ planning, place, onClose }: NewNameProps) {
  // Read only when the form mounts. A refresh that keeps the same key leaves the typed text alone.
  const [name, setName] = useState(place.location ?? '')
  const { isRenaming, rename } = useRenameLocation(planning)
  useHoldSheet(isRenaming)

  // onClose is handed to rename, which calls it only on success. The field is named "location"
  // because the refusals from rename are addressed to that name. Cancel has type "button" so that
  // it doesn't submit the form.
  return (
    <Form onSubmit={() => rename(place, name, onClose)}>
      <SheetHeader>
        <SheetTitle>Rename storage location</SheetTitle>
        <SheetDescription>All gifts in this group will use the new location.</SheetDescription>
      </SheetHeader>
      <FormField
        label="Location name"
        hint="Choose an existing location to combine the groups, or type a new name."
      >
        <StorageLocationInput
          id="rename-storage-location"
          name="location"
          placeholder="e.g. Top wardrobe"
          value={name}
          onChange={setName}
          disabled={isRenaming}
        />
      </FormField>
      <SheetFooter className="flex-row-reverse">
        <Button size="lg" className="grow" busy={isRenaming && 'Renaming…'}>
          Rename location
        </Button>
        <Button type="button" size="lg" variant="outline" disabled={isRenaming} onClick={() => onClose()}>
          Cancel
        </Button>
      </SheetFooter>
    </Form>
  )
}
