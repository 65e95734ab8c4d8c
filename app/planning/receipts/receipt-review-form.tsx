/*
 * Lets somebody check the details read from a receipt and choose which of them go to the gift.
 * startReceiptReview fills the entries, the boxes and fields change them, and receiptReviewPatch
 * turns them into values, first in the check and again inside receipt.confirm. Details that
 * weren't found have no row, while the items and the raw text are only there to read. Saving and
 * keeping the gift unchanged both end in receipt.choose(null), which puts away the findings.
 */
import type { ReactNode } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Disclosure } from '~/app/ui/page/disclosure'
import type { Item } from '../records'
import { useFormSaving } from '../saving/use-form-saving'
import { receiptReviewPatch, startReceiptReview } from './receipt-review'
import type { GiftReceipt } from './use-gift-receipt'
import './receipt-review-form.css'

interface ReceiptReviewFormProps {
  item: Item
  /**
   * Passed apart from receipt, whose own found may be null, so the form needs no null checks.
   */
  found: NonNullable<GiftReceipt['found']>
  receipt: GiftReceipt
}

/** What a receipt seems to say. Only what somebody ticks reaches the gift. */
export function ReceiptReviewForm({ item, found, receipt }: ReceiptReviewFormProps) {
  const form = useFormSaving({
    stored: startReceiptReview(found, item),
    check(review) {
      // The patch is null when the amount is ticked but negative or no number, and empty when
      // nothing usable is ticked. A ticked box beside an emptied field adds nothing, so a blank
      // amount on its own ends in the second message, not the first. The null has to be caught
      // before Object.keys, which throws on it.
      const patch = receiptReviewPatch(review, item)
      if (!patch) return { field: 'amount', message: 'Check the receipt amount before saving' }
      if (Object.keys(patch).length > 0) return null
      return { field: 'useRetailer', message: 'Choose at least one receipt detail to save' }
    },
    save: receipt.confirm,
    onSaved: () => receipt.choose(null),
  })
  const { entries: review, enter, problem, isSaving } = form
  // The gift's present price, for the note beside the amount: what was paid for a bought gift,
  // else its price. A bought gift without an actual_price falls back to price, while one that cost
  // 0 keeps its 0, as ?? passes over null but not zero.
  const price = (item.status === 'bought' ? item.actual_price : null) ?? item.price

  const tick = (field: 'useRetailer' | 'usePurchaseDate' | 'useAmount') => ({
    checked: review[field],
    onChange: ({ target }: { target: HTMLInputElement }) => enter(field, target.checked),
  })
  // Typing changes the field's own entry and leaves its box as it was, so a corrected detail still
  // has to be ticked to be saved.
  const text = (field: 'retailer' | 'purchaseDate' | 'amount') => ({
    name: field,
    value: review[field],
    onChange: ({ target }: { target: HTMLInputElement }) => enter(field, target.value),
  })

  return (
    <Form problem={problem} className="receipt-review" onSubmit={form.submit}>
      <div>
        <h3 className="font-bold">Possible match</h3>
        <p className="text-small">
          Check what was read from the receipt. Only the boxes you choose will be saved.
        </p>
      </div>
      {found.retailer && (
        <Detail note={item.retailer_name && `Current: ${item.retailer_name}`}>
          <Checkbox {...tick('useRetailer')}>Use retailer</Checkbox>
          <Input aria-label="Possible retailer" {...text('retailer')} />
        </Detail>
      )}
      {found.purchaseDate && (
        <Detail note={item.purchase_date && `Current: ${item.purchase_date}`}>
          <Checkbox {...tick('usePurchaseDate')}>Use purchase date</Checkbox>
          <Input type="date" aria-label="Possible purchase date" {...text('purchaseDate')} />
        </Detail>
      )}
      {found.total !== null && (
        <Detail
          note={`Receipt totals can include several items, so this is never selected automatically.${
            price === null ? '' : ` Current: ${formatMoney(price)}.`
          }`}
        >
          <Checkbox {...tick('useAmount')}>Use as gift price</Checkbox>
          <FormField isLabelHidden label="Possible receipt amount">
            <MoneyInput {...text('amount')} />
          </FormField>
        </Detail>
      )}
      <div>
        {found.lineItems.length > 0 && (
          <Disclosure summary={`Possible receipt items (${found.lineItems.length})`}>
            <ul className="receipt-lines">
              {found.lineItems.map(({ description, amount }, place) => (
                // biome-ignore lint/suspicious/noArrayIndexKey: two lines may say the same, and none moves
                <li key={place}>
                  <span>{description}</span>
                  {formatMoney(amount)}
                </li>
              ))}
            </ul>
          </Disclosure>
        )}
        <Disclosure summary="Text read from receipt">
          <p className="whitespace-pre-wrap text-small">{found.rawText}</p>
        </Disclosure>
      </div>
      <FormProblem />
      <div className="flex flex-wrap gap-2">
        <Button busy={isSaving && 'Saving…'}>Save selected details</Button>
        <Button type="button" variant="ghost" disabled={isSaving} onClick={() => receipt.choose(null)}>
          Keep gift unchanged
        </Button>
      </div>
    </Form>
  )
}

/**
 * One found detail, with the gift's present value beneath. Where the gift has no such value, the
 * note comes as null or an empty string and the line is left out.
 */
function Detail({ note, children }: { note: string | null; children: ReactNode }) {
  return (
    <div className="receipt-detail">
      {children}
      {note && <p className="helper-line">{note}</p>}
    </div>
  )
}
