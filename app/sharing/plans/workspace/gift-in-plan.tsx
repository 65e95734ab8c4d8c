/*
 * Joins one gift of a shared plan to its card and its editor, and passes the workspace's callbacks
 * on to them. It holds no state and is memoized with React's shallow comparison, so the parent has
 * to keep its lists, objects and functions identical between renders, or every gift is drawn
 * again.
 */
import { memo, type RefObject } from 'react'
import type { MarkBoughtHandle } from '../buying/mark-bought-panel'
import { SharedGiftEditor } from '../editing/shared-gift-editor'
import { SharedPlanGiftCard } from '../gift/shared-plan-gift-card'
import type { GiftResponsibilities } from '../gift/tasks-to-do'
import type { useTaskActions } from '../gift/use-task-actions'
import type { ResponsibilityPerson } from '../gift-tasks'
import type { SharedPlanGift } from '../shared-plan'

interface GiftInPlanProps {
  gift: SharedPlanGift
  permissionLevel: string
  userId: string
  /** None while they load. */
  responsibilities: GiftResponsibilities | undefined
  people: ResponsibilityPerson[]
  buyer: string | undefined
  actions: ReturnType<typeof useTaskActions>['actions']
  /**
   * The ref object stays the same while its content changes, so it causes no redraw. It is read at
   * the click, and nothing happens if no panel is mounted.
   */
  purchase: RefObject<MarkBoughtHandle | null>
  keep: (giftId: string, isOpen: boolean) => void
  readAgain: (giftId: string) => Promise<SharedPlanGift>
  onChanged: () => Promise<unknown>
}

/** One of perhaps hundreds: it is drawn again only when something about it has changed. */
export const GiftInPlan = memo(function GiftInPlan(props: GiftInPlanProps) {
  const { gift, actions, purchase } = props
  // A gift that is only here to be returned gets this level whatever the reader's own is. Card and
  // editor both take the result, so they can't disagree about what is allowed.
  const permissionLevel = gift.isOnlyToReturn ? 'shop_together' : props.permissionLevel
  return (
    <SharedPlanGiftCard
      gift={gift}
      permissionLevel={permissionLevel}
      currentUserId={props.userId}
      responsibilities={props.responsibilities ?? {}}
      people={props.people}
      purchaseAttribution={props.buyer}
      {...actions}
      onMarkBought={() => purchase.current?.open(gift.id)}
      editorActions={
        <SharedGiftEditor
          gift={gift}
          permissionLevel={permissionLevel}
          keep={props.keep}
          readAgain={props.readAgain}
          onChanged={props.onChanged}
        />
      }
    />
  )
})
