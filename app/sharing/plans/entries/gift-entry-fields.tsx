/*
 * Draws the inputs for a gift's entries, both for a new idea and for a gift being edited. It holds
 * no state: values come from entries and each keystroke goes out through onEnter, so the parent
 * must pass the new text back for it to appear.
 */
import type { ReactNode } from 'react'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import type { GiftEntries } from './gift-entries'
import './gift-entry-fields.css'

interface GiftEntryFieldsProps {
  entries: GiftEntries
  /**
   * Gets the raw text, untrimmed and unchecked; problemWith and giftDetails deal with that later.
   */
  onEnter: (field: keyof GiftEntries, entry: string) => void
  /** An idea that is being added says what may stay empty. */
  isNew?: boolean
  /**
   * Without it the quantity input is left out, and the entry keeps whatever the parent holds.
   */
  hasQuantity?: boolean
}

export function GiftEntryFields({ entries, onEnter, isNew, hasQuantity }: GiftEntryFieldsProps) {
  // Ties an input to one entry by name, so its value and its changes can't end up at different
  // entries.
  const field = (name: keyof GiftEntries) => ({
    name,
    autoComplete: 'off',
    value: entries[name],
    onChange: ({ target }: { target: HTMLInputElement }) => onEnter(name, target.value),
  })
  // Marks labels only while adding; when editing, the same fields may stay empty but don't say so.
  const optional = (label: string) => (isNew ? <Optional>{label}</Optional> : label)
  return (
    <>
      <FormField label={isNew ? 'Gift idea' : 'Gift name'}>
        <Input {...field('name')} maxLength={500} placeholder={isNew ? 'e.g. LEGO set' : undefined} />
      </FormField>
      <div className="field-pairs">
        <FormField label={optional('Planned price')}>
          <MoneyInput {...field('price')} placeholder={isNew ? '0.00' : undefined} />
        </FormField>
        {hasQuantity && (
          <FormField label="Quantity">
            <Input {...field('quantity')} inputMode="numeric" />
          </FormField>
        )}
      </div>
      <div className="field-pairs [--short:12.5rem]">
        <FormField label={optional('Retailer')}>
          <Input {...field('retailerName')} />
        </FormField>
        <FormField label={optional('Product link')}>
          <Input {...field('retailerUrl')} inputMode="url" placeholder={isNew ? 'https://…' : undefined} />
        </FormField>
      </div>
    </>
  )
}

/** The label of an entry that may stay empty. */
export const Optional = ({ children }: { children: ReactNode }) => (
  <>
    {children} <span className="font-normal text-muted-foreground">(optional)</span>
  </>
)
