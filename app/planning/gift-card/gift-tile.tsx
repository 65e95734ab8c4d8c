import { useNavigate } from '@tanstack/react-router'
import { memo } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { useGiftClaim } from '../claims/use-gift-claim'
import { formatGoneBack } from '../gifts/return-stage'
import { effectiveItemTotal } from '../prices/effective-price'
import type { Item } from '../records'
import { formatClaim } from './claim-banner'
import { SquareGiftCard } from './square-gift-card'

interface GiftTileProps {
  item: Item
  /** In place of going to its page. */
  onOpen?: () => void
}

/** A gift of the household as a photo, drawn once however often the page around it is: it can hold hundreds. */
export const GiftTile = memo(function GiftTile({ item, onOpen }: GiftTileProps) {
  const navigate = useNavigate()
  const claim = useGiftClaim(item)
  const total = effectiveItemTotal(item)
  return (
    <SquareGiftCard
      name={item.name}
      image={item.image_reference ?? item.image}
      price={total === null ? 'Price not set' : formatMoney(total)}
      note={formatClaim(claim) ?? formatGoneBack(item)}
      onOpen={onOpen ?? (() => navigate({ to: '/gift/$itemId', params: { itemId: item.id } }))}
    />
  )
})
