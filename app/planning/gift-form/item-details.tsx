import { Checkbox } from '~/app/ui/choices/checkbox'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { EXTRA_EXPENSE_TYPES } from '../expenses/expense-types'
import {
  formatBoughtByLabel,
  formatGiftStatus,
  formatPriceFieldLabel,
  formatSomeoneElseLabel,
  GIFT_TYPE_OPTIONS,
} from '../gifts/gift-type'
import { StorageLocationInput } from '../hiding-places/storage-location-input'
import { usePlanHasPage } from '../plans/use-plan-has-page'
import { formatSeveral } from '../prices/effective-price'
import type { Item, ItemStatus } from '../records'
import { PhotoBox, ReceiptBox } from './file-boxes'
import type { ItemForm } from './use-item-form'

/** Everything about a gift that may be left out. */
export function ItemDetails({ form }: { form: ItemForm }) {
  const { mode, item, entries, text, tick, isHandmade, isBought } = form
  return (
    <>
      <div className="grid grid-cols-2 gap-3">
        <FormField
          label={isHandmade && !isBought ? 'Estimated cost (£)' : formatPriceFieldLabel(typeOf(form))}
          hint={formatSeveral(entries.price, Number(entries.quantity))}
        >
          <MoneyInput {...text('price')} />
        </FormField>
        <FormField label="Quantity">
          <Input inputMode="numeric" {...text('quantity')} />
        </FormField>
      </div>
      {!isHandmade && <Checkbox {...tick('exVat')}>Price shown excludes VAT</Checkbox>}
      <StatusAndPlan form={form} />
      {isBought && <Purchase form={form} />}
      {mode === 'expense' && (
        <FormField label="Expense type">
          <Select {...text('expenseType')}>
            {EXTRA_EXPENSE_TYPES.map(({ value, label }) => (
              <option key={value} value={value}>
                {label}
              </option>
            ))}
          </Select>
        </FormField>
      )}
      {mode === 'gift' && <GiftType form={form} />}
      <FormField label={isHandmade ? 'Materials / retailer' : 'Retailer'}>
        <Input {...text('retailerName')} />
      </FormField>
      <FormField label={isHandmade ? 'Reference / materials link' : 'Product link'}>
        <Input inputMode="url" placeholder="https://" {...text('retailerUrl')} />
      </FormField>
      {mode === 'expense' ? (
        <FormField label="Image URL">
          <Input inputMode="url" {...text('image')} />
        </FormField>
      ) : (
        <PhotoBox form={form} />
      )}
      {(isBought || mode === 'expense' || entries.receiptImage) && <ReceiptBox form={form} />}
      <FormField label="Tags">
        <Input placeholder="Comma separated, e.g. books, cosy" {...text('tags')} />
      </FormField>
      <FormField label="Brand">
        <Input {...text('brand')} />
      </FormField>
      {mode !== 'expense' && (mode === 'stash' || isBought) && (
        <FormField label="Where are you keeping it? (optional)">
          <StorageLocationInput
            value={entries.storageLocation}
            onChange={(place) => form.enter('storageLocation', place)}
            placeholder="e.g. Bedroom wardrobe"
            excludeItemId={item?.id}
          />
        </FormField>
      )}
      {isBought && !isHandmade && (
        <FormField label="Return by">
          <Input type="date" {...text('returnBy')} />
        </FormField>
      )}
      <FormField label="Reminder date">
        <Input type="date" {...text('reminderDate')} />
      </FormField>
      <FormField label="Reminder note">
        <Input {...text('reminderNote')} />
      </FormField>
      {mode !== 'expense' && (
        <FormField label="Description (optional)">
          <Textarea rows={2} {...text('description')} />
        </FormField>
      )}
      <FormField label="Notes">
        <Textarea rows={3} {...text('notes')} />
      </FormField>
    </>
  )
}

/** Only a gift can be handmade. */
const typeOf = ({ mode, entries }: ItemForm) => (mode === 'gift' ? entries.giftType : '')

const statuses: ItemStatus[] = ['inspiration', 'need_to_get', 'bought']
const occasions: { value: Item['occasion']; label: string }[] = [
  { value: 'christmas', label: 'Christmas' },
  { value: 'birthday', label: 'Birthday' },
]

function StatusAndPlan({ form }: { form: ItemForm }) {
  const { mode, item, entries, enter } = form
  const planHasPage = usePlanHasPage()
  const canBeOpen = mode !== 'stash' || planHasPage('inbox')
  return (
    <>
      <FormField label="Status">
        <Select
          value={entries.status}
          onChange={({ target }) => {
            const status = statuses.find((status) => status === target.value)
            if (status) enter('status', status)
          }}
        >
          {statuses
            .filter((status) => canBeOpen || [entries.status, 'bought'].includes(status))
            .map((status) => (
              <option key={status} value={status}>
                {formatGiftStatus(status, typeOf(form))}
              </option>
            ))}
        </Select>
      </FormField>
      {mode === 'gift' && item && (
        <FormField
          label="Occasion"
          hint="Change this to move the gift to a different occasion. Its other details stay the same."
        >
          <Select
            value={entries.occasion}
            onChange={({ target }) => {
              const chosen = occasions.find(({ value }) => value === target.value)
              enter('occasion', chosen?.value ?? item.occasion)
            }}
          >
            {item.occasion === 'custom' && <option value="custom">Another occasion</option>}
            {occasions
              .filter(
                ({ value }) => value === 'christmas' || value === item.occasion || planHasPage('birthday'),
              )
              .map(({ value, label }) => (
                <option key={value} value={value}>
                  {label}
                </option>
              ))}
          </Select>
        </FormField>
      )}
    </>
  )
}

function Purchase({ form }: { form: ItemForm }) {
  const { entries, text, tick } = form
  return (
    <>
      <FormField label="Date purchased (optional)">
        <Input type="date" {...text('purchaseDate')} />
      </FormField>
      <Checkbox {...tick('purchasedByOther')}>{formatSomeoneElseLabel(typeOf(form))}</Checkbox>
      {entries.purchasedByOther && (
        <FormField label={formatBoughtByLabel(typeOf(form))}>
          <Input placeholder="Their name" {...text('purchasedByOtherName')} />
        </FormField>
      )}
    </>
  )
}

function GiftType({ form: { entries, enter } }: { form: ItemForm }) {
  return (
    <FormField label="Gift type">
      <Select
        value={entries.giftType}
        onChange={({ target }) => {
          enter('giftType', target.value)
          if (target.value === 'joint_gift') enter('recipientMode', 'joint')
        }}
      >
        <option value="">Not set</option>
        {GIFT_TYPE_OPTIONS.map(({ value, label }) => (
          <option key={value} value={value}>
            {label}
          </option>
        ))}
      </Select>
    </FormField>
  )
}
