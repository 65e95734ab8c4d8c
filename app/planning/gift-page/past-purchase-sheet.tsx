/*
 * Lets the price and return date of a past gift be corrected in a sheet. PastPurchaseSheet
 * supplies the frame and passes the gift and gifts on to PurchaseForm, which keeps its entries as
 * text through useFormSaving. On submit they are checked and turned into a number, a date or null
 * for gifts.change, and onSaved closes the sheet.
 */
import { moneyEntry } from '~/app/core/money/format-currency'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { SaveFooter } from '../forms/save-footer'
import { SavingSheet } from '../forms/saving-sheet'
import { useFormSaving } from '../saving/use-form-saving'
import type { PastPurchaseProps } from './past-purchase'

export function PastPurchaseSheet({ open, onOpenChange, ...purchase }: PastPurchaseProps & OpenState) {
  return (
    <SavingSheet open={open} onOpenChange={onOpenChange}>
      <SheetHeader>
        <SheetTitle>Price and return date</SheetTitle>
        <SheetDescription>
          With a return date, {purchase.gift.name} is in Returns until the refund has arrived. The rest of
          this memory stays as it is.
        </SheetDescription>
      </SheetHeader>
      <PurchaseForm {...purchase} onClose={() => onOpenChange(false)} />
    </SavingSheet>
  )
}

function PurchaseForm({ gift, gifts, onClose }: PastPurchaseProps & { onClose: () => void }) {
  // The fields start from these texts, and save compares with them later. The price paid goes
  // before the estimate, and a missing return date becomes empty text.
  const stored = { price: moneyEntry(gift.actual_price ?? gift.price), returnBy: gift.return_by ?? '' }
  const form = useFormSaving({
    stored,
    // Number('') is 0, so an empty price passes and can be cleared. "-1" fails, and so does "abc",
    // because NaN >= 0 is false.
    check: ({ price }) =>
      Number(price) >= 0 ? null : { field: 'price', message: 'Price must be zero or more.' },
    save({ price, returnBy }) {
      // An empty entry has to become null here, as Number would make it a price of 0.
      const paid = price.trim() ? Number(price) : null
      // The price is sent only if its text was changed. Otherwise setting a return date on a gift
      // with just an estimate of 20 would record 20 as paid. A changed price goes into both
      // fields, while return_by is sent each time, with null for an emptied date.
      return gifts.change(
        gift,
        { ...(price !== stored.price && { price: paid, actual_price: paid }), return_by: returnBy || null },
        'Gift updated',
        { inForm: true },
      )
    },
    onSaved: onClose,
  })
  const { entries, enter } = form

  return (
    <Form problem={form.problem} onSubmit={form.submit} className="grid gap-4">
      <FormField label="Price paid (£)">
        <MoneyInput
          name="price"
          value={entries.price}
          onChange={({ target }) => enter('price', target.value)}
        />
      </FormField>
      <FormField label="Return by">
        <Input
          type="date"
          name="returnBy"
          value={entries.returnBy}
          onChange={({ target }) => enter('returnBy', target.value)}
        />
      </FormField>
      <SaveFooter
        label="Save changes"
        busy={form.isSaving && 'Saving…'}
        cancelDisabled={form.isSaving}
        onCancel={onClose}
      >
        <FormProblem />
      </SaveFooter>
    </Form>
  )
}
