/*
 * Puts a gift's page together and decides which parts appear. GiftPage creates one gifts object
 * for saving and one set of sheets, then passes them down, so the bar, progress, return, purchase
 * and receipt parts all save through the same object. What may be done comes from open: edit
 * covers the gift itself, giveBack covers return, price and receipt, and isPast hides what no
 * longer applies. GiftBar holds the way back and, where editing is open, the edit and delete
 * buttons.
 */
import { useRouter } from '@tanstack/react-router'
import { Pencil, Trash2 } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Disclosure } from '~/app/ui/page/disclosure'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { Section } from '~/app/ui/page/section'
import { pageBefore } from '~/app/ui/page/way-here'
import { useGiftSheets } from '../gift-sheets/use-gift-sheets'
import { isHandmadeItem } from '../gifts/gift-type'
import { hasReceipt } from '../gifts/portable-gift'
import type { OpenSteps } from '../past-gifts/past-gifts'
import { formatMemoryLabel } from '../plans/plan-timing'
import type { UpcomingOccasion } from '../plans/upcoming-occasions'
import { PriceCheckPanel } from '../price-watches/price-check-panel'
import { ProductLinkClaimGate } from '../prices/product-link-claim-gate'
import { GiftReceiptSection } from '../receipts/gift-receipt-section'
import type { Item } from '../records'
import { type GiftSaving, useGiftSaving } from '../saving/use-gift-saving'
import type { PlanningView } from '../use-planning'
import { chosenOptions, giftDetails, productUrl } from './gift-details'
import { GiftOverview } from './gift-overview'
import { GiftReturn } from './gift-return'
import { GiftStatus } from './gift-status'
import { PastPurchase } from './past-purchase'
import { wayBack } from './way-back'

interface GiftPageProps {
  gift: Item
  /** The wedding or other occasion that it is for. */
  occasion: UpcomingOccasion | null | undefined
  /**
   * The overview looks people up in its rooms, but the way back uses only its activeRooms.
   */
  planning: PlanningView
  open: OpenSteps
}

/** All there is to know about one gift, and to do with it. */
export function GiftPage({ gift, occasion, planning, open }: GiftPageProps) {
  const gifts = useGiftSaving(planning.householdId)
  // The sheets open through edit and buy, but they exist on the page only because sheets.shown is
  // rendered at the end.
  const sheets = useGiftSheets(planning, { gifts: [gift], words: { edited: 'Gift updated' } })
  const options = chosenOptions(gift)
  const isBought = gift.status === 'bought'
  // Shared by the price check, which needs a link to appear at all, and the claim gate, which is
  // rendered with or without one.
  const link = productUrl(gift)
  // A price check makes sense only for a gift still to be bought in a shop, so a bought, past or
  // handmade one has none. PastPurchase appears when returns are open but editing is not, as the
  // edit form is then out of reach. A saved receipt is shown whatever open says; without one, the
  // section needs a bought gift and open.giveBack.
  return (
    <>
      <GiftBar
        gift={gift}
        occasion={occasion}
        planning={planning}
        open={open}
        gifts={gifts}
        onEdit={() => sheets.edit(gift)}
      />
      <GiftOverview gift={gift} occasion={occasion} people={planning.rooms} />
      {link && !isBought && !open.isPast && !isHandmadeItem(gift) && (
        <PriceCheckPanel itemId={gift.id} productUrl={link} />
      )}
      <GiftStatus gift={gift} readOnly={!open.edit} gifts={gifts} onMarkBought={sheets.buy} />
      {options.length > 0 && (
        <Section title="Chosen options">
          <ul>
            {options.map((option) => (
              <li key={option}>{option}</li>
            ))}
          </ul>
        </Section>
      )}
      <Disclosure size="lg" summary="More gift details">
        <dl className="gift-details">
          {giftDetails(gift, open.isPast).map(({ label, value }) => (
            <div key={label} data-long={value.length > 40 || undefined}>
              <dt>{label}</dt>
              <dd>{value}</dd>
            </div>
          ))}
        </dl>
      </Disclosure>
      <GiftReturn gift={gift} readOnly={!open.giveBack} gifts={gifts} />
      {open.giveBack && !open.edit && <PastPurchase gift={gift} gifts={gifts} />}
      {(hasReceipt(gift) || (isBought && open.giveBack)) && (
        <GiftReceiptSection item={gift} readOnly={!open.giveBack} gifts={gifts} />
      )}
      <ProductLinkClaimGate item={gift} productUrl={link} />
      {sheets.shown}
    </>
  )
}

/**
 * The saving object is passed in, so the bar doesn't call useGiftSaving a second time.
 */
interface GiftBarProps extends GiftPageProps {
  gifts: GiftSaving
  onEdit: () => void
}

function GiftBar({ gift, occasion, planning, open, gifts, onEdit }: GiftBarProps) {
  const router = useRouter()
  // Worked out on each render and used twice: for the link in the bar and for where to go after
  // deleting.
  const back = wayBack(gift, planning.activeRooms, open.isPast)
  // The callback is handed to gifts.remove along with the gift, so the toast and the move away are
  // left to it and don't run at the press itself.
  const remove = () =>
    gifts.remove(gift, () => {
      toast.success('Gift deleted')
      const before = pageBefore(router.history)
      // Compares paths to see whether the page before is the one that the way back leads to. If it
      // is another, or there is none, the router navigates there. Past this line before is known
      // to exist.
      if (before?.page !== router.buildLocation(back.link).pathname) return router.navigate(back.link)
      // Goes back to the entry already in the history instead of adding a second one for the same
      // page. With 2 steps this is go(-2).
      router.history.go(-before.steps)
    })
  // Where editing isn't open, a label of the occasion takes the place of both buttons.
  return (
    <PageBar back={<BackLink {...back.link}>{back.label}</BackLink>}>
      {!open.edit ? (
        <p className="text-small text-muted-foreground">{formatMemoryLabel(gift, occasion)}</p>
      ) : (
        <>
          <Button
            variant="ghost"
            size="icon"
            className="text-foreground"
            aria-label="Edit gift"
            onClick={onEdit}
          >
            <Pencil />
          </Button>
          <ConfirmDestructiveAction
            trigger={
              <Button variant="ghost" size="icon" className="text-foreground" aria-label="Delete gift">
                <Trash2 />
              </Button>
            }
            title="Delete this gift?"
            description={`“${gift.name}” will be permanently removed from your planning. This cannot be undone.`}
            confirmLabel="Delete gift"
            onConfirm={remove}
          />
        </>
      )}
    </PageBar>
  )
}
