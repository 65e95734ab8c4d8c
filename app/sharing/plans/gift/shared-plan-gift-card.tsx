/*
 * Draws the card of one shared gift: its photo, its facts, the tasks still open and any editor
 * actions. `giftTasks` decides from the gift, its responsibilities and the reader's permission
 * which tasks are listed and which of them this reader may finish. Each becomes a
 * `ResponsibilityRow`, and the button that finishes it is built here and handed to the row,
 * because each kind ends through a different handler. The card keeps no state: presses go straight
 * to the handlers in its props.
 */
import { Check, ExternalLink, Gift, PackageOpen, ShoppingBag, Users } from 'lucide-react'
import type { ReactNode } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { GiftPhoto } from '~/app/planning/gift-card/gift-photo'
import { formatReturnStageAction } from '~/app/planning/gifts/return-stage'
import { Button } from '~/app/ui/button'
import { type GiftResponsibility, type ResponsibilityPerson, TASK_LABELS } from '../gift-tasks'
import type { SharedPlanGift } from '../shared-plan'
import { ResponsibilityRow, type TaskHandlers } from './responsibility-row'
import { SharedGiftStatus } from './shared-gift-status'
import { sharedGiftElementId, sharedGiftNameId } from './show-shared-gift'
import { canCorrect, type GiftResponsibilities, type GiftTask, giftTasks } from './tasks-to-do'
import '~/app/planning/gift-card/gift-fact.css'
import '~/app/planning/gift-card/gift-link.css'
import './shared-plan-gift.css'

interface SharedPlanGiftCardProps extends TaskHandlers {
  gift: SharedPlanGift
  permissionLevel: string
  currentUserId: string
  responsibilities: GiftResponsibilities
  people: ResponsibilityPerson[]
  /** Who bought it, as far as its reader may know. */
  purchaseAttribution: string | undefined
  /**
   * Handed directly to `onClick`, so it is not told which gift was bought; the parent has to bind
   * that itself. The two handlers below are given the gift's id or the task.
   */
  onMarkBought: () => void
  onMarkWrapped: (itemId: string) => void
  onAdvanceReturn: (task: GiftResponsibility) => void
  /** Stands at the foot. */
  editorActions?: ReactNode
}

/** A gift of a shared plan, with what is left to do for it. */
export function SharedPlanGiftCard(card: SharedPlanGiftCardProps) {
  const { gift, permissionLevel, responsibilities, editorActions } = card
  // Empty for a reader who only looks on, for an idea and for a gift with nothing left to do; the
  // list is then left out altogether.
  const tasks = giftTasks(gift, responsibilities, permissionLevel)
  return (
    <article
      id={sharedGiftElementId(gift.id)}
      aria-labelledby={sharedGiftNameId(gift.id)}
      className="shared-plan-gift"
    >
      <GiftPhoto image={gift.image}>
        <Gift />
      </GiftPhoto>
      <GiftFacts gift={gift} buyer={card.purchaseAttribution} />
      {tasks.length > 0 && (
        <ul className="gift-tasks">
          {tasks.map((task) => (
            <ResponsibilityRow
              key={task.kind}
              label={TASK_LABELS[task.kind]}
              icon={taskIcons[task.kind]}
              itemId={gift.id}
              kind={task.kind}
              responsibility={task.responsibility}
              people={card.people}
              currentUserId={card.currentUserId}
              canCorrect={canCorrect(permissionLevel)}
              onAssign={card.onAssign}
              onNeedsHelp={card.onNeedsHelp}
              detail={task.detail}
              action={task.canFinish && <FinishTask task={task} card={card} />}
            />
          ))}
        </ul>
      )}
      {editorActions}
    </article>
  )
}

/**
 * Keyed by task kind like `TASK_LABELS`, so a kind added there needs an icon here too.
 */
const taskIcons = { shopping: <ShoppingBag />, wrapping: <Gift />, return_refund: <PackageOpen /> }

function GiftFacts({ gift, buyer }: { gift: SharedPlanGift; buyer: string | undefined }) {
  // The link uses what this returns, not the stored address. When that is empty the link is left
  // out, and without a retailer name the whole paragraph goes with it.
  const link = safeExternalUrl(gift.retailerUrl)
  return (
    <div>
      <h2 id={sharedGiftNameId(gift.id)} className="gift-name">
        {gift.name}
      </h2>
      <p className="gift-fact">
        <Users />
        {gift.recipientNames.filter(Boolean).join(' & ') || 'Recipient unavailable'}
      </p>
      {(gift.retailerName || link) && (
        <p className="shared-plan-shop">
          {gift.retailerName && <span>{gift.retailerName}</span>}
          {link && (
            <a
              href={link}
              target="_blank"
              rel="noopener noreferrer"
              aria-describedby={sharedGiftNameId(gift.id)}
            >
              View product
              <ExternalLink />
            </a>
          )}
        </p>
      )}
      {buyer && <p className="gift-fact">Bought by {buyer}</p>}
      {gift.isOnlyToReturn && (
        <p className="text-small">Its day is over. It stays here until you have the refund.</p>
      )}
      <div className="shared-plan-price" data-gift-price-status>
        {gift.canSeeFinancials && <p>{priceOf(gift)}</p>}
        <SharedGiftStatus gift={gift} />
      </div>
    </div>
  )
}

/**
 * Prices are for one piece, so both are multiplied: 20 planned with a quantity of 3 is shown as
 * 60. The comparison is with null, so that a price of 0 still counts as a price.
 */
function priceOf({ plannedPrice, actualPrice, quantity }: SharedPlanGift) {
  const prices = [
    plannedPrice !== null && `Planned ${formatMoney(plannedPrice * quantity)}`,
    actualPrice !== null && `Spent ${formatMoney(actualPrice * quantity)}`,
  ]
  // A missing price has left `false` in the list. With both missing the joined text is empty and
  // the fallback takes its place.
  return prices.filter(Boolean).join(' · ') || 'Price not added'
}

/**
 * Drawn only for a task whose `canFinish` is true, so it doesn't check permissions again.
 */
function FinishTask({ task, card }: { task: GiftTask; card: SharedPlanGiftCardProps }) {
  const { kind, responsibility } = task
  const about = { 'aria-describedby': sharedGiftNameId(card.gift.id) }
  if (kind === 'shopping') {
    return (
      <Button variant="secondary" {...about} onClick={card.onMarkBought}>
        <Check />
        Mark bought
      </Button>
    )
  }
  // Somebody who may correct can finish wrapping that nobody has taken, so the handler gets the
  // gift's id and not a responsibility, which may be missing.
  if (kind === 'wrapping') {
    return (
      <Button variant="outline" {...about} onClick={() => card.onMarkWrapped(card.gift.id)}>
        Mark wrapped
      </Button>
    )
  }
  // `giftTasks` lets a return be finished only when somebody holds it. The check narrows the type
  // for the handler, which needs the task itself to know its stage; a stage of null counts as
  // `needed`.
  if (!responsibility) return null
  return (
    <Button variant="outline" {...about} onClick={() => card.onAdvanceReturn(responsibility)}>
      {formatReturnStageAction(responsibility.returnStage ?? 'needed')}
    </Button>
  )
}
