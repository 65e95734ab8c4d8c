/*
 * Shows a saved wish in a bottom sheet, with the ways to visit its shop, edit it or remove it. The
 * parent decides by the wish it passes whether the sheet is open, and is told when to close it,
 * edit or forget a wish. Removing asks for confirmation, deletes, refetches the wishlist and only
 * then reports back, so the parent acts when the list has been refreshed.
 */
import { useQueryClient } from '@tanstack/react-query'
import { Pencil, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { useWhileOpen } from '~/app/planning/forms/opened'
import {
  deletePersonalWishlistItem,
  type PersonalWishlistItem,
  personalWishlistQuery,
} from '~/app/planning/wishlist/personal-wishlist'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { VisitShop } from '../../visit-shop'
import { WishFacts, wishMaker } from '../wish-facts'

interface WishSheetProps {
  /** The sheet is open as long as there is one. */
  wish: PersonalWishlistItem | null
  onOpenChange: (open: boolean) => void
  /** Also called when that failed: perhaps only the answer got lost. */
  onRemoved: (id: string) => void
  /**
   * Gets the whole wish as shown, so the editor can start from it without looking it up.
   */
  onEdit: (wish: PersonalWishlistItem) => void
}

/** One wish, and what its owner can do with it. */
export function WishSheet({ wish, onOpenChange, onRemoved, onEdit }: WishSheetProps) {
  // The sheet opens and closes by the wish itself, but its content is drawn from this value, which
  // is meant to outlast the wish while the sheet closes.
  const shown = useWhileOpen(!!wish, wish)
  // The removal's state lives outside the sheet's content, so it survives that content being taken
  // away.
  const { removedId, remove } = useRemoving(onRemoved)
  return (
    <Sheet open={!!wish} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        {shown && (
          <>
            <SheetHeader>
              <SheetTitle>{shown.name}</SheetTitle>
              <SheetDescription>
                {wishMaker(shown.brand, shown.retailer_name) || 'Saved to your wishlist'}
              </SheetDescription>
            </SheetHeader>
            <WishFacts
              image={shown.image}
              price={shown.price}
              notes={shown.notes}
              options={shown.selected_options}
            />
            <div className="wish-actions">
              <VisitShop link={shown.product_url} />
              <Button variant="secondary" onClick={() => onEdit(shown)}>
                <Pencil />
                Edit
              </Button>
              <ConfirmDestructiveAction
                trigger={
                  <Button
                    variant="ghost"
                    className="text-destructive"
                    busy={removedId === shown.id && 'Removing…'}
                  >
                    <Trash2 />
                    Remove
                  </Button>
                }
                title="Remove from your wishlist?"
                description={`Remove “${shown.name}” from My Wishlist? This won't affect any household gift lists.`}
                confirmLabel="Remove"
                onConfirm={() => remove(shown.id)}
              />
            </div>
          </>
        )}
      </SheetContent>
    </Sheet>
  )
}

/**
 * Removes one wish at a time. The id serves both as the lock and as the mark of which wish is
 * busy, so the button of another wish doesn't claim to be removing.
 */
function useRemoving(onDone: (id: string) => void) {
  const queryClient = useQueryClient()
  const [removedId, setRemoved] = useState<string | null>(null)
  async function remove(id: string) {
    // While 'a' is being removed, a call for 'b' is ignored, not queued. The lock holds until the
    // list has been refetched, not just until the deletion is answered.
    if (removedId) return
    setRemoved(id)
    try {
      // The error is told here and not thrown on, so the steps below run either way.
      await deletePersonalWishlistItem(id)
      toast.success('Removed from your wishlist')
    } catch (error) {
      tellFailedChange("Couldn't remove that wishlist item", error, 'Please try again.')
    }
    // Also after a failure: perhaps only the answer got lost.
    await queryClient.invalidateQueries({ queryKey: personalWishlistQuery().queryKey })
    // Reached even if the refetch fails, because invalidateQueries doesn't reject for that by
    // default. The lock is thus released and the parent told in any case.
    setRemoved(null)
    onDone(id)
  }
  return { removedId, remove }
}
