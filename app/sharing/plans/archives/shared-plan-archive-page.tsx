/*
 * Shows one closed occurrence of a shared plan, read-only. The page takes the household and
 * archive key from the address, runs the query and settles on one view in a fixed order: sign-in
 * prompt, loading, unavailable, or the plan itself. Each check relies on the earlier ones having
 * returned. Only the last view draws ArchivedPlan, which puts the totals above one ArchivedGift
 * for each gift.
 */
import { useQuery } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import { Archive, ArrowLeft, CircleAlert, Users } from 'lucide-react'
import { useAuth } from '~/app/auth/use-auth'
import { formatMoney } from '~/app/core/money/format-currency'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { SharedPageFrame } from '../../shared-page-frame'
import { SharedGiftStatus } from '../gift/shared-gift-status'
import { PLAN_PERMISSION_LABELS } from '../plan-address'
import {
  type SharedPlanArchiveGift,
  type SharedPlanArchiveSnapshot,
  sharedPlanArchiveQuery,
} from '../plan-archives'
import { PlanTotals } from '../plan-totals'
import { SignInPrompt } from '../sign-in-prompt'
import { LoadingSharedPage } from './loading-shared-page'
import '~/app/planning/gift-card/gift-fact.css'
import '~/app/planning/gift-card/gift-link.css'
import './archives.css'

/** A shared plan as it was when it ended. Nothing in it can be changed. */
export function SharedPlanArchivePage() {
  const { householdId, archiveKey } = useParams({ from: '/shared-plan-archive/$householdId/$archiveKey' })
  const { loading, isPermanent } = useAuth()
  const { data, isError, isPaused } = useQuery(sharedPlanArchiveQuery(householdId, archiveKey, isPermanent))

  // Nothing is concluded while the account is still loading, or the prompt would flash up for
  // somebody who is signed in.
  if (!loading && !isPermanent) {
    return <SignInPrompt icon={<Archive />} title="Sign in to view this shared archive" />
  }
  // A paused query, as when the device is offline, may stay without data for long. It doesn't
  // count as loading, so the page goes on to the notice below instead of waiting.
  if (!data && !isError && !isPaused) return <LoadingSharedPage label="Loading shared archive" />
  const history = (
    <Link to="/shared-plan-history/$householdId" params={{ householdId }}>
      Shared history
    </Link>
  )
  // A failed or paused query, a refusal and a missing snapshot all end here, so data.snapshot is
  // certain further down. The answer's own error is shown only when the query didn't fail, because
  // data from an earlier load can still be there beside a failure.
  if (isError || !data?.ok || !data.snapshot) {
    return (
      <SharedPageFrame>
        <div role="alert" className="grid justify-items-start gap-3">
          <CircleAlert className="text-destructive" />
          <h1 className="font-display text-page">This shared archive isn’t available</h1>
          <p>
            {(!isError && data?.error) ||
              'The occurrence may not have been part of your shared access, or that access may have been revoked.'}
          </p>
          <Button asChild variant="outline">
            {history}
          </Button>
        </div>
      </SharedPageFrame>
    )
  }
  return (
    <SharedPageFrame wide>
      <ArchivedPlan plan={data.snapshot} />
      <footer className="shared-plan-footer">
        <Button asChild variant="ghost">
          <Link to="/shared-plan-history/$householdId" params={{ householdId }}>
            <ArrowLeft />
            Shared history
          </Link>
        </Button>
      </footer>
    </SharedPageFrame>
  )
}

/**
 * Both totals are taken as the snapshot has them, not added up from the gifts listed.
 */
function ArchivedPlan({ plan }: { plan: SharedPlanArchiveSnapshot }) {
  return (
    <>
      <header className="shared-plan-title">
        <p className="text-eyebrow uppercase">
          <Archive />
          Archived shared occurrence · {PLAN_PERMISSION_LABELS[plan.permissionLevel]}
        </p>
        <h1 className="font-display text-page">{plan.title}</h1>
        <p>Read-only history using the people and permission that were shared when this occurrence closed.</p>
      </header>
      <PlanTotals
        label="Archived plan totals"
        planned={plan.plannedTotal}
        spent={plan.actualTotal}
        spentLabel="Bought"
      />
      {plan.gifts.length === 0 ? (
        <EmptyState missing="gifts" title="No gifts available to view in this past plan" />
      ) : (
        <div className="archived-gifts">
          {plan.gifts.map((gift) => (
            <ArchivedGift key={gift.id} gift={gift} />
          ))}
        </div>
      )}
    </>
  )
}

function ArchivedGift({ gift }: { gift: SharedPlanArchiveGift }) {
  const { name, recipientNames, plannedPrice, actualPrice, quantity, retailerName } = gift
  // Prices are for one piece and shown for all: 12.50 planned with a quantity of 2 gives 25. The
  // test is against null, so a price of 0 still appears. What doesn't apply is falsy and gets
  // filtered out before joining, which avoids stray dots.
  const facts = [
    plannedPrice !== null && `Planned ${formatMoney(plannedPrice * quantity)}`,
    actualPrice !== null && `Paid ${formatMoney(actualPrice * quantity)}`,
    retailerName,
    gift.wrapped && 'Wrapped',
    gift.returnResolved && 'Return resolved',
  ]
  // Empty recipient names are dropped before joining; if none are left, a phrase takes their
  // place.
  return (
    <article>
      <h2 className="gift-name">{name}</h2>
      <SharedGiftStatus gift={gift} />
      <p className="gift-fact">
        <Users />
        {recipientNames.filter(Boolean).join(' & ') || 'Recipient unavailable'}
      </p>
      <p>{facts.filter(Boolean).join(' · ')}</p>
    </article>
  )
}
