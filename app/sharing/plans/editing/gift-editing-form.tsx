import { Trash2 } from 'lucide-react'
import { type FormEvent, useState } from 'react'
import { conflictMessage } from '~/app/core/data-integrity/data-integrity'
import { moneyEntry } from '~/app/core/money/format-currency'
import { mergeEntries, type Typed, typeEntry } from '~/app/planning/forms/entries'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { areSound, type GiftEntries, giftDetails } from '../entries/gift-entries'
import { GiftEntryFields } from '../entries/gift-entry-fields'
import type { SharedPlanGift } from '../shared-plan'
import type { GiftVersion } from './shared-gift-editor'
import { useGiftEditing } from './use-gift-editing'

interface GiftEditingFormProps {
  version: GiftVersion
  /** Somebody else changed the gift first: reads it as it is now. */
  onReload: () => Promise<void>
  onDone: () => Promise<void>
}

export function GiftEditingForm({ version, onReload, onDone }: GiftEditingFormProps) {
  const { gift } = version
  const stored = storedEntries(gift)
  const [typed, setTyped] = useState<Typed<GiftEntries>>({})
  const { entries, changedElsewhere } = mergeEntries(stored, typed)
  const { running, save, move, remove } = useGiftEditing(version, onReload, onDone)

  function submit(event: FormEvent<HTMLFormElement>) {
    event.preventDefault()
    const isFine = areSound(entries, event.currentTarget, ['name', 'price', 'quantity', 'retailerUrl'])
    if (isFine) void save({ ...giftDetails(entries), quantity: Number(entries.quantity) })
  }

  return (
    <form noValidate onSubmit={submit}>
      <GiftEntryFields
        hasQuantity
        entries={entries}
        onEnter={(field, entry) => setTyped((before) => typeEntry(before, stored, field, entry))}
      />
      {changedElsewhere && <FieldError className="mt-0">{conflictMessage}</FieldError>}
      <div className="gift-editor-buttons">
        <Button disabled={!!running} busy={running === 'save' && 'Save changes'}>
          Save changes
        </Button>
        {gift.status !== 'need_to_get' && (
          <Button type="button" variant="outline" disabled={!!running} onClick={() => move('need_to_get')}>
            Move to To buy
          </Button>
        )}
        {gift.status !== 'inspiration' && (
          <Button type="button" variant="outline" disabled={!!running} onClick={() => move('inspiration')}>
            Move to Ideas
          </Button>
        )}
        <ConfirmDestructiveAction
          title="Remove this gift?"
          description="This gift will be removed from the shared plan. You can't undo this."
          confirmLabel="Remove gift"
          onConfirm={remove}
          trigger={
            <Button type="button" variant="ghost" className="text-destructive" disabled={!!running}>
              <Trash2 />
              Remove gift
            </Button>
          }
        />
      </div>
    </form>
  )
}

const storedEntries = ({ name, plannedPrice, quantity, retailerName, retailerUrl }: SharedPlanGift) => ({
  name,
  price: moneyEntry(plannedPrice),
  quantity: String(quantity || 1),
  retailerName: retailerName ?? '',
  retailerUrl: retailerUrl ?? '',
})
