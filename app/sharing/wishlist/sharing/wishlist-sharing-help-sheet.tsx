/*
 * Explains sharing to the owner of a wishlist as a list of fixed steps in a sheet from the bottom.
 * It holds no state: the button at the end closes it through the same onOpenChange that the sheet
 * itself uses.
 */
import { Button } from '~/app/ui/button'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import {
  Sheet,
  SheetContent,
  SheetDescription,
  SheetFooter,
  SheetHeader,
  SheetTitle,
} from '~/app/ui/overlays/sheet'
import './sharing.css'

/** How others buy from the wishlist without its owner learning of it. */
export function WishlistSharingHelpSheet({ open, onOpenChange }: OpenState) {
  return (
    <Sheet open={open} onOpenChange={onOpenChange}>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>How wishlist sharing works 🎁</SheetTitle>
          <SheetDescription>Share your wishes without spoiling the surprise.</SheetDescription>
        </SheetHeader>
        <ol className="sharing-steps">
          {steps.map(([title, text]) => (
            <li key={title}>
              <h3>{title}</h3>
              <p>{text}</p>
            </li>
          ))}
        </ol>
        <SheetFooter>
          <Button size="lg" onClick={() => onOpenChange(false)}>
            Got it!
          </Button>
        </SheetFooter>
      </SheetContent>
    </Sheet>
  )
}

/**
 * Pairs of title and text. The title is also the React key, so no two may be alike, and its number
 * is part of the text and has to be changed by hand when steps move. Being a const below the
 * component is fine, because it is read only while rendering, after the module has run.
 */
const steps = [
  [
    '1. Share your wishlist privately',
    'Send a private invitation to one registered family member or friend at a time. You can remove their access whenever you like.',
  ],
  [
    '2. They mark their gift as bought',
    "Once they've bought something, they tap “I've bought this” in Tovera. Shopping on a retailer's website alone won't update your wishlist.",
  ],
  [
    '3. Your surprises stay secret 🤫',
    "Your own wishlist stays unchanged. You won't see which gifts have been bought or who bought them.",
  ],
  [
    '4. Family members avoid duplicates',
    "Others you've invited can see when a gift is already bought, but never who bought it. They can choose something else instead.",
  ],
] as const
