import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { SavingSheet, useOpened, useWhileOpen } from '~/app/planning/forms/saving-sheet'
import { Button } from '~/app/ui/button'
import { SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import type { ReceivedGift } from '../records'
import { isReceivedGiftReaction, receivedGiftReactions } from '../wrap-up/received-gift'
import { ReceivedGiftForm } from './received-gift-form'

/** What somebody was given, as it was noted, and the way to put that right. */
export function GiftsReceived({ gifts }: { gifts: ReceivedGift[] }) {
  const [editedId, edit] = useState<string | null>(null)
  const edited = useOpened(
    editedId,
    gifts.find(({ id }) => id === editedId),
  )
  const shown = useWhileOpen(!!edited, edited)
  const close = () => edit(null)
  return (
    <>
      {gifts.length === 0 ? (
        <p className="text-muted-foreground">No received gifts were recorded for this birthday.</p>
      ) : (
        <ul className="past-gifts">
          {gifts.map((gift) => (
            <GiftReceived key={gift.id} gift={gift} onEdit={() => edit(gift.id)} />
          ))}
        </ul>
      )}
      <SavingSheet open={!!edited} onOpenChange={close}>
        <SheetHeader>
          <SheetTitle>Edit received gift</SheetTitle>
          <SheetDescription>Put right what was noted about this present.</SheetDescription>
        </SheetHeader>
        {shown && <ReceivedGiftForm gift={shown} onClose={close} />}
      </SavingSheet>
    </>
  )
}

function GiftReceived({ gift, onEdit }: { gift: ReceivedGift; onEdit: () => void }) {
  const { reaction } = gift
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
          onClick={onEdit}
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
    </li>
  )
}
