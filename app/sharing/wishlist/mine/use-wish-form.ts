/*
 * Holds the draft of one wish, new or existing, and saves it through the shared form saving.
 * Submitting checks the draft, turns it into a record and stores it, then tells the caller under
 * which kind it was saved.
 */
import { useState } from 'react'
import { newId } from '~/app/core/new-id'
import { resultOf } from '~/app/planning/saving/save-result'
import { useFormSaving } from '~/app/planning/saving/use-form-saving'
import {
  type PersonalWishlistItem,
  savePersonalWishlistItem,
} from '~/app/planning/wishlist/personal-wishlist'
import { type WishlistItemKind, wishlistKindFromOptions } from '~/app/planning/wishlist/wishlist-kind'
import { toast } from '~/app/ui/notices/toast'
import { checkDraft, draftOf, type PersonalWishlistDraft, readDraft } from './wishlist-draft'

export type WishForm = ReturnType<typeof useWishForm>

/** Without an item, a new wish. */
export function useWishForm(
  item: PersonalWishlistItem | null,
  defaultKind: WishlistItemKind,
  onSaved: (kind: WishlistItemKind) => Promise<void>,
) {
  // An answer may get lost: saved again from here, it is still the same wish.
  const [id] = useState(newId)
  // Kept from the first render, so a new wish is compared with the same empty draft even if the
  // default kind changes meanwhile.
  const [stored] = useState(() => draftOf(null, defaultKind))
  const form = useFormSaving<PersonalWishlistDraft>({
    stored: item ? draftOf(item, defaultKind) : stored,
    check: checkDraft,
    save: (draft) =>
      resultOf(async () => {
        // A change sends along the item as it was seen; a new wish sends the id that stays the
        // same on every retry.
        const about = item ? { seen: item } : { newId: id }
        const saved = await savePersonalWishlistItem(item?.id ?? null, readDraft(draft), about)
        toast.success(item ? 'Wishlist item updated' : 'Added to your wishlist')
        await onSaved(wishlistKindFromOptions(saved.selected_options))
      }),
    // Left empty because the caller is told within save, where the stored kind is known.
    onSaved() {},
  })
  return {
    ...form,
    // Props to spread on a text input. The options are excluded by type, since they aren't edited
    // as plain text.
    text: (field: Exclude<keyof PersonalWishlistDraft, 'selectedOptions'>) => ({
      name: field,
      value: form.entries[field],
      onChange: ({ target }: { target: { value: string } }) => form.enter(field, target.value),
    }),
  }
}
