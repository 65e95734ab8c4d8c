/*
 * Shows the signed-in person's favourites with a filter by kind, and lets them remove entries. The
 * list, its loading state and the removal come from useSavedFavourites; only the chosen filter
 * lives here. Each render derives the counts and the visible cards from the same items, so a
 * removal shows in both once the hook has read the list again.
 */
import { Link } from '@tanstack/react-router'
import { Heart } from 'lucide-react'
import { useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { PageTitle } from '~/app/ui/page/page-title'
import { FavouriteCard } from './favourite-card'
import { useSavedFavourites } from './use-saved-favourites'

/**
 * Apart from 'all', these values must equal the kind stored on a favourite, because ofKind
 * compares them directly. A further value also needs an entry in titles and in the switch.
 */
type Filter = 'all' | 'gift' | 'voucher'

/** The gifts and vouchers that somebody keeps for later. */
export function FavouritesPage() {
  // The id is undefined while nobody is signed in, and the hook then reads nothing and leaves
  // items empty.
  const favourites = useSavedFavourites(useAuth().user?.id)
  const [filter, setFilter] = useState<Filter>('all')
  // Filters the full list and not the visible one, so the numbers on the switch stay the same
  // whichever filter is chosen. With two gifts and one voucher they read 3, 2 and 1.
  const ofKind = (kind: Filter) => favourites.items.filter((saved) => kind === 'all' || saved.kind === kind)
  const visible = ofKind(filter)

  return (
    <div className="page">
      <PageTitle
        eyebrow="✧ YOUR GIFTING SPACE ✧"
        title={
          <span className="flex items-center gap-2">
            <Heart aria-hidden className="text-primary-deep" />
            Favourites
          </span>
        }
      >
        Keep gifts and vouchers you love in one place. Favourites do not change your lists or budgets.
      </PageTitle>
      <StatusSwitch
        aria-label="Filter favourites"
        className="favourites-filter"
        statuses={[
          { value: 'all', label: `All (${ofKind('all').length})` },
          { value: 'gift', label: `Gifts (${ofKind('gift').length})` },
          { value: 'voucher', label: `Vouchers (${ofKind('voucher').length})` },
        ]}
        current={filter}
        onChange={setFilter}
      />
      {favourites.error && (
        <div role="alert" className="grid justify-items-start gap-2">
          <p className="font-bold">Couldn't load your favourites.</p>
          <Button variant="outline" onClick={() => favourites.refresh()}>
            Try again
          </Button>
        </div>
      )}
      {!favourites.ready && !favourites.error && (
        <p role="status" className="text-muted-foreground">
          Loading favourites…
        </p>
      )}
      {favourites.ready && visible.length === 0 && <NoFavourites filter={filter} />}
      {visible.length > 0 && (
        <section aria-label="Your saved favourites">
          <ul className="favourites">
            {visible.map((favourite) => (
              <FavouriteCard
                key={favourite.id}
                favourite={favourite}
                isBusy={favourites.pendingKey !== null}
                onRemove={() => favourites.toggle(favourite)}
              />
            ))}
          </ul>
          <p className="helper-line">
            Affiliate links may earn Tovera a commission at no extra cost to you. Check current prices and
            terms with the retailer.
          </p>
        </section>
      )}
    </div>
  )
}

/**
 * The wording follows the filter, since an empty Vouchers view does not mean that there are no
 * favourite gifts.
 */
const titles = {
  all: 'No favourites yet',
  gift: 'No favourite gifts yet',
  voucher: 'No favourite vouchers yet',
}

/**
 * Shown only once the list has been read, so that a slow or failed first load is not mistaken for
 * an empty list.
 */
const NoFavourites = ({ filter }: { filter: Filter }) => (
  <EmptyState missing="gifts" title={titles[filter]}>
    <p>Tap the heart on a gift or voucher to save it here.</p>
    <Button asChild size="lg">
      <Link to="/offers">Browse gifts & vouchers</Link>
    </Button>
  </EmptyState>
)
