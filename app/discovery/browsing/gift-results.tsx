/*
 * Shows the state of a catalogue search as one of four views: a request to type more, a failure
 * with a retry, placeholders, or the gifts with their count and a button for more. The first check
 * that applies wins, and the typed text is judged before the query, because the query may still
 * hold the answer to the text before it. One set of favourites and the caller's own actions are
 * handed on to the cards.
 */
import type { ReactNode } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { Skeleton } from '~/app/ui/skeleton'
import type { CatalogueBrowseRequest } from '../catalogue/catalogue-gift'
import { useSavedFavourites } from '../favourites/use-saved-favourites'
import { type ProductActions, ProductCard } from './product-card'
import type { Browsing } from './use-browsing'
import type { Catalogue } from './use-catalogue'

interface GiftResultsProps extends ProductActions {
  browsing: Browsing
  catalogue: Catalogue
  occasion: CatalogueBrowseRequest['occasion']
}

/** The gifts that were found so far, and what there is to say about them. */
export function GiftResults({ browsing, catalogue, occasion, ...actions }: GiftResultsProps) {
  // Read once for the whole list, so that a change under way on one card is known to the others.
  const favourites = useSavedFavourites(useAuth().user?.id)
  const { pages, gifts } = catalogue
  // Among other gifts the catalogue takes one line, so that they stay in reach.
  const list = browsing.hasStages ? 'products' : 'products products-line'
  // Has to come first: a text that is too short never counts as settled, so the placeholders would
  // show instead of this hint.
  if (browsing.isTooShort) {
    return (
      <p role="status" className="gift-feed-note">
        Enter a product name to search the catalogue.
      </p>
    )
  }
  // True only if not even a first page arrived. When a later page fails, the list stays and the
  // failure is told below it.
  if (browsing.isSettled && pages.isLoadingError) return <Unavailable onRetry={pages.refetch} />
  // No data also covers a query that isn't asked yet, for instance while the number of a shop is
  // still being looked up.
  if (!browsing.isSettled || !pages.data) {
    return (
      <Finding list={list}>Finding {occasion === 'birthday' ? 'birthday' : 'Christmas'} gift ideas…</Finding>
    )
  }
  return (
    <>
      <div className="gift-feed-note">
        <p role="status">
          Showing {gifts.length} matching gifts{pages.hasNextPage && ' so far'}.
        </p>
        {catalogue.isLimited && (
          <p>More catalogue records may be available. Continue browsing to see further matches.</p>
        )}
        {gifts.length === 0 && (
          <p>
            {pages.hasNextPage
              ? 'No matching gifts in this batch. Try checking more products.'
              : 'No current products match this search and filters. Try another gift or category.'}
          </p>
        )}
      </div>
      <ul className={list}>
        {gifts.map((gift) => (
          <ProductCard key={gift.id} gift={gift} favourites={favourites} {...actions} />
        ))}
      </ul>
      {pages.isFetchNextPageError && <Unavailable onRetry={pages.fetchNextPage} />}
      {pages.hasNextPage && !pages.isFetchNextPageError && (
        <Button
          variant="outline"
          size="lg"
          busy={pages.isFetchingNextPage && 'Checking more products…'}
          onClick={() => pages.fetchNextPage()}
        >
          Show more gifts
        </Button>
      )}
    </>
  )
}

/**
 * Uses the class of the real list for its six squares. Only the sentence is announced; the squares
 * are hidden from screen readers.
 */
const Finding = ({ list, children }: { list: string; children: ReactNode }) => (
  <div className="grid grid-cols-[minmax(0,1fr)] gap-3">
    <p role="status" className="gift-feed-note">
      {children}
    </p>
    <div aria-hidden="true" className={list}>
      {[1, 2, 3, 4, 5, 6].map((place) => (
        <Skeleton key={place} className="aspect-square rounded-2xl" />
      ))}
    </div>
  </div>
)

/**
 * Calls onRetry without arguments, or the click event would reach refetch or fetchNextPage as
 * their options.
 */
const Unavailable = ({ onRetry }: { onRetry: () => unknown }) => (
  <div role="alert" className="grid justify-items-start gap-2">
    <p className="font-bold">Gift ideas are unavailable right now.</p>
    <p className="text-muted-foreground">Please try again in a moment.</p>
    <Button variant="outline" onClick={() => onRetry()}>
      Try again
    </Button>
  </div>
)
