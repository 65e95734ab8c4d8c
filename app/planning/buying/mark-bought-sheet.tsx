/*
 * The sheet in which a gift is marked bought, or made if it is handmade. MarkBoughtSheet opens it
 * for the given item and MarkBoughtForm draws the fields, while useMarkBought holds the entries,
 * the claim, the price watch and the saving. Entries go up to that hook through enter and
 * enterAmount and come back as values, so the fields keep no state here. The claim decides how
 * much can be done: somebody else's claim locks the fields and the save button, and ClaimBox tells
 * why.
 */
import { Button } from '~/app/ui/button'
import { Checkbox } from '~/app/ui/choices/checkbox'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import type { GiftClaim } from '../claims/use-gift-claim'
import { SaveFooter } from '../forms/save-footer'
import { GiftSheet } from '../forms/saving-sheet'
import { formatMarkBoughtLabel, formatPriceFieldLabel, isHandmadeItem } from '../gifts/gift-type'
import { StorageLocationInput } from '../hiding-places/storage-location-input'
import { PriceWatchBox } from '../price-watches/price-watch-box'
import { formatSeveral } from '../prices/effective-price'
import type { Item } from '../records'
import { SaveState } from '../saving/save-state'
import { amountPaid } from './mark-bought-form'
import { type ConfirmPurchase, useMarkBought } from './use-mark-bought'
import '../claims/claim-box.css'

interface MarkBoughtSheetProps {
  /** The gift to mark; the sheet is open as long as there is one. */
  item: Item | null
  /** What the page says that one of them costs, where it knows better than the gift. */
  price?: number | null | undefined
  /**
   * Called with false when the form closes; the owner then has to take the item away, since the
   * item is what keeps the sheet open.
   */
  onOpenChange: (open: boolean) => void
  /** Saves the purchase with `buildMarkBoughtPatch`. */
  onConfirm: ConfirmPurchase
}

/** What a gift cost, where it is hidden and until when it can go back. */
export function MarkBoughtSheet({ item, price, onOpenChange, onConfirm }: MarkBoughtSheetProps) {
  // The key makes React start a new form for each gift, so amounts and dates typed for one gift
  // don't turn up under the next.
  return (
    <GiftSheet item={item} onOpenChange={onOpenChange}>
      {(gift) => (
        <MarkBoughtForm
          key={gift.id}
          item={gift}
          price={price}
          onConfirm={onConfirm}
          onClose={() => onOpenChange(false)}
        />
      )}
    </GiftSheet>
  )
}

/**
 * The item can't be null here, because GiftSheet hands its child a gift to draw.
 */
interface MarkBoughtFormProps extends Pick<MarkBoughtSheetProps, 'price' | 'onConfirm'> {
  item: Item
  onClose: () => void
}

function MarkBoughtForm({ item, price, onConfirm, onClose }: MarkBoughtFormProps) {
  // The whole form object is kept as well as its parts, because SaveState below takes it in one
  // piece. Closing the sheet is also what happens when the hook is done.
  const form = useMarkBought({ item, price, onConfirm, onDone: onClose })
  // The amount has a setter of its own, enterAmount; the other fields go through enter with their
  // name.
  const { claim, isBought, watch, entries, enter, enterAmount, problem, isSaving, submit } = form
  // Null for an empty field and NaN for text that is no amount, such as "abc". The price watch box
  // is given null for both, so it never has to deal with NaN.
  const paid = amountPaid(entries)
  // Worked out from the typed text and the quantity, so the hint follows each keystroke.
  const several = formatSeveral(entries.amount, item.quantity)
  // Something made at home has no delivery and no return date, so those fields are left out.
  // purchaseOptions drops both values too, even if the gift still carries old ones.
  const isHandmade = isHandmadeItem(item)
  // Locks the fields. The save button waits for the claim check as well, while the fields can
  // already be filled in during it.
  const isBlocked = claim.state === 'theirs' || isBought
  const label = formatMarkBoughtLabel(item.gift_type)

  // The footer swaps the problem and the save state for a short notice once the gift is bought, so
  // an old error doesn't stand beside it. The hiding place is asked for handmade gifts too, only
  // in other words, but not for extra expenses.
  return (
    <Form problem={problem} isSaved={isBought} onSubmit={submit}>
      <SheetHeader>
        <SheetTitle>{label}</SheetTitle>
        <SheetDescription>{item.name}</SheetDescription>
      </SheetHeader>
      <ClaimBox claim={claim} isSaving={isSaving} />
      <PriceWatchBox watch={watch} paid={Number.isNaN(paid) ? null : paid} />
      <FormField
        label={formatPriceFieldLabel(item.gift_type)}
        hint={
          watch?.watched ? (
            <>
              {several && <span className="block">{several}</span>}
              {watchedHint}
            </>
          ) : (
            several
          )
        }
      >
        <MoneyInput
          disabled={isBlocked}
          name="amount"
          value={entries.amount}
          onChange={({ target }) => enterAmount(target.value)}
        />
      </FormField>
      {!isHandmade && (
        <Checkbox
          disabled={isBlocked}
          checked={entries.ordered}
          onChange={({ target }) => enter('ordered', target.checked)}
        >
          Ordered online (not delivered yet)
        </Checkbox>
      )}
      {/* Nobody hides tape and stamps. */}
      {!item.is_extra_expense && (
        <FormField label={isHandmade ? 'Where are you keeping it?' : 'Where are you hiding it?'}>
          <StorageLocationInput
            placeholder="Optional, e.g. wardrobe or loft box"
            disabled={isBlocked}
            excludeItemId={item.id}
            value={entries.storage}
            onChange={(place) => enter('storage', place)}
          />
        </FormField>
      )}
      {!isHandmade && (
        <FormField
          label={
            <>
              Return by <span className="font-normal text-muted-foreground">Optional</span>
            </>
          }
          // Returns are of gifts.
          hint={
            !item.is_extra_expense &&
            'Add this from the receipt or retailer policy so Returns can remind you in time.'
          }
        >
          <Input
            type="date"
            disabled={isBlocked}
            value={entries.returnBy}
            onChange={({ target }) => enter('returnBy', target.value)}
          />
        </FormField>
      )}
      <SaveFooter
        label={label}
        busy={isSaving && 'Syncing…'}
        disabled={isBlocked || claim.state === 'checking'}
        onCancel={onClose}
      >
        {isBought ? (
          <p role="status" className="claim-box">
            This gift is already marked as {isHandmade ? 'made' : 'bought'}.
          </p>
        ) : (
          <>
            <FormProblem />
            <SaveState
              form={form}
              notSaved="The gift was not marked bought. Your purchase details are still here, so you can retry without re-entering them."
            />
          </>
        )}
      </SaveFooter>
    </Form>
  )
}

/**
 * Shown only for a gift whose price is watched, below the total for several where there is one.
 */
const watchedHint =
  'We prefill the latest verified watched price when available. Change it if you paid a different amount, or leave it blank if you do not know.'

/**
 * Tells how the claim on this gift stands and lets it be released where claim.canRelease allows.
 * Each state has its own text, and states without one draw nothing.
 */
function ClaimBox({ claim, isSaving }: { claim: GiftClaim; isSaving: boolean }) {
  // Nobody has claimed the gift yet, so there is nothing to release and the box only explains what
  // saving will do.
  if (claim.state === 'unclaimed') {
    return (
      <p className="claim-box">
        We’ll reserve this gift for you as you mark it bought, so another household member can’t accidentally
        buy it too.
      </p>
    )
  }
  // Drops the remaining states, such as "checking". Below this line the claim is either mine or
  // theirs, so a single flag is enough to choose the words.
  if (claim.state !== 'mine' && claim.state !== 'theirs') return null
  const isMine = claim.state === 'mine'
  // Somebody else's claim is an alert, which screen readers announce at once because it blocks the
  // form; one's own is plain text. The button has type "button", or pressing it would submit the
  // form around it. It is disabled during a save, so the claim can't be released from here halfway
  // through the purchase.
  return (
    <div className="claim-box" role={isMine ? undefined : 'alert'}>
      <p className="font-bold">{isMine ? 'You’re buying this gift' : 'Someone else is buying this gift'}</p>
      <p>
        {isMine
          ? 'Your household claim protects this gift from a duplicate purchase while you finish it.'
          : 'To avoid a duplicate, this gift can’t be marked bought while their claim is active.'}
      </p>
      {claim.canRelease && (
        <Button
          type="button"
          variant="outline"
          className="mt-2"
          busy={claim.isBusy && 'Releasing…'}
          disabled={isSaving}
          onClick={claim.release}
        >
          {isMine ? 'Release claim' : 'Clear stale claim'}
        </Button>
      )}
    </div>
  )
}
