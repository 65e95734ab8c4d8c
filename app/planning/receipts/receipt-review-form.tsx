import { type ReactNode, useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Input } from '~/app/ui/fields/input'
import { Disclosure } from '~/app/ui/page/disclosure'
import type { Item } from '../records'
import { type ReceiptReview, startReceiptReview } from './receipt-review'
import type { GiftReceipt } from './use-gift-receipt'
import './receipt-review-form.css'

interface ReceiptReviewFormProps {
  item: Item
  found: NonNullable<GiftReceipt['found']>
  receipt: GiftReceipt
}

/** What a receipt seems to say. Only what somebody ticks reaches the gift. */
export function ReceiptReviewForm({ item, found, receipt }: ReceiptReviewFormProps) {
  const [review, setReview] = useState(() => startReceiptReview(found, item))
  const price = (item.status === 'bought' ? item.actual_price : null) ?? item.price
  const isSaving = receipt.busy === 'confirming'

  const tick = (field: 'useRetailer' | 'usePurchaseDate' | 'useAmount') => ({
    checked: review[field],
    onChange: ({ target }: { target: HTMLInputElement }) =>
      setReview({ ...review, [field]: target.checked } satisfies ReceiptReview),
  })
  const text = (field: 'retailer' | 'purchaseDate' | 'amount') => ({
    value: review[field],
    onChange: ({ target }: { target: HTMLInputElement }) =>
      setReview({ ...review, [field]: target.value } satisfies ReceiptReview),
  })

  return (
    <form
      noValidate
      className="receipt-review"
      onSubmit={(event) => {
        event.preventDefault()
        void receipt.confirm(review)
      }}
    >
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
          <Input
            type="number"
            min={0}
            step={0.01}
            inputMode="decimal"
            aria-label="Possible receipt amount"
            {...text('amount')}
          />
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
      <div className="flex flex-wrap gap-2">
        <Button busy={isSaving && 'Saving…'}>Save selected details</Button>
        <Button type="button" variant="ghost" disabled={isSaving} onClick={() => receipt.choose(null)}>
          Keep gift unchanged
        </Button>
      </div>
    </form>
  )
}

function Detail({ note, children }: { note: string | null; children: ReactNode }) {
  return (
    <div className="receipt-detail">
      {children}
      {note && <p className="helper-line">{note}</p>}
    </div>
  )
}
