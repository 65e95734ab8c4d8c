/*
 * Shows one year of gifts as figures, a row of parcels and a few small counts, with a button that
 * copies a summary. The page lists the years found in the gifts, settles on one of them and builds
 * a single review object from it. Review and the components below it only draw that object and do
 * no counting of their own, so the numbers on the page agree with each other. The copied text is
 * made from the same object when the button is pressed.
 */
import { useSearch } from '@tanstack/react-router'
import { Copy, Gift, PoundSterling, Users } from 'lucide-react'
import { type ReactNode, useMemo, useState } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { formatMoney } from '~/app/core/money/format-currency'
import { BackToPlan } from '~/app/planning/plans/back-to-plan'
import { usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { Select } from '~/app/ui/fields/select'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { toast } from '~/app/ui/notices/toast'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { GiftGlyph } from '~/app/ui/shapes/gift-glyph'
import {
  buildYearRecapText,
  buildYearReview,
  chooseReviewYear,
  listReviewYears,
  type YearReview,
} from './year-review'
import './year-in-review.css'

export function YearInReviewPage() {
  const { allItems, rooms, isLoading } = usePlanning()
  const today = useCurrentLocalDate()
  // The year in the address is only the starting value, as useState ignores its argument after the
  // first render. Years picked later live in this state and are not written back to the address.
  const [asked, ask] = useState(useSearch({ from: '/_authenticated/year-in-review' }).year)
  const years = useMemo(() => listReviewYears(allItems), [allItems])
  // What was asked for is a wish, not the year shown: a year without gifts falls back to another
  // one, and with no years at all this is null. The select therefore shows year and not asked.
  const year = chooseReviewYear(years, asked, today)
  // Building goes through the whole gift list several times, so it is repeated only when the
  // gifts, the rooms or the year change.
  const review = useMemo(() => buildYearReview(allItems, rooms, year), [allItems, rooms, year])
  // Loading is tested before the review, or the empty state would flash up while the gifts are
  // still on their way. The year select needs at least two years to choose from. Its options carry
  // plain text, which the browser hands back as a string, hence the Number around the picked
  // value.
  return (
    <>
      <BackToPlan>Back</BackToPlan>
      <div className="year-title">
        <PageTitle eyebrow="Gift memory" title="Year in Review">
          A private recap built only from the gifts and details already saved in your planner.
        </PageTitle>
        {years.length > 1 && year && (
          <div>
            <span aria-hidden>Year</span>
            <Select
              plain
              aria-label="Review year"
              value={year}
              onChange={({ target }) => ask(Number(target.value))}
            >
              {years.map((known) => (
                <option key={known}>{known}</option>
              ))}
            </Select>
          </div>
        )}
      </div>
      {isLoading ? (
        <Loading label="Loading your year" />
      ) : review ? (
        <Review review={review} />
      ) : (
        <EmptyState missing="gifts" title="Your first recap is still ahead">
          <p>Once you have gifts saved for a year, Tovera can turn that history into a recap.</p>
        </EmptyState>
      )}
    </>
  )
}

/**
 * Expects a review that exists, which also means at least one gift. Counts of zero are still
 * shown, but the retailer section is dropped when no sorted gift names one.
 */
function Review({ review }: { review: YearReview }) {
  return (
    <>
      <dl className="figures year-figures">
        <YearStatCard icon={<Users />} label="People planned for" value={review.peopleCount} />
        <YearStatCard icon={<Gift />} label="Gifts tracked" value={review.giftCount} />
        <YearStatCard icon={<GiftGlyph stage="bought" />} label="Gifts sorted" value={review.sortedCount} />
        <YearStatCard icon={<PoundSterling />} label="Recorded spend" value={formatMoney(review.spent)} />
      </dl>
      <YearInParcels review={review} />
      <Section title="The little wins">
        <ul className="little-wins">
          <LittleWin count={review.wrappedCount}>wrapped</LittleWin>
          <LittleWin count={review.positiveReactionCount}>positive gift reactions saved</LittleWin>
          <LittleWin count={review.receiptCount}>receipts kept with gifts</LittleWin>
          <LittleWin count={review.resolvedReturnCount}>returns resolved</LittleWin>
          <LittleWin count={review.recommendedCount}>Gift Finder ideas saved</LittleWin>
        </ul>
      </Section>
      {review.favouriteRetailer && (
        <Section title="Memory worth carrying forward">
          <p>
            Your most-used retailer on sorted gifts was <strong>{review.favouriteRetailer}</strong>.
          </p>
        </Section>
      )}
      <Section title="Share a privacy-safe recap">
        <p className="text-small text-muted-foreground">
          Copy a short summary with counts only. Recipient names and spending totals are deliberately left
          out.
        </p>
        <Button className="mt-3" onClick={() => copyRecap(review)}>
          <Copy />
          Copy recap
        </Button>
      </Section>
    </>
  )
}

interface YearStatCardProps {
  icon: ReactNode
  label: string
  /**
   * A node and not a number, so that counts and already formatted money fit the same card.
   */
  value: ReactNode
}

/**
 * Has to stand inside a dl: the div is there to keep each term together with its value.
 */
const YearStatCard = ({ icon, label, value }: YearStatCardProps) => (
  <div>
    <dt>
      {icon}
      {label}
    </dt>
    <dd className="font-display text-count">{value}</dd>
  </div>
)

/** One parcel for each gift of the year. The words below say the same. */
function YearInParcels({ review }: { review: YearReview }) {
  // With 3 gifts, 2 of them sorted, the sentence reads "2 of 3 tracked gifts were marked sorted."
  // The part about given gifts is added only above zero. The parcels are hidden from screen
  // readers, which get these words instead.
  const { year, parcels, giftCount, sortedCount, givenCount } = review
  return (
    <section className="year-parcels">
      <h2 className="font-display text-section">What your {year} looked like</h2>
      <div aria-hidden>
        {parcels.map((stage, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: they are alike
          <GiftGlyph key={place} stage={stage} />
        ))}
      </div>
      <p>
        {sortedCount === giftCount
          ? 'Every tracked gift ended the year sorted.'
          : `${sortedCount} of ${giftCount} tracked gifts were marked sorted.`}
        {givenCount > 0 && ` ${givenCount} were marked given.`}
      </p>
      <dl>
        <div>
          <dt>Christmas</dt>
          <dd>{review.christmasCount} gifts tracked</dd>
        </div>
        <div>
          <dt>Birthdays</dt>
          <dd>{review.birthdayCount} gifts tracked</dd>
        </div>
      </dl>
    </section>
  )
}

const LittleWin = ({ count, children }: { count: number; children: string }) => (
  <li>
    <b className="font-display text-section">{count}</b> {children}
  </li>
)

/**
 * Called straight from the click, since browsers may refuse clipboard writes that don't follow a
 * user's action.
 */
async function copyRecap(review: YearReview) {
  try {
    // A refused write rejects, and where the browser offers no clipboard at all this line throws;
    // both end in the catch below, so success is announced only after the text was written.
    await navigator.clipboard.writeText(buildYearRecapText(review))
    // This promise holds only as long as buildYearRecapText leaves names and money out, so the two
    // have to change together.
    toast.success('Recap copied', {
      description: 'The copied version leaves out names and spending totals.',
    })
  } catch {
    toast.error("Couldn't copy the recap")
  }
}
