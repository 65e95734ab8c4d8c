/*
 * Shows one received gift as a list item, with the edit sheet and its form inside the same item.
 * The pencil button opens the sheet; the sheet's own open change or the form's onClose shuts it
 * again.
 */
import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { Button } from '~/app/ui/button'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import type { ReceivedGift } from '../records'
import { isReceivedGiftReaction, receivedGiftReactions } from '../wrap-up/received-gift'
import { ReceivedGiftForm } from './received-gift-form'

/** What somebody was given, as it was noted, and the way to put that right. */
export function GiftReceived({ gift }: { gift: ReceivedGift }) {
  const { reaction } = gift
  // Kept per gift, so opening one item's sheet leaves the others alone.
  const [isEditing, setEditing] = useState(false)
  // A known reaction is shown by its label, an unknown one as the stored text. An empty one falls
  // out at filter(Boolean) below, so no stray separator is left: "From Ann" and not "From Ann · ".
  const reactionLabel =
    reaction && isReceivedGiftReaction(reaction) ? receivedGiftReactions[reaction] : reaction
  return (
    <li>
      <div className="flex items-start justify-between gap-3">
        <h3 className="text-gift font-bold">{gift.gift_name}</h3>
        <Button
          variant="ghost"
          size="icon"
          className="-my-2.5 -mr-2.5 flex-none"
          aria-label={`Edit ${gift.gift_name}`}
          onClick={() => setEditing(true)}
        >
          <Pencil />
        </Button>
      </div>
      <p>
        {[gift.giver_name ? `From ${gift.giver_name}` : 'Giver not saved', reactionLabel]
          .filter(Boolean)
          .join(' · ')}
      </p>
      {gift.exact_product && <p>Exact product: {gift.exact_product}</p>}
      {gift.variant_detail && <p>Variant: {gift.variant_detail}</p>}
      {gift.notes && <p className="whitespace-pre-line text-small">{gift.notes}</p>}
      <SavingSheet open={isEditing} onOpenChange={setEditing}>
        <SheetHeader>
          <SheetTitle>Edit received gift</SheetTitle>
          <SheetDescription>Put right what was noted about this present.</SheetDescription>
        </SheetHeader>
        <ReceivedGiftForm gift={gift} onClose={() => setEditing(false)} />
      </SavingSheet>
    </li>
  )
}
