import { type FormEvent, useId, useRef, useState } from 'react'
import { toast } from 'sonner'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { newId } from '~/app/core/new-id'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { SavingSheet, useHoldSheet, useWhileOpen } from '~/app/planning/forms/saving-sheet'
import { useFocusOnProblem } from '~/app/planning/forms/use-focus-on-problem'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { isGiftPhotoReference } from '~/app/planning/photos/photo-reference'
import {
  type PersonalWishlistItem,
  savePersonalWishlistItem,
} from '~/app/planning/wishlist/personal-wishlist'
import {
  displayWishlistOptions,
  type WishlistItemKind,
  wishlistKindFromOptions,
} from '~/app/planning/wishlist/wishlist-kind'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { ChoiceRow, ChoiceRows } from '~/app/ui/choices/choice-rows'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { MoneyInput } from '~/app/ui/fields/money-input'
import { Textarea } from '~/app/ui/fields/textarea'
import { SheetDescription, SheetFooter, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { ProductLinkField } from './product-link-field'
import { draftOf, optionsAs, type PersonalWishlistDraft, readDraft } from './wishlist-draft'
import './wishlist-form.css'

interface WishlistItemFormSheetProps {
  /** Nothing: closed. Null: a new wish. */
  item: PersonalWishlistItem | null | undefined
  /** What a new wish is at first. */
  defaultKind: WishlistItemKind
  onOpenChange: (open: boolean) => void
  onSaved: (kind: WishlistItemKind) => Promise<void>
}

export function WishlistItemFormSheet({ item, onOpenChange, ...form }: WishlistItemFormSheetProps) {
  const isOpen = item !== undefined
  const shown = useWhileOpen(isOpen, item) ?? null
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

type FormProps = Omit<WishlistItemFormSheetProps, 'onOpenChange' | 'item'> & {
  item: PersonalWishlistItem | null
}

function WishlistItemForm({ item, defaultKind, onSaved }: FormProps) {
  const [draft, setDraft] = useState(() => draftOf(item, defaultKind))
  const change = (entries: Partial<PersonalWishlistDraft>) => setDraft((draft) => ({ ...draft, ...entries }))
  const [isImporting, setImporting] = useState(false)
  const { isSaving, problem, save } = useSavingWish(item, onSaved)
  const form = useFocusOnProblem(problem)
  const kindId = useId()
  const kind = wishlistKindFromOptions(draft.selectedOptions)
  const options = displayWishlistOptions(draft.selectedOptions)

  const field = (name: Exclude<keyof PersonalWishlistDraft, 'selectedOptions'>) => ({
    value: draft[name],
    'aria-invalid': problem?.field === name || undefined,
    onChange: ({ target }: { target: { value: string } }) => change({ [name]: target.value }),
  })
  const submit = (event: FormEvent) => {
    event.preventDefault()
    void save(draft)
  }

  return (
    <form ref={form} noValidate className="wish-form" onSubmit={submit}>
      <ProductLinkField
        {...{ draft, setDraft, isImporting, setImporting }}
        isInvalid={problem?.field === 'productUrl'}
      />
      <FormField label="Item name" required>
        <Input autoComplete="off" placeholder="What would you love?" {...field('name')} />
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
              onClick={() => change({ selectedOptions: optionsAs(one, draft.selectedOptions) })}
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
          <MoneyInput {...field('price')} />
        </FormField>
        <FormField label="Retailer">
          <Input autoComplete="off" {...field('retailerName')} />
        </FormField>
      </div>
      <FormField label="Brand">
        <Input autoComplete="off" {...field('brand')} />
      </FormField>
      <ImageField image={draft.image} onRemove={() => change({ image: '' })}>
        <FormField label="Image link">
          <Input type="url" inputMode="url" autoComplete="off" placeholder="https://…" {...field('image')} />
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
        <Textarea rows={4} placeholder="Size, colour, why you like it…" {...field('notes')} />
      </FormField>
      <SheetFooter>
        <Button size="lg" busy={isSaving && 'Saving…'} disabled={isImporting || !draft.name.trim()}>
          {item ? 'Save changes' : 'Add to my wishlist'}
        </Button>
      </SheetFooter>
    </form>
  )
}

interface ImageFieldProps {
  image: string
  onRemove: () => void
  /** The field for a web address. */
  children: React.ReactNode
}

/** A picture from the web has an address, a photo of one's own has none to show. */
function ImageField({ image, onRemove, children }: ImageFieldProps) {
  const isPhoto = isGiftPhotoReference(image)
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

function useSavingWish(item: PersonalWishlistItem | null, onSaved: FormProps['onSaved']) {
  const [isSaving, setSaving] = useState(false)
  const [problem, setProblem] = useState<{ field: keyof PersonalWishlistDraft } | null>(null)
  // An answer may get lost: saved again from here, it is still the same wish.
  const [id] = useState(newId)
  const isRunning = useRef(false)
  useHoldSheet(isSaving)

  async function save(draft: PersonalWishlistDraft) {
    if (isRunning.current) return
    const input = readDraft(draft)
    if ('problem' in input) {
      setProblem(input)
      return toast.error(input.problem)
    }
    setProblem(null)
    isRunning.current = true
    setSaving(true)
    try {
      const saved = await savePersonalWishlistItem(item?.id ?? null, input, item ? undefined : id)
      toast.success(item ? 'Wishlist item updated' : 'Added to your wishlist')
      await onSaved(wishlistKindFromOptions(saved.selected_options))
    } catch (error) {
      toast.error("Couldn't save that wishlist item", {
        description: describeRecoveryAction(error, 'Please try again.'),
      })
    }
    isRunning.current = false
    setSaving(false)
  }
  return { isSaving, problem, save }
}
