import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { isRefusal } from '~/app/core/backend/refused'
import { refreshPeopleAndGifts } from '../change-version'
import {
  claimHouseholdGift,
  householdGiftClaimsKey,
  householdGiftClaimsQuery,
} from '../claims/household-gift-claims'
import { useGiftClaim } from '../claims/use-gift-claim'
import { formatPriceFieldLabel } from '../gifts/gift-type'
import { priceWatchQuery, refreshPriceWatch } from '../price-watches/price-watch-queries'
import type { Item } from '../records'
import { resultOf, type SaveFailure, type SaveResult } from '../saving/save-result'
import { type FormProblem, useFormSaving } from '../saving/use-form-saving'
import {
  amountPaid,
  buildMarkBoughtDefaults,
  type MarkBoughtFormValues,
  purchaseOptions,
} from './mark-bought-form'

export type ConfirmPurchase = (
  amount: number | null,
  options: ReturnType<typeof purchaseOptions>,
  item: Item,
) => Promise<SaveResult<unknown>>

interface Purchase {
  item: Item
  /** What somebody has just read that it costs. */
  price: number | null | undefined
  onConfirm: ConfirmPurchase
  onDone: () => void
}

/** Keeps the household from buying a gift twice while it is marked bought. */
export function useMarkBought({ item, price, onConfirm, onDone }: Purchase) {
  const queryClient = useQueryClient()
  const claim = useGiftClaim(item)
  const { data: watch } = useQuery({ ...priceWatchQuery(item.id), staleTime: 30_000 })
  const watchedPrice = watch?.watched && watch.currentFreshness === 'fresh' ? watch.currentPrice : null
  // The list behind the sheet may go on while this is typed in.
  const [shownPrice] = useState(price)
  const checkedPrice = shownPrice ?? watchedPrice
  /** What it was when an amount was typed: a price that comes later doesn't get in the way. */
  const [priceAtTyping, setPriceAtTyping] = useState<{ price: number | null }>()
  const form = useFormSaving({
    stored: buildMarkBoughtDefaults(item, priceAtTyping ? priceAtTyping.price : checkedPrice),
    check: findProblem,
    save: buy,
    onSaved() {
      void refreshPriceWatch(queryClient, item.id)
      onDone()
    },
  })

  const isClaimUnread = claim.state === 'unavailable' || claim.state === 'unknown'

  function findProblem(entries: MarkBoughtFormValues): FormProblem<MarkBoughtFormValues> | null {
    if (Number.isNaN(amountPaid(entries))) {
      return { field: 'amount', message: `${formatPriceFieldLabel(item.gift_type)} must be zero or more.` }
    }
    if (isClaimUnread) {
      return { message: "We couldn't check whether someone else is buying this gift. Try again." }
    }
    return claim.state === 'theirs' ? { message: 'Someone else is already buying this gift.' } : null
  }

  async function buy(entries: MarkBoughtFormValues): Promise<SaveResult<unknown>> {
    if (claim.state === 'unclaimed') {
      const claimed = await resultOf(() => claimHouseholdGift(item))
      void readClaims()
      if (!claimed.ok) {
        const { error } = claimed
        if (!isRefusal(error)) return claimed
        // Somebody was faster: the gift as it is now tells more than another try.
        await refreshPeopleAndGifts(queryClient, item.household_id)
        return { ...claimed, why: 'failed', message: error.message }
      }
    }
    const result = await onConfirm(amountPaid(entries), purchaseOptions(item, entries), item)
    if (!result.ok) return { ...result, message: messageOf(result) }
    const isInDoubt = claim.state !== 'free' && (await isStillMine())
    return isInDoubt ? { ok: false, why: 'unconfirmed', message: unconfirmed } : result
  }

  const readClaims = () =>
    queryClient.invalidateQueries({ queryKey: householdGiftClaimsKey(item.household_id) })

  /** A purchase ends the claim. Where that can't be read now, the purchase is saved all the same. */
  async function isStillMine() {
    try {
      const query = householdGiftClaimsQuery(item.household_id)
      const { claims } = await queryClient.fetchQuery({ ...query, staleTime: 0 })
      return !!claims.get(item.id)?.isMine
    } catch (error) {
      console.warn('Gift bought; its household claim could not be read', error)
      return false
    }
  }

  return {
    ...form,
    submit() {
      // Asked anew, so that the next try can go through.
      if (isClaimUnread) void readClaims()
      return form.submit()
    },
    claim,
    /** By somebody else, or by a try whose answer got lost. A second purchase would take the place of the first. */
    isBought: item.status === 'bought' && !form.isSaving,
    watch,
    enterAmount(amount: string) {
      setPriceAtTyping((earlier) => earlier ?? { price: checkedPrice })
      form.enter('amount', amount)
    },
  }
}

function messageOf({ why, error }: SaveFailure) {
  if (why === 'unconfirmed') return unconfirmed
  return isRefusal(error) ? error.message : notSaved
}

const notSaved = "That change wasn't saved. Check the details and try again."
const unconfirmed = "We couldn't confirm this gift was marked bought. Try again."
