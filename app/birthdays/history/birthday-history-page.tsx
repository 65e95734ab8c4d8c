/*
 * Shows the birthdays that are over, one folder per year. The page takes people and items from
 * planning, plans and received gifts from two queries, and lets buildBirthdayHistory turn them
 * into a map from year to entries. Folders picks the year to show and passes its entries to
 * YearFolder, which adds up the totals and links each person to the page of that birthday. Nothing
 * is stored here: the map is worked out from the loaded data and today's date.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { ChevronRight } from 'lucide-react'
import { useMemo, useState } from 'react'
import { noConnection } from '~/app/core/backend/backend-error'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { isMissing } from '~/app/core/network/is-missing'
import { describeRecoveryAction } from '~/app/core/recovery/recovery-advice'
import { countOf } from '~/app/core/text/count-of'
import { describeSpend } from '~/app/planning/budgets/budget-text'
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import { formatBirthday } from '~/app/planning/people/birthday'
import { tellApart } from '~/app/planning/people/person'
import { usePlanning } from '~/app/planning/use-planning'
import { FieldError } from '~/app/ui/fields/field-error'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { SettingText } from '~/app/ui/page/setting-row'
import '~/app/ui/page/section-tabs.css'
import { birthdayPlansQueryOptions, receivedGiftsQueryOptions } from '../birthday-planning'
import { type BirthdayHistoryEntry, birthdayGifts, buildBirthdayHistory } from './birthday-history'
import './birthday-history.css'

export function BirthdayHistoryPage() {
  const planning = usePlanning()
  const plans = useQuery(birthdayPlansQueryOptions(planning.householdId))
  const received = useQuery(receivedGiftsQueryOptions(planning.householdId))
  const today = useCurrentLocalDate()
  // The `?? []` fallbacks sit inside the callback, because a new empty array among the
  // dependencies would rebuild the map on each render while a query is loading. `today` is a
  // dependency since a change of day alone can move a birthday into history.
  const history = useMemo(
    () =>
      buildBirthdayHistory(
        planning.rooms,
        birthdayGifts(planning.allItems),
        plans.data ?? [],
        received.data ?? [],
        today,
      ),
    [planning.rooms, planning.allItems, plans.data, received.data, today],
  )
  // An empty list is truthy, so a household without plans still counts as loaded. This is tested
  // before the error below, so data already at hand stays on screen when a later refetch fails.
  const hasData = !planning.isLoading && plans.data && received.data
  // The first error in this order is the one explained. With no error but a query that isMissing
  // picks out, noConnection() stands in for it.
  const error = planning.error ?? plans.error ?? received.error
  return (
    <>
      <PageBar back={<BackLink to="/birthdays">Back to Birthdays</BackLink>} />
      <PageTitle eyebrow="Birthday archive" title="Birthday History" />
      {hasData ? (
        <Folders history={history} />
      ) : error || [plans, received].some(isMissing) ? (
        <FieldError>{describeRecoveryAction(error ?? noConnection())}</FieldError>
      ) : (
        <Loading label="Loading Birthday history" />
      )}
    </>
  )
}

function Folders({ history }: { history: ReturnType<typeof buildBirthdayHistory> }) {
  const [chosen, choose] = useState<number | null>(null)
  // Newest year first. The map's own keys follow the order of birthdays, where a January one of
  // 2026 goes in before a May one of 2025.
  const years = [...history.keys()].sort((a, b) => b - a)
  // The choice is checked against the current years on each render. Before a click, or once the
  // chosen year has dropped out of the map, the newest year is shown; with no history, `year` is
  // undefined and the empty state appears.
  const year = years.find((known) => known === chosen) ?? years[0]
  const entries = (year && history.get(year)) || []
  return (
    <>
      <div className="history-note">
        <h2 className="font-bold">Filed automatically by birthday year</h2>
        <p className="text-muted-foreground">
          The day after a birthday, that occurrence becomes history and stays in its year folder. The next
          birthday immediately becomes the active planner.
        </p>
      </div>
      {year ? (
        <>
          {/* biome-ignore lint/a11y/useSemanticElements: a fieldset is for forms */}
          <div role="group" aria-label="Birthday history years" className="section-tabs">
            {years.map((known) => (
              <button key={known} type="button" aria-pressed={known === year} onClick={() => choose(known)}>
                📁 {known}
              </button>
            ))}
          </div>
          <YearFolder year={year} entries={entries} />
        </>
      ) : (
        <EmptyState missing="person" title="No past birthdays yet">
          <p>When the first planned birthday passes, its year folder will appear here automatically.</p>
        </EmptyState>
      )}
    </>
  )
}

function YearFolder({ year, entries }: { year: number; entries: BirthdayHistoryEntry[] }) {
  // A gift for two people sits in both their entries, so the planned total counts it twice. The
  // money doesn't double, as each entry holds the amount for its own person: 20 shared by two
  // gives 10 + 10.
  const sum = (count: (entry: BirthdayHistoryEntry) => number) =>
    entries.reduce((total, entry) => total + count(entry), 0)
  const spend = describeSpend({
    spent: sum(({ spent }) => spent),
    refunded: sum(({ refunded }) => refunded),
    netSpent: sum(({ netSpent }) => netSpent),
  })
  return (
    <section>
      <p className="text-support text-muted-foreground">Birthday folder</p>
      <h2 className="font-display text-count">{year}</h2>
      <p className="text-small text-muted-foreground">
        {countOf(entries.length, 'birthday')} · {sum(({ items }) => items.length)} planned ·{' '}
        {sum(({ received }) => received.length)} received · {spend}
      </p>
      <ul className="history-rows">
        {entries.map((entry) => (
          <li key={entry.room.id}>
            <Link
              to="/birthdays/history/$roomId/$year"
              params={{ roomId: entry.room.id, year: String(year) }}
            >
              <PersonAvatar room={entry.room} />
              <SettingText
                title={tellApart(entry.room)}
                detail={
                  <>
                    🎂 {formatBirthday(entry.room)} · Birthday {year}
                    <br />
                    {describeEntry(entry)}
                  </>
                }
              />
              <ChevronRight />
            </Link>
          </li>
        ))}
      </ul>
    </section>
  )
}

function describeEntry(entry: BirthdayHistoryEntry) {
  const { plan, items, received, bought } = entry
  // A skipped gift is reported only if nothing turned up after all: with `skip_gift` set and one
  // received gift, the row starts "0 bought · 1 received" instead.
  if (plan?.skip_gift && items.length + received.length === 0) return 'No gift planned'
  return `${bought} bought · ${received.length} received · ${describeSpend(entry)}`
}
