import { useNavigate } from '@tanstack/react-router'
import { Pencil, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { toast } from 'sonner'
import { usePageExists } from '~/app/core/routes/page-exists'
import { Button } from '~/app/ui/button'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { Disclosure } from '~/app/ui/page/disclosure'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { Section } from '~/app/ui/page/section'
import { deleteGift } from '../gifts/delete-gift'
import { formatMemoryLabel } from '../plans/plan-timing'
import { ProductLinkClaimGate } from '../prices/product-link-claim-gate'
import { GiftReceiptSection } from '../receipts/gift-receipt-section'
import type { Item } from '../records'
import type { PlanningView } from '../use-planning'
import { type Save, useSaving } from '../use-saving'
import { chosenOptions, giftDetails, productUrl } from './gift-details'
import { GiftOverview } from './gift-overview'
import { type GiftPageSheet, GiftPageSheets } from './gift-page-sheets'
import { GiftReturn } from './gift-return'
import { GiftStatus } from './gift-status'
import { useGiftChanges } from './use-gift-changes'
import { wayBack } from './way-back'

interface GiftPageProps {
  gift: Item
  planning: PlanningView
  /** Of a past plan: a memory, which nobody changes here. */
  readOnly: boolean
}

/** All there is to know about one gift, and to do with it. */
export function GiftPage({ gift, planning, readOnly }: GiftPageProps) {
  const [sheet, setSheet] = useState<GiftPageSheet>(null)
  const save = useSaving(planning.householdId)
  const change = useGiftChanges(gift, save)
  const options = chosenOptions(gift)
  const isBought = gift.status === 'bought'
  return (
    <>
      <GiftBar
        gift={gift}
        planning={planning}
        readOnly={readOnly}
        save={save}
        onEdit={() => setSheet('edit')}
      />
      <GiftOverview gift={gift} people={planning.rooms} />
      <GiftStatus gift={gift} readOnly={readOnly} change={change} onMarkBought={() => setSheet('buy')} />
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
          {giftDetails(gift).map(({ label, value }) => (
            <div key={label} data-long={value.length > 40 || undefined}>
              <dt>{label}</dt>
              <dd>{value}</dd>
            </div>
          ))}
        </dl>
      </Disclosure>
      <GiftReturn gift={gift} readOnly={readOnly} change={change} />
      {(gift.receipt_image || (isBought && !readOnly)) && (
        <GiftReceiptSection item={gift} readOnly={readOnly} save={save} />
      )}
      <ProductLinkClaimGate item={gift} productUrl={productUrl(gift)} />
      {!readOnly && (
        <GiftPageSheets
          gift={gift}
          planning={planning}
          save={save}
          open={sheet}
          onClose={() => setSheet(null)}
        />
      )}
    </>
  )
}

interface GiftBarProps extends GiftPageProps {
  save: Save
  onEdit: () => void
}

function GiftBar({ gift, planning, readOnly, save, onEdit }: GiftBarProps) {
  const navigate = useNavigate()
  const back = useWayBack(gift, planning, readOnly)
  const remove = () =>
    save(
      () => deleteGift(gift.id, gift.updated_at),
      () => {
        toast.success('Gift deleted')
        void navigate(back.link)
      },
    )
  return (
    <PageBar back={<BackLink {...back.link}>{back.label}</BackLink>}>
      {readOnly ? (
        <p className="text-small text-muted-foreground">{formatMemoryLabel(gift)}</p>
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

function useWayBack(gift: Item, { activeRooms }: PlanningView, isHistory: boolean) {
  const pageExists = usePageExists()
  const back = wayBack(gift, activeRooms, isHistory)
  return pageExists(back.link.to) ? back : ({ label: 'Christmas', link: { to: '/christmas' } } as const)
}
