/*
 * Offers what fits the state of a shared wish: buying it, looking for something else when another
 * person has bought it, or managing one's own purchase. Each way of buying goes through the same
 * check that the viewer's people are loaded, and then through the same sheet. If somebody else
 * turns out to be faster, that sheet leads to the alternatives. Marking as wrapped goes to the
 * server, after which the shared wishlist is read again.
 */
import { useQueryClient } from '@tanstack/react-query'
import { useState } from 'react'
import { refused } from '~/app/core/backend/refused'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import type { MyPeople } from '~/app/planning/people/use-my-people'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import { useOnce } from '~/app/ui/use-once'
import { useAlternatives } from '../alternatives/use-alternatives'
import { isCopyToBuy, type SharedWishlistItem, sharedWishlistQuery } from '../shared-wishlist'
import { BuyWishSheet } from './buy-wish-sheet'

export interface SharedWish {
  ownerUserId: string
  item: SharedWishlistItem
  people: MyPeople
}

/** What a viewer can do with a wish. */
export function SharedWishActions({ ownerUserId, item, people }: SharedWish) {
  const [isBuying, setBuying] = useState(false)
  // The same `open` serves the button on a wish that is taken and a purchase that came too late.
  const alternatives = useAlternatives(item)
  // Runs for a first purchase and for another copy alike.
  const startBuying = () => {
    // The sheet must not open on a list still loading: with no recipients in it yet, it would tell
    // the viewer to add one first.
    if (people.isLoading) {
      return toast.info('Your gift list is still loading', {
        description: "Try again in a moment and we'll add this privately to your planning.",
      })
    }
    // The refresh is started without waiting, so this press ends with the notice and a later one
    // can succeed.
    if (people.error) {
      void people.refresh()
      return toast.error("Your gift list couldn't load", {
        description: 'Refresh your planning before adding this wishlist item.',
      })
    }
    setBuying(true)
  }
  // The sheet stands beside the three cases, not inside one. When a purchase turns `claimedByMe`
  // true, the button is swapped for the purchase panel while the sheet stays mounted and can
  // finish.
  return (
    <>
      {item.claimedByMe ? (
        <MyPurchase ownerUserId={ownerUserId} item={item} people={people} onAnother={startBuying} />
      ) : item.claimedByOther ? (
        <Button size="lg" variant="outline" onClick={alternatives.open}>
          Choose another
        </Button>
      ) : (
        <Button size="lg" busy={people.isLoading && 'Loading your list…'} onClick={startBuying}>
          I've bought this
        </Button>
      )}
      {alternatives.shown}
      <BuyWishSheet
        open={isBuying}
        onClose={() => setBuying(false)}
        onClaimed={alternatives.open}
        ownerUserId={ownerUserId}
        item={item}
        people={people}
      />
    </>
  )
}

/**
 * Shows where the viewer's purchase stands in their own plans, and lets them mark it as wrapped or
 * add a further copy.
 */
function MyPurchase({ onAnother, ...props }: SharedWish & { onAnother: () => void }) {
  const { isWrapped, isSaving, toggle } = useWrapping(props)
  // There are three cases. A copy with `wrappedByMe` null is still to buy and has no toggle, a
  // bought copy has the badge and the toggle, and a purchase without a copy just reads 'Bought by
  // you'.
  return (
    <div className="my-purchase">
      {isCopyToBuy(props.item) ? (
        <Badge variant="to-buy">
          <GiftGlyph stage="to-buy" />
          In your private To buy list
        </Badge>
      ) : (
        <Badge variant="bought">
          <GiftGlyph stage={isWrapped ? 'wrapped' : 'bought'} />
          {props.item.importedItemId ? 'In your private Bought list' : 'Bought by you'}
        </Badge>
      )}
      {props.item.copyName && <p>On your own list, it’s called “{props.item.copyName}”.</p>}
      <div>
        {isWrapped !== null && (
          <Button
            variant="outline"
            className="progress-toggle"
            data-on={isWrapped ? 'wrapped' : undefined}
            aria-pressed={isWrapped}
            busy={isSaving && 'Saving…'}
            onClick={toggle}
          >
            {isWrapped ? 'Wrapped ✓' : 'Mark as wrapped'}
          </Button>
        )}
        <Button variant="ghost" onClick={onAnother}>
          Add another copy
        </Button>
      </div>
    </div>
  )
}

/**
 * Gives the wrapped state, null where there is nothing to wrap, and a toggle that shows its result
 * before the wishlist has been read again.
 */
function useWrapping({ ownerUserId, item, people }: SharedWish) {
  const queryClient = useQueryClient()
  const [isSaving, once] = useOnce()
  /** What was stored last, until the wishlist is read again. */
  const [stored, setStored] = useState<{ over: SharedWishlistItem; wrapped: boolean } | null>(null)
  // The stored answer counts only for the very item object it was given for. If `wrappedByMe` is
  // false and true was just stored, this is true; once a read brings a new object for the wish,
  // the item's own value counts again.
  const isWrapped = !item.importedItemId ? null : stored?.over === item ? stored.wrapped : item.wrappedByMe

  async function toggle() {
    // Null means no bought copy, so there is no state to reverse.
    if (isWrapped === null) return
    try {
      const { setSharedWishlistGiftWrapped } = await import('../wishlist-sharing.functions')
      const { ok, wrapped, error } = await setSharedWishlistGiftWrapped({
        data: { ownerUserId, wishlistItemId: item.id, wrapped: !isWrapped },
      })
      // A reply without a clear true or false is treated like a refusal. Throwing leads to the
      // catch below, so both are reported the same way as a failed request.
      if (!ok || typeof wrapped !== 'boolean') {
        throw refused(error || "Couldn't update wrapping status.")
      }
      // Takes the value the server confirmed, not the one that was asked for.
      setStored({ over: item, wrapped })
      toast.success(wrapped ? 'Gift marked as wrapped' : 'Gift marked as not wrapped')
      // The copy also belongs to the viewer's own plans, which are refreshed without holding up
      // the button.
      void people.refresh()
    } catch (error) {
      tellFailedChange("Couldn't update wrapping status", error)
    }
    // Placed after the catch, so the wishlist is read again after a failure too, and the button
    // returns to what the server holds.
    void queryClient.invalidateQueries({ queryKey: sharedWishlistQuery(ownerUserId).queryKey })
  }
  return { isWrapped, isSaving, toggle: () => once(toggle) }
}
