/*
 * Shows the gifts whose prices somebody watches, split into those that are cheaper now and the
 * rest. Two sources feed it, the price watches and the shopping preferences, and the lists wait
 * for both. If the watches fail there is nothing to list; if only the preferences are unknown, the
 * gifts still show but none is promoted as a saving. Avoiding a shop on a card, or allowing it
 * again further down, changes the preferences, and the split is worked out anew from them.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { PiggyBank } from 'lucide-react'
import { useId } from 'react'
import { isMissing } from '~/app/core/network/is-missing'
import type { PriceWatch } from '~/app/planning/price-watches/price-watch'
import { priceWatchListQuery } from '~/app/planning/price-watches/price-watch-queries'
import { Button } from '~/app/ui/button'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { LoadError } from '~/app/ui/notices/load-error'
import { Loading } from '~/app/ui/page/loading'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import { SavingCard } from './saving-card'
import { selectSavingNow } from './saving-now'
import { type Preferences, useShoppingPreferences } from './use-shopping-preferences'
import { WatchingPriceCard } from './watching-price-card'
import './savings-page.css'

/** What became of the prices that somebody watches. */
export function SavingsPage() {
  const watches = useQuery(priceWatchListQuery)
  const preferences = useShoppingPreferences()
  // Waits for the preferences as well, or a gift from an avoided shop could appear as a saving for
  // a moment and then move.
  const isLoading = watches.isLoading || preferences.isLoading
  const hasFailed = isMissing(watches)
  // The notice about the preferences is held back when the watches have failed too, because it
  // promises that the watches are still available below. The avoided shops don't depend on the
  // watches and show whenever there are some.
  return (
    <div className="page">
      <PageBar back={<BackLink to="/all-plans">All Plans</BackLink>} />
      <PageTitle
        eyebrow="Price drops"
        title={
          <span className="inline-flex items-center gap-2.5">
            <PiggyBank className="text-primary-deep" />
            Savings
          </span>
        }
      >
        Turn on Price Watch for an eligible gift to compare prices over time. Once it's on, we'll check for
        changes automatically.
      </PageTitle>
      {isLoading && (
        <Loading label="Loading savings">
          <Skeleton className="h-32" />
          <Skeleton className="h-32" />
        </Loading>
      )}
      {hasFailed && (
        <LoadError title="Your savings couldn't load" onRetry={() => watches.refetch()}>
          Your existing price watches have not been changed.
        </LoadError>
      )}
      {preferences.isUnknown && !hasFailed && (
        <LoadError title="Shopping preferences couldn't load" onRetry={preferences.retry}>
          We won't promote any Saving now opportunities until your retailer preferences can be checked. Your
          price watches are still available below.
        </LoadError>
      )}
      {!isLoading && watches.data && <Watches watches={watches.data} preferences={preferences} />}
      {preferences.avoidances.length > 0 && <AvoidedRetailers preferences={preferences} />}
      <p className="text-support text-muted-foreground">
        Price Watch starts only when you turn it on for an eligible gift. We check prices automatically once
        it's on and stop watching when the gift is marked as bought. Savings is private and in-app only; it
        does not promise push or email alerts. Unsupported retailer comparisons and promotions are not
        guessed.
      </p>
    </div>
  )
}

interface WatchesProps {
  watches: PriceWatch[]
  preferences: Preferences
}

/**
 * Splits the watches into two sections. With five watches of which two are savings, the first
 * section shows two and the second the other three.
 */
function Watches({ watches, preferences }: WatchesProps) {
  // Comes first so that somebody who watches nothing learns how to start, and isn't told that
  // there are no price drops.
  if (watches.length === 0) return <NothingWatched />
  // As long as it is unknown which shops are avoided, nothing counts as a saving. All gifts then
  // fall into the second section, so none gets lost.
  const savings = preferences.isUnknown ? [] : selectSavingNow(watches, preferences.avoidances)
  // Compares the objects themselves. That works because selectSavingNow filters and sorts the same
  // objects without copying them, so each watch lands in exactly one section.
  const others = watches.filter((watch) => !savings.includes(watch))
  // The savings section disappears when the preferences are unknown, since "No price drops" would
  // claim something that hasn't been checked. When they are known it stays, even if empty, with a
  // text that explains what would appear.
  return (
    <>
      {!preferences.isUnknown && (
        <Section eyebrow="Useful right now" title="Saving now">
          {savings.length > 0 ? (
            <ul className="savings">
              {savings.map((watch) => (
                <li key={watch.itemId}>
                  <SavingCard watch={watch} preferences={preferences} />
                </li>
              ))}
            </ul>
          ) : (
            <>
              <p className="font-bold">No price drops to show right now.</p>
              <p className="text-small text-muted-foreground">
                You'll see savings here when a gift you're watching drops below your saved price. Shops you've
                chosen to avoid are excluded.
              </p>
            </>
          )}
        </Section>
      )}
      {others.length > 0 && (
        <Section eyebrow="Your price watches" title="Watching prices">
          <ul className="watched-prices">
            {others.map((watch) => (
              <li key={watch.itemId}>
                <WatchingPriceCard watch={watch} preferences={preferences} />
              </li>
            ))}
          </ul>
        </Section>
      )}
    </>
  )
}

const NothingWatched = () => (
  <EmptyState missing="gifts" title="No prices being watched yet">
    <p>
      Open an unbought gift with a product link. When a current verified price is available, choose Price
      Watch to start watching from that price.
    </p>
    <Button asChild>
      <Link to="/all-plans">Back to your plans</Link>
    </Button>
  </EmptyState>
)

/**
 * The way back for an avoided shop that has no watched gift at the moment, and so no card with a
 * button for it.
 */
const AvoidedRetailers = ({ preferences }: { preferences: Preferences }) => (
  <Section eyebrow="Optional" title="Shopping preferences">
    <p className="text-small text-muted-foreground">
      Retailers you don't like shopping at are kept out of Saving now. This preference is about you, not the
      person you're buying for.
    </p>
    <ul className="watched-prices">
      {preferences.avoidances.map((retailer) => (
        <li key={retailer}>
          <AvoidedRetailer retailer={retailer} preferences={preferences} />
        </li>
      ))}
    </ul>
  </Section>
)

function AvoidedRetailer({ retailer, preferences }: { retailer: string; preferences: Preferences }) {
  // Every button here has the same text, so each one points to its shop's name for screen readers.
  // A generated id keeps these references apart when there are several shops.
  const nameId = useId()
  return (
    <div className="avoided-retailer">
      <p id={nameId}>{retailer}</p>
      <Button
        variant="ghost"
        aria-describedby={nameId}
        disabled={preferences.isSaving}
        onClick={() => preferences.shopAgain(retailer)}
      >
        Shop here again
      </Button>
    </div>
  )
}
