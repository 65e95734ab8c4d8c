/*
 * Lays out the optional part of the form for a gift, a stash gift or an expense. The mode and the
 * entries decide which fields are there, so choosing another status or type changes the fields
 * below at once. Values and their handlers come from the one form object that is passed down, and
 * nothing is stored here. A field that disappears is not cleared by this code.
 */
import { Checkbox } from '~/app/ui/choices/checkbox'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { EXTRA_EXPENSE_TYPES } from '../expenses/expense-types'
import { formatBoughtByLabel, formatSomeoneElseLabel } from '../gifts/gift-type'
import { StorageLocationInput } from '../hiding-places/storage-location-input'
import type { Item } from '../records'
import { PhotoBox, ReceiptBox } from './file-boxes'
import { GiftTypeField, madeAs, PriceFields, ShopFields, StatusField } from './gift-fields'
import type { ItemForm } from './use-item-form'

/** Everything about a gift that may be left out. */
export function ItemDetails({ form }: { form: ItemForm }) {
  // A receipt that is already in the entries keeps its box even when the gift is not bought, so it
  // can still be seen and removed. The hiding place is asked for in the stash whatever the status,
  // but for a planned gift only once it is bought. An expense takes its image as a plain URL and
  // gets no photo box.
  const { mode, item, entries, text, tick, isHandmade, isBought } = form
  return (
    <>
      <PriceFields form={form} />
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
      {mode === 'gift' && <GiftTypeField form={form} />}
      <ShopFields form={form} />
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

/**
 * The occasion "custom" is missing on purpose, as no gift can be moved to it. The select adds it
 * only for a gift that is stored with it.
 */
const occasions: { value: Item['occasion']; label: string }[] = [
  { value: 'christmas', label: 'Christmas' },
  { value: 'birthday', label: 'Birthday' },
]

function StatusAndPlan({ form }: { form: ItemForm }) {
  // The occasion is offered only for a gift that exists already, since it is meant for moving one.
  // The extra option goes by the stored gift and not by the entry, so after choosing Christmas for
  // a custom gift it is still possible to go back.
  const { mode, item, entries, enter } = form
  return (
    <>
      <StatusField form={form} />
      {mode === 'gift' && item && (
        <FormField
          label="Occasion"
          hint="Change this to move the gift to a different occasion. Its other details stay the same."
        >
          <Select
            name="occasion"
            value={entries.occasion}
            onChange={({ target }) => {
              const chosen = occasions.find(({ value }) => value === target.value)
              // "custom" is not in the list, so choosing it finds nothing and falls back to the
              // occasion of the stored gift. That is "custom" as well, because the option is only
              // drawn in that case.
              enter('occasion', chosen?.value ?? item.occasion)
            }}
          >
            {item.occasion === 'custom' && <option value="custom">Another occasion</option>}
            {occasions.map(({ value, label }) => (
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
  // Drawn only while the gift counts as bought. The name of the other buyer is asked for once the
  // box is ticked, and both labels follow the gift type, which is empty for anything but a planned
  // gift.
  const { entries, text, tick } = form
  return (
    <>
      <FormField label="Date purchased (optional)">
        <Input type="date" {...text('purchaseDate')} />
      </FormField>
      <Checkbox {...tick('purchasedByOther')}>{formatSomeoneElseLabel(madeAs(form))}</Checkbox>
      {entries.purchasedByOther && (
        <FormField label={formatBoughtByLabel(madeAs(form))}>
          <Input placeholder="Their name" {...text('purchasedByOtherName')} />
        </FormField>
      )}
    </>
  )
}
