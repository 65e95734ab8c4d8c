/*
 * Lets a viewer record a shared wish as bought in their own plans. The sheet keeps the chosen
 * recipient, while its content works out who is meant, asks for the occasion and passes both to
 * `useBuyingWish`, which does the saving. Without any active recipient there is nothing to attach
 * the gift to, so a link to the viewer's own list replaces the form.
 */
import { Link } from '@tanstack/react-router'
import { Gift, ShieldCheck } from 'lucide-react'
import { useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { SavingSheet } from '~/app/planning/forms/saving-sheet'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { nextBirthdayYear } from '~/app/planning/people/birthday'
import { PersonSelect } from '~/app/planning/people/person-select'
import type { MyPeople } from '~/app/planning/people/use-my-people'
import { getPlanningMode, OCCASION_BIRTHDAY, OCCASION_CHRISTMAS } from '~/app/planning/plans/planning-mode'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { SheetDescription, SheetFooter, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import type { SharedWishlistItem } from '../shared-wishlist'
import { useBuyingWish } from './use-buying-wish'

interface BuyWishSheetProps {
  open: boolean
  /**
   * Also given to the sheet as `onOpenChange`, so any change it reports is taken as closing.
   */
  onClose: () => void
  /** Somebody else was faster. */
  onClaimed: () => void
  ownerUserId: string
  item: SharedWishlistItem
  people: MyPeople
}

/** Puts a wish that somebody bought into their own plans, where nobody else sees it. */
export function BuyWishSheet({ open, onClose, ...wish }: BuyWishSheetProps) {
  // Kept outside the sheet's content, so the choice does not depend on that content staying
  // mounted. The empty text matches no recipient and means that nobody was picked.
  const [roomId, setRoomId] = useState('')
  return (
    <SavingSheet open={open} onOpenChange={onClose}>
      <Purchase {...wish} roomId={roomId} onRoom={setRoomId} onClose={onClose} />
    </SavingSheet>
  )
}

/**
 * `open` ends at the sheet; the content has no use for it.
 */
interface PurchaseProps extends Omit<BuyWishSheetProps, 'open'> {
  /** Stays chosen while the wish is on the page. */
  roomId: string
  /**
   * Reports a choice upwards, since the recipient's id is not stored in the content.
   */
  onRoom: (roomId: string) => void
}

/**
 * Recipient and occasion are chosen here, but nothing is stored until the form is submitted.
 */
function Purchase({ ownerUserId, item, people, roomId, onRoom, onClose, onClaimed }: PurchaseProps) {
  // The function itself is passed, so React calls it for the first render only. The planning mode
  // is a starting value, and a later choice here does not change it.
  const [occasion, setOccasion] = useState(getPlanningMode)
  // What it is when it opens: the wish becomes the reader's own while the answer comes in.
  const [isAnother] = useState(item.claimedByMe)
  const { activeRooms, activeYear, isElsewhere } = people
  // With a single recipient there is nothing to choose, so that one is preselected.
  const onlyOne = activeRooms.length === 1 ? activeRooms[0] : undefined
  // The id is looked up among the active recipients each time, so one that has left the list no
  // longer counts. With two or more and no valid choice this is undefined, and the button stays
  // disabled.
  const chosen = activeRooms.find(({ id }) => id === roomId) ?? onlyOne
  // `isAnother` is the value from the opening, not the live `claimedByMe`. Otherwise the first
  // purchase would turn into a further copy, title included, as soon as the refreshed wish came
  // in.
  const { isSaving, buy } = useBuyingWish({ ownerUserId, item, people, isAnother, onClose, onClaimed })
  // The years come from different places: Christmas takes the active year, a birthday the chosen
  // person's next one, so its label has no year until somebody is chosen. Any select value other
  // than the birthday one is stored as Christmas.
  return (
    <>
      <SheetHeader>
        <SheetTitle>{isAnother ? 'Add another private copy' : 'Add to my private Bought list'}</SheetTitle>
        <SheetDescription>
          A separate copy will be added to your own Christmas or Birthday planning. Only you can see it. Even
          household co-planners cannot.
        </SheetDescription>
      </SheetHeader>
      <div className="bought-wish">
        <GiftPhoto image={item.image}>
          <Gift />
        </GiftPhoto>
        <div>
          <p className="font-bold">{item.name}</p>
          {item.price !== null && <p>{formatMoney(item.price)}</p>}
        </div>
      </div>
      {activeRooms.length === 0 ? (
        <>
          <p>Add a recipient to your own Tovera first, then come back here to import this gift.</p>
          <Button asChild size="lg">
            <Link to={occasion === OCCASION_BIRTHDAY ? '/birthdays' : '/christmas'}>Go to my gift list</Link>
          </Button>
        </>
      ) : (
        <Form onSubmit={() => buy(chosen, occasion)}>
          <FormField
            label="Who is it for?"
            hint={
              isElsewhere
                ? 'It goes to your own list, not to the one you have open.'
                : 'Somebody missing? Add them to your list first.'
            }
          >
            <PersonSelect
              people={activeRooms}
              value={chosen?.id}
              onChoose={onRoom}
              placeholder="Choose a recipient"
            />
          </FormField>
          <FormField label="Add it to">
            <Select
              name="occasion"
              aria-label="Occasion"
              value={occasion}
              onChange={({ target }) =>
                setOccasion(target.value === OCCASION_BIRTHDAY ? OCCASION_BIRTHDAY : OCCASION_CHRISTMAS)
              }
            >
              <option value={OCCASION_CHRISTMAS}>Christmas · {activeYear}</option>
              <option value={OCCASION_BIRTHDAY}>
                {chosen ? `Birthday · ${nextBirthdayYear(chosen)}` : 'Birthday'}
              </option>
            </Select>
          </FormField>
          <p className="quiet-promise">
            <ShieldCheck />
            This purchase is private to your account. The wishlist owner and your household members will not
            see it.
          </p>
          <FormProblem />
          <SheetFooter>
            <Button size="lg" disabled={!chosen} busy={isSaving && 'Adding…'}>
              Add as Bought
            </Button>
          </SheetFooter>
        </Form>
      )}
    </>
  )
}
