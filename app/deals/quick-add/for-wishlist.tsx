/*
 * Saves the quick-add record to the user's own wishlist, which needs a registered account. The
 * wishlist is read first to see whether the same link is already on it, and the button stays
 * disabled until that is known. After a save the cached wishlist is marked as out of date and the
 * sheet closes; after a failure the sheet stays open for another try.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { Check } from 'lucide-react'
import { useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { newId } from '~/app/core/new-id'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { useHoldSheet } from '~/app/planning/forms/hold-sheet'
import { personalWishlistQuery, savePersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { toast } from '~/app/ui/notices/toast'
import { SheetFooter } from '~/app/ui/overlays/sheet'
import type { ListProps } from './for-christmas'

/** Makes it a wish of one's own, once. */
export function ForWishlist({ record, isSaving, setSaving, onClose }: ListProps) {
  const { isPermanent } = useAuth()
  const queryClient = useQueryClient()
  const wishlist = useQuery(personalWishlistQuery(isPermanent))
  // An answer may get lost: saved again from here, it is still the same wish.
  const [id] = useState(newId)
  const link = safeExternalUrl(record.affiliateUrl)
  // Matches on the exact link, so the same product under a slightly different address counts as
  // another wish. Nothing is reported during a save, or the wish just being added could show up as
  // "already there" if the list were refreshed meanwhile.
  const isThere = !isSaving && !!wishlist.data?.some(({ product_url }) => product_url === link)
  useHoldSheet(isSaving)

  async function save() {
    setSaving(true)
    try {
      const { name, image, price, affiliateUrl, retailer, notes } = record
      const wish = {
        name,
        image: image || null,
        price,
        productUrl: affiliateUrl,
        retailerName: retailer,
        notes,
      }
      // The id was made once when this component mounted, so a second press after an error sends
      // the same one.
      await savePersonalWishlistItem(null, wish, { newId: id })
      // Not awaited: the sheet closes without waiting for the list to be read again.
      void queryClient.invalidateQueries({ queryKey: personalWishlistQuery().queryKey })
      toast.success('Added to My Wishlist')
      setSaving(false)
      onClose()
    } catch (error) {
      tellFailedChange("Couldn't save this item", error, 'Please try again.')
      // Without this the button would stay busy and the switch between the lists locked after an
      // error.
      setSaving(false)
    }
  }

  return (
    <>
      {!isPermanent && (
        <div>
          <p>A registered account is needed for your private Wishlist.</p>
          <Link to="/register" className="text-link" onClick={onClose}>
            Create an account
          </Link>
        </div>
      )}
      {wishlist.isLoadingError && <FieldError>Couldn't check your wishlist. Close and try again.</FieldError>}
      {isThere && (
        <p role="status" className="flex items-center gap-2 text-bought">
          <Check aria-hidden />
          Already in My Wishlist
        </p>
      )}
      <SheetFooter>
        <Button
          size="lg"
          className="grow"
          disabled={!isPermanent || !wishlist.data || isThere}
          busy={isSaving && 'Saving…'}
          onClick={save}
        >
          Add to My Wishlist
        </Button>
      </SheetFooter>
    </>
  )
}
