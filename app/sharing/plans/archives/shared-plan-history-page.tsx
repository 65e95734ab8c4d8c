/*
 * Lists the past occurrences of one household's shared plans, each row leading to its archive
 * page. The sign-in prompt and the loading view replace the whole page. After them the heading and
 * footer stay in place, and only the middle changes between a failure notice and Archives, which
 * tells an empty list from a filled one.
 */
import { useQuery } from '@tanstack/react-query'
import { Link, useParams } from '@tanstack/react-router'
import { Archive, ArrowLeft, History } from 'lucide-react'
import { useAuth } from '~/app/auth/use-auth'
import { formatGiftDate } from '~/app/planning/gifts/gift-date'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { LinkRow } from '~/app/ui/page/link-row'
import { SharedPageFrame } from '../../shared-page-frame'
import { PLAN_PERMISSION_LABELS } from '../plan-address'
import { type SharedPlanArchiveSummary, sharedPlanArchivesQuery } from '../plan-archives'
import { SignInPrompt } from '../sign-in-prompt'
import { LoadingSharedPage } from './loading-shared-page'

/** The plans of a household that ended while they were shared with this account. */
export function SharedPlanHistoryPage() {
  const { householdId } = useParams({ from: '/shared-plan-history/$householdId' })
  const { loading, isPermanent } = useAuth()
  const { data, isError, isPaused } = useQuery(sharedPlanArchivesQuery(householdId, isPermanent))

  // An account that isn't permanent gets the prompt whatever the query holds, but only once
  // loading is over.
  if (!loading && !isPermanent) {
    return <SignInPrompt icon={<History />} title="Sign in to view shared history" />
  }
  // Without the isPaused test an offline device would show the loading view until it is connected
  // again; this way it reaches the failure notice.
  if (!data && !isError && !isPaused) return <LoadingSharedPage label="Loading shared history" />
  // A failure wins over data kept from an earlier load, so after a failed refetch the notice
  // replaces the list. An empty list is still data and goes to Archives.
  return (
    <SharedPageFrame wide>
      <header className="shared-plan-title">
        <p className="text-eyebrow uppercase">
          <History />
          Shared history
        </p>
        <h1 className="font-display text-page">Past shared occurrences</h1>
        <p>
          You'll only see past plans shared with you, with the access and people included when each plan
          ended.
        </p>
      </header>
      {isError || !data ? (
        <p role="alert">This shared history could not load. Your access has not been changed.</p>
      ) : (
        <Archives householdId={householdId} archives={data} />
      )}
      <footer className="shared-plan-footer">
        <Button asChild variant="ghost">
          <Link to="/all-plans">
            <ArrowLeft />
            All Plans
          </Link>
        </Button>
      </footer>
    </SharedPageFrame>
  )
}

function Archives({ householdId, archives }: { householdId: string; archives: SharedPlanArchiveSummary[] }) {
  // Reached only after a successful load, so empty means that there is no history, not that it
  // couldn't be read.
  if (archives.length === 0) {
    return (
      <EmptyState missing="gifts" title="No shared history yet">
        <p>Closed occurrences will appear here only when your collaboration included them.</p>
      </EmptyState>
    )
  }
  // The archive key tells the rows apart and, with the household, makes up the address of the
  // archive, so it has to be unique within the list.
  return (
    <ul className="link-rows">
      {archives.map(({ archiveKey, title, archivedAt, permissionLevel }) => (
        <li key={archiveKey}>
          <Link
            to="/shared-plan-archive/$householdId/$archiveKey"
            params={{ householdId, archiveKey }}
            className="link-row"
          >
            <LinkRow icon={<Archive />} title={title}>
              Archived {formatGiftDate(archivedAt)} · {PLAN_PERMISSION_LABELS[permissionLevel]}
            </LinkRow>
          </Link>
        </li>
      ))}
    </ul>
  )
}
