/*
 * Lays out a shared plan for somebody outside its household, from one snapshot and an effective
 * permission level. That level decides whether the tools, the buying panel and the next task are
 * offered, and useSharedPlan reads what else those need. After a change, the parts call the
 * refresh from that hook, and the new snapshot comes back in through the props. Parts that
 * somebody may be using are held in place when the data moves on under them.
 */
import { Users } from 'lucide-react'
import { useDeferredValue, useRef } from 'react'
import { DuplicateGiftNotice } from '~/app/planning/duplicates/duplicate-gift-notice'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { useKeptInPlace } from '../../kept-in-place'
import { type MarkBoughtHandle, MarkBoughtPanel } from '../buying/mark-bought-panel'
import { SharedPlanChangeSummary } from '../changes/shared-plan-change-summary'
import { SavingTask } from '../gift/responsibility-row'
import { canCorrect } from '../gift/tasks-to-do'
import { useTaskActions } from '../gift/use-task-actions'
import { PLAN_PERMISSION_LABELS, type PlanAddress, planPermissionRank } from '../plan-address'
import { PlanTotals } from '../plan-totals'
import type { SharedPlanSnapshot } from '../shared-plan'
import { CollaborationToolsSection } from '../tools/collaboration-tools-section'
import { GiftInPlan } from './gift-in-plan'
import { KeptPlace } from './kept-place'
import { NextSharedTask } from './next-shared-task'
import { SharedPlanFooter } from './shared-plan-footer'
import { useSharedPlan } from './use-shared-plan'

interface SharedPlanWorkspaceProps {
  address: PlanAddress
  snapshot: SharedPlanSnapshot
  /** Their access has just ended, while they were typing. */
  isClosed: boolean
  userId: string
}

/** Where relatives share out what there is to do for a plan. */
export function SharedPlanWorkspace({ address, snapshot, isClosed, userId }: SharedPlanWorkspaceProps) {
  const { title, plannedTotal, actualTotal, gifts } = snapshot
  // Once access has ended, the level in the kept snapshot no longer counts: an editor's snapshot
  // is drawn as 'view', and all that follows from the level goes with it.
  const permissionLevel = isClosed ? 'view' : snapshot.permissionLevel
  // This one threshold lets somebody add gifts and buy, and it decides takesPart unless a gift is
  // only to be returned.
  const shops = planPermissionRank(permissionLevel) >= 2
  // What somebody is typing there stays when their access is reduced.
  const tools = useWhileTyping(shops ? snapshot : null)
  // The rows can differ from the snapshot's gifts. A row that isListed denies gets 'view' below,
  // whatever the account may do elsewhere.
  const { rows, isListed, keep } = useKeptInPlace(gifts)
  // Whoever still takes something back to the shop does so after the plan has ended.
  const takesPart = shops || gifts.some((gift) => gift.isOnlyToReturn)
  // With takesPart false, the hook asks for no tasks, people or purchases. Somebody with a 'view'
  // level still takes part if one gift has isOnlyToReturn, though adding and buying stay off for
  // them.
  const plan = useSharedPlan(address, takesPart)
  const { responsibilities, refreshSharedPlan } = plan
  // Two refreshes are handed over: the first reads the plan, tasks, people and purchases again,
  // the second the tasks alone. Both reject when a read fails, so whoever awaits them can tell.
  const { isSaving, actions } = useTaskActions(refreshSharedPlan, plan.refreshTasks)
  // One buying panel at the end of the page serves all the gifts; each row reaches it through this
  // handle.
  const purchase = useRef<MarkBoughtHandle>(null)
  // Of many gifts, those in view are there at once, and the others follow.
  const drawn = useDeferredValue(Number.POSITIVE_INFINITY, 8)

  // With 30 gifts, the first drawing slices the rows to 8 and a deferred one right after shows all
  // 30; with 5, the first already has them all. The tools may be drawn from a kept snapshot, so
  // they take their permission level from that, while mayAdd follows the present level and turns
  // false at once.
  return (
    <KeptPlace>
      <DuplicateGiftNotice />
      <header className="shared-plan-title">
        <p className="text-eyebrow uppercase">
          <Users />
          Shared with you · {PLAN_PERMISSION_LABELS[permissionLevel]}
        </p>
        <h1 className="font-display text-page">{title}</h1>
        <p>
          This workspace contains only this shared plan. Unrelated plans, full recipient profiles and
          household settings remain outside this view.
        </p>
      </header>
      <PlanTotals label="Plan totals" planned={plannedTotal} spent={actualTotal} spentLabel="Spent" />
      <SharedPlanChangeSummary userId={userId} address={address} takesPart={takesPart} />
      {takesPart && <NextSharedTask gifts={gifts} responsibilities={responsibilities} />}
      {tools && (
        <CollaborationToolsSection
          address={address}
          permissionLevel={tools.permissionLevel}
          mayAdd={shops}
          visibleGifts={gifts}
          onChanged={refreshSharedPlan}
        />
      )}
      {rows.length > 0 ? (
        <div className="shared-plan-gifts">
          <SavingTask value={isSaving}>
            {rows.slice(0, drawn).map((gift) => (
              <GiftInPlan
                key={gift.id}
                gift={gift}
                permissionLevel={isListed(gift) ? permissionLevel : 'view'}
                userId={userId}
                responsibilities={responsibilities?.get(gift.id)}
                people={plan.people}
                buyer={plan.purchases?.get(gift.id)?.boughtByLabel}
                actions={actions}
                purchase={purchase}
                keep={keep}
                readAgain={plan.readGiftAgain}
                onChanged={refreshSharedPlan}
              />
            ))}
          </SavingTask>
        </div>
      ) : (
        <EmptyState missing="gifts" title="No gifts here yet">
          <p>
            {canCorrect(permissionLevel)
              ? 'Use Add gift above to start this shared plan.'
              : 'The plan owner or an editor can add gifts at any time.'}
          </p>
        </EmptyState>
      )}
      <MarkBoughtPanel ref={purchase} gifts={gifts} mayBuy={shops} refresh={refreshSharedPlan} />
      <SharedPlanFooter address={address} />
    </KeptPlace>
  )
}
