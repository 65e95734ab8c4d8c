/*
 * Lists the gifts received for one birthday, with a single edit sheet serving all the rows. A
 * row's pencil reports its gift, the list looks the id up among the current gifts, and the result
 * goes to the sheet, whose module comes through a dynamic import. Closing the sheet sets the id
 * back to null.
 */
import { Pencil } from 'lucide-react'
import { useState } from 'react'
import { useOpened } from '~/app/planning/forms/opened'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'
import type { ReceivedGift } from '../records'
import { isReceivedGiftReaction, receivedGiftReactions } from '../wrap-up/received-gift'

const ReceivedGiftSheet = openedLater(
  async () => (await import('./received-gift-sheet')).ReceivedGiftSheet,
  ({ gift }) => gift,
)

/** What somebody was given, as it was noted, and the way to put that right. */
export function GiftsReceived({ gifts }: { gifts: ReceivedGift[] }) {
  // The id is held and not the gift, so after a refetch the lookup below finds the updated record,
  // or nothing if it was deleted.
  const [editedId, edit] = useState<string | null>(null)
  const edited = useOpened(
    editedId,
    gifts.find(({ id }) => id === editedId),
  )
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
      <ReceivedGiftSheet gift={edited} onClose={() => edit(null)} />
    </>
  )
}

/**
 * Holds no editing state of its own: the list decides which gift is being edited.
 */
function GiftReceived({ gift, onEdit }: { gift: ReceivedGift; onEdit: () => void }) {
  const { reaction } = gift
  // A reaction outside the known set is shown as stored; a null one is filtered out of the line
  // below.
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
