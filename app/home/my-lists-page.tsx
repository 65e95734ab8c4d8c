/*
 * Lays out the page of one's own lists, from the plan cards down to the small chores that finished
 * plans leave behind. The page component itself fetches nothing and hands no data down. Only the
 * last group of rows looks up the household here, because the cards in it need its id for their
 * own queries.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { PiggyBank, Tag } from 'lucide-react'
import { useState } from 'react'
import { GiftFinderCard } from '~/app/discovery/gift-finder/gift-finder-card'
import { UpcomingOccasions } from '~/app/occasions/upcoming/upcoming-occasions'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { SharedPlansPreview } from '~/app/sharing/plans/shared-plans-preview'
import { LinkRow } from '~/app/ui/page/link-row'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { FinishedPlanReviews } from './finished-plans/finished-plan-reviews'
import { NeedsSortingCard } from './finished-plans/needs-sorting-card'
import { ListTabs } from './list-tabs'
import { PlanCards } from './plans/plan-cards'
import { ProfileHelperCard } from './profile-prompt/profile-helper-card'
import { SharedWithYou } from './shared-with-you'

/** Where every plan begins. Each part reads its own data, so that one that fails leaves the others standing. */
export function MyListsPage() {
  // A part can be moved or removed without touching the others, since none gets its data from this
  // component.
  return (
    <>
      <PageTitle eyebrow="✧ YOUR GIFTING SPACE ✧" title={<>My Lists {heart}</>}>
        Your Christmas presents, birthdays, wishlists and special occasions, all beautifully organised.
      </PageTitle>
      <ListTabs />
      <SharedPlansPreview />
      <Section title={<>What are we planning? {heart}</>}>
        <PlanCards />
      </Section>
      <MoreWays />
      <UpcomingOccasions />
      <EverythingInItsPlace />
      <SharedWithYou />
    </>
  )
}

/**
 * One element shared by two titles, hidden from screen readers so that they read the words alone.
 */
const heart = <span aria-hidden="true">♡</span>

/**
 * Its link row is fixed and needs no household, so it can be shown while the planning space is
 * still loading.
 */
function MoreWays() {
  return (
    <Section title="More ways to get organised">
      <p data-caption className="-mt-2 text-small text-muted-foreground">
        Your budgets, upcoming dates and saved gift ideas are still right here.
      </p>
      <div className="link-rows">
        <Link to="/christmas" className="link-row">
          <LinkRow icon={<PiggyBank />} title="Your gift budgets">
            Keep an eye on spending for every celebration.
          </LinkRow>
        </Link>
        <GiftFinderCard />
      </div>
    </Section>
  )
}

/**
 * Until the household's id is known, or if that read fails, the three cards that need it are left
 * out, while the heading and the Savings link stay. After that each card decides for itself
 * whether it has something to show.
 */
function EverythingInItsPlace() {
  // `select` narrows what this component receives to the id; the cache still holds the whole
  // planning space under the shared key for others that use the same query.
  const { data: householdId } = useQuery({ ...planningSpaceQuery, select: ({ household }) => household.id })
  // Kept here rather than in the card, because the answer takes the card itself off the page. It
  // lives in memory only and starts at false again when the page is next mounted.
  const [isPromptAnswered, setPromptAnswered] = useState(false)
  return (
    <section aria-labelledby="everything-in-its-place">
      <p data-caption className="text-support text-muted-foreground">
        Little things, taken care of
      </p>
      <h2 id="everything-in-its-place" className="font-display text-section">
        Everything in its place
      </h2>
      <div className="link-rows">
        {householdId && (
          <>
            <NeedsSortingCard householdId={householdId} />
            <FinishedPlanReviews householdId={householdId} />
            {!isPromptAnswered && (
              <ProfileHelperCard householdId={householdId} onAnswered={() => setPromptAnswered(true)} />
            )}
          </>
        )}
        <Link to="/savings" className="link-row">
          <LinkRow icon={<Tag />} eyebrow="Optional shopping help" title="Savings">
            See fresh verified price drops on gifts you chose to watch.
          </LinkRow>
        </Link>
      </div>
    </section>
  )
}
