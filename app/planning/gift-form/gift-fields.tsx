/*
 * Holds the fields for price, quantity, status, type and shop that several gift forms can share.
 * Each one reads its value from the form passed in and writes back through it, so none has state
 * of its own. Labels follow the entries as they change, for example when a gift becomes handmade
 * or bought.
 */
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { formatGiftStatus, formatPriceFieldLabel, GIFT_TYPE_OPTIONS } from '../gifts/gift-type'
import { formatSeveral } from '../prices/effective-price'
import type { ItemStatus } from '../records'
import type { ItemForm } from './use-item-form'

/** What the fields that every form for gifts has need of it. */
interface GiftFieldsProps {
  /**
   * Only this part of the form is asked for, so another form can use these fields without offering
   * photos, saving or deleting.
   */
  form: Pick<ItemForm, 'mode' | 'entries' | 'enter' | 'text' | 'isHandmade' | 'isBought'>
}

/** Only a gift can be handmade. */
export const madeAs = ({ mode, entries }: GiftFieldsProps['form']) =>
  mode === 'gift' ? entries.giftType : ''

export function PriceFields({ form }: GiftFieldsProps) {
  // A handmade gift has an estimated cost until it is bought, and from then on the usual price
  // label for its type. The hint is worked out from the price as typed and the quantity turned
  // into a number, so a quantity that is a word arrives there as NaN.
  const { entries, text, isHandmade, isBought } = form
  return (
    <div className="grid grid-cols-2 gap-3">
      <FormField
        label={isHandmade && !isBought ? 'Estimated cost (£)' : formatPriceFieldLabel(madeAs(form))}
        hint={formatSeveral(entries.price, Number(entries.quantity))}
      >
        <MoneyInput {...text('price')} />
      </FormField>
      <FormField label="Quantity">
        <Input inputMode="numeric" {...text('quantity')} />
      </FormField>
    </div>
  )
}

const statuses: ItemStatus[] = ['inspiration', 'need_to_get', 'bought']

export function StatusField({ form }: GiftFieldsProps) {
  const { entries, enter } = form
  return (
    <FormField label="Status">
      <Select
        value={entries.status}
        onChange={({ target }) => {
          // The select gives back a plain string. Finding it in the list turns it into an
          // ItemStatus without a cast, and a value that is not listed changes nothing.
          const status = statuses.find((status) => status === target.value)
          if (status) enter('status', status)
        }}
      >
        {statuses.map((status) => (
          <option key={status} value={status}>
            {formatGiftStatus(status, madeAs(form))}
          </option>
        ))}
      </Select>
    </FormField>
  )
}

interface GiftTypeFieldProps extends GiftFieldsProps {
  /** A kind that is only offered to a gift that has it already. */
  without?: string
}

export function GiftTypeField({ form: { entries, enter }, without }: GiftTypeFieldProps) {
  return (
    <FormField label="Gift type">
      <Select
        value={entries.giftType}
        onChange={({ target }) => {
          enter('giftType', target.value)
          // A joint gift needs the joint recipient mode, so both entries change together. Choosing
          // another type leaves the recipient mode as it was.
          if (target.value === 'joint_gift') enter('recipientMode', 'joint')
        }}
      >
        <option value="">Not set</option>
        {GIFT_TYPE_OPTIONS.filter(({ value }) => value !== without || value === entries.giftType).map(
          ({ value, label }) => (
            <option key={value} value={value}>
              {label}
            </option>
          ),
        )}
      </Select>
    </FormField>
  )
}

export function ShopFields({ form: { isHandmade, text } }: GiftFieldsProps) {
  return (
    <>
      <FormField label={isHandmade ? 'Materials / retailer' : 'Retailer'}>
        <Input {...text('retailerName')} />
      </FormField>
      <FormField label={isHandmade ? 'Reference / materials link' : 'Product link'}>
        <Input inputMode="url" placeholder="https://" {...text('retailerUrl')} />
      </FormField>
    </>
  )
}
