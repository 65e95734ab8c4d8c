/*
 * Shows the sheet in which a wish is added or edited. The outer component decides from `item`
 * whether the sheet is open and which wish it is about; the inner one holds the form, whose texts,
 * saving and problem come from `useWishForm`. The product link field works on that same form and
 * shares an importing flag with it, which holds back the save button. Gift or voucher is derived
 * from the draft's options, so changing the kind means rewriting those options.
 */
import { useId, useState } from 'react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { useWhileOpen } from '~/app/planning/forms/opened'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { isGiftPhotoReference } from '~/app/planning/photos/photo-reference'
import type { PersonalWishlistItem } from '~/app/planning/wishlist/personal-wishlist'
import {
  displayWishlistOptions,
  type WishlistItemKind,
  wishlistKindFromOptions,
} from '~/app/planning/wishlist/wishlist-kind'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Textarea } from '~/app/ui/fields/textarea'
import { SheetDescription, SheetFooter, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { ProductLinkField } from './product-link-field'
import { useWishForm } from './use-wish-form'
import { optionsAs } from './wishlist-draft'
import './wishlist-form.css'

interface WishlistItemFormSheetProps {
  /** Nothing: closed. Null: a new wish. */
  item: PersonalWishlistItem | null | undefined
  /** What a new wish is at first. */
  defaultKind: WishlistItemKind
  onOpenChange: (open: boolean) => void
  /**
   * Receives the kind that was saved. The page answers by reading the list again, showing that
   * kind and closing the sheet.
   */
  onSaved: (kind: WishlistItemKind) => Promise<void>
}

/**
 * Everything but the item and the open handler is passed straight on to the form.
 */
export function WishlistItemFormSheet({ item, onOpenChange, ...form }: WishlistItemFormSheetProps) {
  // Null has to count as open, since it stands for a new wish; a plain truthiness test would keep
  // the sheet shut when adding.
  const isOpen = item !== undefined
  // Undefined is turned into null here, so the title and the form only have to tell a wish from no
  // wish.
  const shown = useWhileOpen(isOpen, item) ?? null
  // The key binds the form's state to one wish. Another id, or 'new', mounts a fresh form instead
  // of keeping texts typed for the former wish, while a newer version of the same wish keeps its
  // key and what was typed.
  return (
    <SavingSheet open={isOpen} onOpenChange={onOpenChange}>
      <SheetHeader>
        <SheetTitle>{shown ? 'Edit wishlist item' : 'Save to My Wishlist'}</SheetTitle>
        <SheetDescription>
          Save it just for yourself. Wishlist items do not appear in household gift lists or spending totals.
        </SheetDescription>
      </SheetHeader>
      <WishlistItemForm key={shown?.id ?? 'new'} item={shown} {...form} />
    </SavingSheet>
  )
}

/**
 * Whether the sheet is closed has been settled by now, so undefined is no longer among the values
 * of `item`.
 */
type FormProps = Omit<WishlistItemFormSheetProps, 'onOpenChange' | 'item'> & {
  item: PersonalWishlistItem | null
}

function WishlistItemForm({ item, defaultKind, onSaved }: FormProps) {
  const form = useWishForm(item, defaultKind, onSaved)
  const { entries: draft, enter, text, isSaving } = form
  // Kept here rather than in the link field because the save button needs it too: saving during an
  // import could store the draft before the product's details arrive.
  const [isImporting, setImporting] = useState(false)
  const kindId = useId()
  // Not a state of its own, so the marked choice cannot drift from the options that will be saved.
  const kind = wishlistKindFromOptions(draft.selectedOptions)
  const options = displayWishlistOptions(draft.selectedOptions)

  // Choosing a kind rewrites only the format among the options: { Colour: 'Blush' } gains 'Gift
  // format': 'Voucher', and loses it again on going back to Gift. The save button also stays
  // disabled while the name is blank, before `checkDraft` would object to it.
  return (
    <Form problem={form.problem} className="wish-form" onSubmit={form.submit}>
      <ProductLinkField {...{ form, isImporting, setImporting }} />
      <FormField label="Item name" required>
        <Input autoComplete="off" placeholder="What would you love?" {...text('name')} />
      </FormField>
      <div className="form-field">
        <span id={kindId} className="wish-form-label">
          Save as
        </span>
        <ChoiceRows aria-label="Wishlist item type" className="wish-kinds">
          {(['gift', 'voucher'] as const).map((one) => (
            <ChoiceRow
              key={one}
              chosen={one === kind}
              onClick={() => enter('selectedOptions', optionsAs(one, draft.selectedOptions))}
            >
              {one === 'gift' ? 'Gift' : 'Voucher'}
            </ChoiceRow>
          ))}
        </ChoiceRows>
        <p className="helper-line">
          Choose Voucher for gift certificates, experiences or discount vouchers you wish to receive.
        </p>
      </div>
      <div className="wish-form-pair">
        <FormField label="Price (£)">
          <MoneyInput {...text('price')} />
        </FormField>
        <FormField label="Retailer">
          <Input autoComplete="off" {...text('retailerName')} />
        </FormField>
      </div>
      <FormField label="Brand">
        <Input autoComplete="off" {...text('brand')} />
      </FormField>
      <ImageField image={draft.image} onRemove={() => enter('image', '')}>
        <FormField label="Image link">
          <Input type="url" inputMode="url" autoComplete="off" placeholder="https://…" {...text('image')} />
        </FormField>
      </ImageField>
      {options.length > 0 && (
        <section aria-label="Selected product options">
          <p className="wish-form-label">Selected product options</p>
          <div className="flex flex-wrap gap-1.5">
            {options.map(([name, value]) => (
              <Badge key={name} variant="outline">
                {name}: {value}
              </Badge>
            ))}
          </div>
        </section>
      )}
      <FormField label="Notes">
        <Textarea rows={4} placeholder="Size, colour, why you like it…" {...text('notes')} />
      </FormField>
      <FormProblem />
      <SheetFooter>
        <Button size="lg" busy={isSaving && 'Saving…'} disabled={isImporting || !draft.name.trim()}>
          {item ? 'Save changes' : 'Add to my wishlist'}
        </Button>
      </SheetFooter>
    </Form>
  )
}

interface ImageFieldProps {
  /**
   * The draft's text as it stands: a photo reference, or an address that may be half typed.
   */
  image: string
  /**
   * The form answers by emptying the image text, after which the link field takes the button's
   * place.
   */
  onRemove: () => void
  /** The field for a web address. */
  children: React.ReactNode
}

/** A picture from the web has an address, a photo of one's own has none to show. */
function ImageField({ image, onRemove, children }: ImageFieldProps) {
  // Decides both what can be edited and what is previewed. A photo can only be removed here, as
  // its reference is not something to type.
  const isPhoto = isGiftPhotoReference(image)
  // A typed address is previewed only in the form `safeExternalUrl` returns. One it turns down,
  // such as 'javascript:alert(1)', never reaches the picture.
  const shown = isPhoto ? image : safeExternalUrl(image)
  return (
    <div className="wish-image">
      {isPhoto ? (
        <Button type="button" variant="outline" onClick={onRemove}>
          Remove photo
        </Button>
      ) : (
        children
      )}
      {shown && <GiftPhoto image={shown} alt="Wishlist preview" />}
    </div>
  )
}
