/*
 * Draws one gift of the queue as a list item: its tick and fields, then where it came from and
 * what is doubtful about it. It holds no state, so a control shows what the row says and a change
 * appears only after the parent has passed the new row down. What the list said about buying, a
 * possible repeat and the state of the lookup are separate lines, because one gift may have all of
 * them at once.
 */
import { CircleAlert, CircleCheck, Copy, ShoppingBag, X } from 'lucide-react'
import type { ReactNode } from 'react'
import { captureSourceLabel } from '~/app/planning/gifts/capture-source'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import type { ImportQueueRow } from './import-queue'

interface ImportRowProps {
  row: ImportQueueRow
  /** Which gift it may repeat. */
  hint: string | null | undefined
  disabled: boolean
  /**
   * Carries just the field that was touched. The empty option of the recipient list is turned into
   * null, since a select can only give text and a row without a person holds null.
   */
  onChange: (values: Partial<ImportQueueRow>) => void
  onRemove: () => void
  /** The people to choose from, as options. */
  children: ReactNode
}

/**
 * The options for people come from outside because the wording of the empty one depends on the
 * choices for the whole import, which a row does not get.
 */
export function ImportRow({ row, hint, disabled, onChange, onRemove, children }: ImportRowProps) {
  // Trimmed for the labels only. The field shows the name as typed, or a space at its end would
  // vanish before the next word could follow.
  const name = row.name.trim()
  return (
    <li className="import-row">
      <Checkbox
        aria-label={`Import ${name}`}
        checked={row.selected}
        disabled={disabled}
        onChange={({ target }) => onChange({ selected: target.checked })}
      />
      <div className="import-fields">
        <FormField label="Gift name">
          <Input
            aria-label={`Gift name: ${name || 'unnamed gift'}`}
            placeholder="Gift name"
            disabled={disabled}
            value={row.name}
            onChange={({ target }) => onChange({ name: target.value })}
          />
        </FormField>
        <FormField label="Price £">
          <MoneyInput
            aria-label={`Price for ${name || 'gift'}`}
            placeholder="Price £"
            disabled={disabled}
            value={row.price}
            onChange={({ target }) => onChange({ price: target.value })}
          />
        </FormField>
        <FormField label="Shop">
          <Input
            aria-label={`Shop for ${name || 'gift'}`}
            placeholder="Shop"
            disabled={disabled}
            value={row.retailer}
            onChange={({ target }) => onChange({ retailer: target.value })}
          />
        </FormField>
        <FormField label="Recipient">
          <Select
            aria-label={`Recipient for ${name || 'gift'}`}
            disabled={disabled}
            value={row.roomId ?? ''}
            onChange={({ target }) => onChange({ roomId: target.value || null })}
          >
            {children}
          </Select>
        </FormField>
      </div>
      <div className="import-about">
        {row.url && <p className="truncate">{row.url.replace(/^https?:\/\/(?:www\.)?/, '')}</p>}
        <p>Added from {captureSourceLabel(row.source) ?? 'Import'}</p>
        <p className="import-state" data-state={row.state} aria-live="polite">
          <StateMark state={row.state} />
          {row.message}
        </p>
        {row.purchase && (
          <p className="import-state" data-state={row.purchase === 'bought' ? 'ready' : 'check'}>
            <ShoppingBag />
            {row.purchase === 'bought'
              ? 'Your list says that this is bought, so it comes in as bought.'
              : 'This may be bought already. Tick it if it is still to buy.'}
          </p>
        )}
        {hint && (
          <p className="import-state" data-state="check">
            <Copy />
            {hint}
          </p>
        )}
      </div>
      <Button
        variant="ghost"
        size="icon"
        aria-label={`Remove ${name || 'unnamed gift'}`}
        disabled={disabled}
        onClick={onRemove}
      >
        <X />
      </Button>
    </li>
  )
}

/**
 * Both idle and ready fall through to the tick, so the message beside it has to say that a link
 * still waits.
 */
function StateMark({ state }: Pick<ImportQueueRow, 'state'>) {
  if (state === 'loading') return <span className="busy-ring" />
  return state === 'check' ? <CircleAlert /> : <CircleCheck />
}
