import { useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { conflictMessage, listenForConflict } from '~/app/core/data-integrity/data-integrity'
import {
  claimHouseholdGift,
  householdGiftClaimsKey,
  householdGiftClaimsQuery,
} from '../claims/household-gift-claims'
import { useGiftClaim } from '../claims/use-gift-claim'
import { useEntries } from '../forms/use-entries'
import { formatPriceFieldLabel } from '../gifts/gift-type'
import type { Item } from '../records'
import { amountPaid, buildMarkBoughtDefaults, purchaseOptions } from './mark-bought-form'

export type ConfirmPurchase = (
  amount: number | null,
  options: ReturnType<typeof purchaseOptions>,
) => Promise<unknown>

/** Keeps the household from buying a gift twice while it is marked bought. */
export function useMarkBought(item: Item, onConfirm: ConfirmPurchase, onDone: () => void) {
  const queryClient = useQueryClient()
  const claim = useGiftClaim(item)
  const { entries, enter, changedElsewhere, keepTyped } = useEntries(buildMarkBoughtDefaults(item))
  const [problem, setProblem] = useState<string | null>(null)
  const [state, setState] = useState<'syncing' | 'failed' | null>(null)
  const isRunning = useRef(false)

  function findProblem() {
    if (Number.isNaN(amountPaid(entries))) {
      return `${formatPriceFieldLabel(item.gift_type)} must be zero or more.`
    }
    if (claim.state === 'unavailable' || claim.state === 'unknown') {
      return "We couldn't check whether someone else is buying this gift. Try again."
    }
    if (claim.state === 'theirs') return 'Someone else is already buying this gift.'
    if (!changedElsewhere) return null
    keepTyped()
    return problem === conflictMessage ? null : conflictMessage
  }

  async function submit() {
    if (isRunning.current) return
    const found = findProblem()
    setProblem(found)
    if (found) return
    isRunning.current = true
    setState('syncing')
    const refusal = await buy()
    isRunning.current = false
    if (refusal === null) return onDone()
    setState('failed')
    setProblem(refusal || null)
  }

  /** Null once the gift is bought, else what to say about it. */
  async function buy() {
    const wasOvertaken = listenForConflict()
    try {
      if (claim.state === 'unclaimed') {
        await claimHouseholdGift(item.id)
        void queryClient.invalidateQueries({ queryKey: householdGiftClaimsKey(item.household_id) })
      }
      const answer = await onConfirm(amountPaid(entries), purchaseOptions(item, entries))
      const isOvertaken = wasOvertaken()
      if (answer === false) return isOvertaken ? conflictMessage : notSaved
      return claim.state !== 'free' && (await isStillMine()) ? unconfirmed : null
    } catch (error) {
      wasOvertaken()
      console.warn('Mark bought failed', error instanceof Error ? error.message : error)
      return ''
    }
  }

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
    claim,
    entries,
    enter<Field extends keyof typeof entries>(field: Field, value: (typeof entries)[Field]) {
      enter(field, value)
      setProblem(null)
    },
    problem,
    state,
    isSaving: state === 'syncing',
    submit,
  }
}

const notSaved = "That change wasn't saved. Check the details and try again."
const unconfirmed = "We couldn't confirm this gift was marked bought. Try again."
