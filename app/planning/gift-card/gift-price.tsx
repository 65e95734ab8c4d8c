/*
 * Shows a gift's total with small notes beside it: the number of pieces when there is more than
 * one, Ex VAT when the caller asks for it, and whatever the caller adds.
 */
import type { ReactNode } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { effectiveItemTotal } from '../prices/effective-price'
import type { Item } from '../records'
import './gift-price.css'

interface GiftPriceProps {
  item: Item
  isExVat: boolean
  children?: ReactNode
}

/** What all pieces cost together, and what that means. */
export function GiftPrice({ item, isExVat, children }: GiftPriceProps) {
  // Null stands for no price, while a total of 0 is still formatted as money.
  const total = effectiveItemTotal(item)
  return (
    <p className="gift-price">
      <strong>{total === null ? 'Price not added' : formatMoney(total)}</strong>
      {Number(item.quantity) > 1 && <span>×{item.quantity}</span>}
      {isExVat && <span>Ex VAT</span>}
      {children}
    </p>
  )
}
