import { Check, TriangleAlert, X } from 'lucide-react'
import { type KeyboardEvent, type Ref, useId, useImperativeHandle, useRef, useState } from 'react'
import { isRefusal } from '~/app/core/backend/refused'
import { formatMoney, moneyEntry } from '~/app/core/money/format-currency'
import { amountPaid } from '~/app/planning/buying/mark-bought-form'
import { useOpened } from '~/app/planning/forms/opened'
import { notSaved } from '~/app/planning/saving/not-saved'
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { toast } from '~/app/ui/notices/toast'
import { keepInView } from '~/app/ui/overlays/keep-in-view'
import { noteChange } from '~/app/ui/press-once'
import { returnFocusTo } from '~/app/ui/return-focus-to'
import { Optional } from '../entries/gift-entry-fields'
import { completeCollaborativePurchase } from '../gift-tasks'
import { NoLongerYours } from '../no-longer-yours'
import { sayNotRefreshed } from '../say-not-refreshed'
import type { SharedPlanGift } from '../shared-plan'
import { amountOverPlan } from './amount-over-plan'
import './mark-bought-panel.css'

export interface MarkBoughtHandle {
  open: (giftId: string) => void
}

interface MarkBoughtPanelProps {
  ref: Ref<MarkBoughtHandle>
  gifts: SharedPlanGift[]
  /** The plan's owner may take that back while the panel is open. */
  mayBuy: boolean
  refresh: () => Promise<unknown>
}

/**
 * What a gift cost and where it is now. It lies over the plan, which stays in use. It knows by itself for which gift it
 * is open: a plan with many gifts isn't drawn again for it.
 */
export function MarkBoughtPanel({ ref, gifts, mayBuy, refresh }: MarkBoughtPanelProps) {
  const [giftId, open] = useState<string | null>(null)
  useImperativeHandle(ref, () => ({ open }), [])
  const gift = useOpened(
    giftId,
    gifts.find(({ id }) => id === giftId),
  )
  return (
    // Always there: what appears right among the parts of the page makes a browser look at all of them again.
    <div className="contents">
      {gift && (
        <PurchaseForm
          key={gift.id}
          gift={gift}
          mayBuy={mayBuy}
          onClose={() => open(null)}
          onSaved={() => {
            open(null)
            refresh().catch(() => sayNotRefreshed('Marked bought'))
          }}
          onFailed={() => void refresh().catch(() => {})}
        />
      )}
    </div>
  )
}

interface PurchaseFormProps {
  gift: SharedPlanGift
  mayBuy: boolean
  onClose: () => void
  onSaved: () => void
  /** Nothing was saved, perhaps because the page shows what isn't so any more. */
  onFailed: () => void
}

function PurchaseForm({ gift, mayBuy, onClose, onSaved, onFailed }: PurchaseFormProps) {
  const titleId = useId()
  const [planned] = useState(() =>
    moneyEntry(gift.canSeeFinancials ? (gift.actualPrice ?? gift.plannedPrice) : null),
  )
  const [price, setPrice] = useState(planned)
  const [returnBy, setReturnBy] = useState('')
  const [storageLocation, setStorageLocation] = useState('')
  const [ordered, setOrdered] = useState(false)
  const [isSaving, setSaving] = useState(false)
  const isRunning = useRef(false)
  const actualPrice = amountPaid({ amount: price })
  const over = amountOverPlan(actualPrice, gift)
  // Somebody else was faster, or the answer to a first try got lost.
  const isBought = gift.status === 'bought' && !isSaving

  async function save() {
    if (isRunning.current) return
    if (Number.isNaN(actualPrice)) return refuse('price', 'Enter a valid price')
    isRunning.current = true
    setSaving(true)
    try {
      await completeCollaborativePurchase({
        itemId: gift.id,
        actualPrice,
        ordered,
        storageLocation,
        returnBy,
      })
      toast.success(`${gift.name} marked bought`)
      onSaved()
    } catch (error) {
      isRunning.current = false
      setSaving(false)
      onFailed()
      // Somebody else has bought it, most likely: that is no failure.
      return isRefusal(error, 'not_to_buy')
        ? refuse(null, error.message)
        : notSaved(null, "Couldn't mark that gift bought", { error })
    }
  }

  const closeUntouched = ({ key }: KeyboardEvent) => {
    if (key === 'Escape' && price === planned && !returnBy && !storageLocation && !ordered) onClose()
  }
  return (
    <section
      ref={takeFocus}
      tabIndex={-1}
      aria-labelledby={titleId}
      className="mark-bought-panel"
      onKeyDown={closeUntouched}
    >
      <div ref={keepInView}>
        <header>
          <p className="text-eyebrow uppercase">Mark bought</p>
          <h2 id={titleId} className="font-display text-section">
            {gift.name}
          </h2>
          <Button variant="ghost" size="icon" aria-label="Close purchase details" onClick={onClose}>
            <X />
          </Button>
        </header>
        <Form isSaved={isBought} onSubmit={save}>
          <div className="field-pairs">
            <FormField label="Price">
              <MoneyInput
                name="price"
                placeholder="0.00"
                value={price}
                onChange={({ target }) => setPrice(target.value)}
              />
            </FormField>
            <FormField label="Return by">
              <Input type="date" value={returnBy} onChange={({ target }) => setReturnBy(target.value)} />
            </FormField>
          </div>
          <FormField label={<Optional>Where it’s stored</Optional>}>
            <Input
              placeholder="e.g. wardrobe top shelf"
              autoComplete="off"
              value={storageLocation}
              onChange={({ target }) => setStorageLocation(target.value)}
            />
          </FormField>
          <Checkbox checked={ordered} onChange={({ target }) => setOrdered(target.checked)}>
            Ordered online / still to arrive
          </Checkbox>
          {over > 0 && (
            <p className="plan-warning">
              <TriangleAlert />
              This is {formatMoney(over)} over the planned amount. You can still save the purchase.
            </p>
          )}
          {isBought ? (
            <p role="status" className="plan-warning">
              <TriangleAlert />
              This gift is already marked as bought.
            </p>
          ) : (
            !mayBuy && <NoLongerYours />
          )}
          <FormProblem />
          <Button size="lg" disabled={isBought || !mayBuy} busy={isSaving && 'Saving…'}>
            <Check />
            Mark bought
          </Button>
        </Form>
      </div>
    </section>
  )
}

/** Until it closes: then the focus goes back to the button that opened it. */
function takeFocus(panel: HTMLElement | null) {
  const opener = document.activeElement
  panel?.focus({ preventScroll: true })
  if (panel) noteChange()
  const end = panel && bringFocusAbove(panel)
  return () => {
    end?.()
    if (opener instanceof HTMLElement) returnFocusTo(opener)
  }
}

/**
 * What gets the focus beside the panel never hides behind it. A scroll padding of the page would do the same, but when
 * that changes a browser styles all of a long plan again.
 */
function bringFocusAbove(panel: HTMLElement) {
  const page = panel.closest('main')
  function show({ target }: FocusEvent) {
    if (!(target instanceof Element) || panel.contains(target) || !target.matches(':focus-visible')) return
    const hidden = target.getBoundingClientRect().bottom + 16 - panel.getBoundingClientRect().top
    if (hidden > 0) window.scrollBy({ top: hidden, behavior: 'instant' })
  }
  page?.addEventListener('focusin', show)
  return () => page?.removeEventListener('focusin', show)
}
