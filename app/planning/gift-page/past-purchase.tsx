import { useState } from 'react'
import { moneyEntry } from '~/app/core/money/format-currency'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { SaveFooter } from '../forms/save-footer'
import { SavingSheet } from '../forms/saving-sheet'
import type { Item } from '../records'
import { useFormSaving } from '../saving/use-form-saving'
import type { GiftSaving } from '../saving/use-gift-saving'

interface PastPurchaseProps {
  gift: Item
  gifts: GiftSaving
}

/** What still matters about buying a gift once its day is over: what it cost, and until when it can go back. */
export function PastPurchase(props: PastPurchaseProps) {
  const [isOpen, setOpen] = useState(false)
  return (
    <section aria-label="Price and return date">
      <Button variant="outline" className="w-full" onClick={() => setOpen(true)}>
        {props.gift.return_by ? 'Change price or return date' : 'Return this gift or correct its price'}
      </Button>
      <SavingSheet open={isOpen} onOpenChange={setOpen}>
        <SheetHeader>
          <SheetTitle>Price and return date</SheetTitle>
          <SheetDescription>
            With a return date, {props.gift.name} is in Returns until the refund has arrived. The rest of this
            memory stays as it is.
          </SheetDescription>
        </SheetHeader>
        <PurchaseForm {...props} onClose={() => setOpen(false)} />
      </SavingSheet>
    </section>
  )
}

function PurchaseForm({ gift, gifts, onClose }: PastPurchaseProps & { onClose: () => void }) {
  const stored = { price: moneyEntry(gift.actual_price ?? gift.price), returnBy: gift.return_by ?? '' }
  const form = useFormSaving({
    stored,
    check: ({ price }) =>
      Number(price) >= 0 ? null : { field: 'price', message: 'Price must be zero or more.' },
    save({ price, returnBy }) {
      const paid = price.trim() ? Number(price) : null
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
