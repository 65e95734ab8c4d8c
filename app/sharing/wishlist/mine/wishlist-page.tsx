/*
 * Shows the account holder's own wishes by kind and opens sheets to view, add or edit one.
 * Visitors without a permanent account are asked to register instead, and the list query does not
 * start for them. The query's data is the one source for the wishes: the page's state holds the
 * chosen kind, the id of the opened wish and what the form is about. After a save the query is
 * read again before the form closes, so the list is up to date when it comes back into view.
 */
import { useQuery, useQueryClient } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { countOf } from '~/app/core/text/count-of'
import { SquareGiftCard } from '~/app/planning/gift-card/square-gift-card'
import { type PersonalWishlistItem, personalWishlistQuery } from '~/app/planning/wishlist/personal-wishlist'
import { type WishlistItemKind, wishlistItemKind } from '~/app/planning/wishlist/wishlist-kind'
import { Button } from '~/app/ui/button'
import { StatusSwitch } from '~/app/ui/choices/status-switch'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { openedLater } from '~/app/ui/overlays/opened-later'
import { Loading } from '~/app/ui/page/loading'
import { PageTitle } from '~/app/ui/page/page-title'
import { Skeleton } from '~/app/ui/skeleton'
import { ShareWishlist } from '../sharing/share-wishlist'
import { wishPrice } from '../wish-facts'
import { WishlistHeader } from './wishlist-header'
import './wishlist-page.css'

/**
 * The sheet's module is imported dynamically, apart from the page. The second function picks from
 * the props what counts as open: here a wish, with null for closed.
 */
const WishSheet = openedLater(
  async () => (await import('./wish-sheet')).WishSheet,
  ({ wish }) => wish,
)

/**
 * Compared with undefined rather than tested for truth, because null means a new wish and has to
 * open the form too.
 */
const WishlistItemFormSheet = openedLater(
  async () => (await import('./wishlist-item-form-sheet')).WishlistItemFormSheet,
  ({ item }) => item !== undefined,
)

/** What the account holder would like to be given. */
export function WishlistPage() {
  // `isPermanent` is not looked at until loading is over, so an account holder does not see the
  // invitation to register in the meantime.
  const { loading, isPermanent } = useAuth()
  if (loading) {
    return (
      <Loading label="Loading wishlist account">
        <Skeleton className="h-40" />
      </Loading>
    )
  }
  return isPermanent ? <Wishlist /> : <AccountNeeded />
}

/**
 * Passes '/wishlist' along to the registration as the place to go to afterwards.
 */
function AccountNeeded() {
  return (
    <>
      <PageTitle eyebrow="Just for you" title="My Wishlist" />
      <EmptyState missing="gifts" title="Create an account to keep a wishlist">
        <p>
          Your wishlist is tied to your account so it stays private to you and follows you across devices.
        </p>
        <Button asChild>
          <Link to="/register" search={{ redirect: '/wishlist' }}>
            Create a free account
          </Link>
        </Button>
      </EmptyState>
    </>
  )
}

function Wishlist() {
  const queryClient = useQueryClient()
  // The whole wishlist is fetched at once; kinds are told apart below, so switching between them
  // needs no request.
  const { data, isError, isPaused, isFetching, refetch } = useQuery(personalWishlistQuery())
  // The fallback merely lets the sums and filters run. The markup tests `data` itself, or a list
  // still loading would look like an empty one.
  const wishes = data ?? []
  // Serves as the filter and as the kind a new wish starts with, so adding while vouchers are
  // shown begins with a voucher.
  const [kind, setKind] = useState<WishlistItemKind>('gift')
  /** What the form is about: null for a new wish. */
  const [edited, setEdited] = useState<PersonalWishlistItem | null>()
  // Holds the id, not the wish, so the sheet shows the list's current version. Once the wish is
  // gone from the list, the lookup yields null and the sheet closes.
  const [openId, setOpenId] = useState<string | null>(null)
  const shown = wishes.filter((wish) => wishlistItemKind(wish) === kind)
  // Counts over all wishes, not over `shown`, so both labels stay right whichever kind is chosen.
  const countOfKind = (one: WishlistItemKind) =>
    wishes.filter((wish) => wishlistItemKind(wish) === one).length
  const add = () => setEdited(null)

  // The order matters: the list is refreshed, then the kind is switched, then the form is closed.
  async function showSaved(saved: WishlistItemKind) {
    // Awaiting this waits for the active query to be fetched again, so the form does not close
    // over a list that lacks the saved wish.
    await queryClient.invalidateQueries({ queryKey: personalWishlistQuery().queryKey })
    // A voucher saved while gifts are shown would otherwise land in the part that is filtered out.
    setKind(saved)
    setEdited(undefined)
  }

  // The failure notice needs missing data as well, so a failed refresh leaves an earlier list in
  // place. `isPaused` covers being offline, where the query waits without an error and the
  // skeletons would stay. With no wishes the header has no add button, as the empty state offers
  // its own.
  return (
    <>
      <WishlistHeader onAdd={wishes.length > 0 ? add : undefined} />
      {!data && (isError || isPaused) ? (
        <div role="alert" className="grid justify-items-start gap-2">
          <h2 className="font-display text-section">Your wishlist couldn't load</h2>
          <p>Check your connection and try again. Your saved wishlist items have not been removed.</p>
          <Button variant="outline" busy={isFetching && 'Trying again…'} onClick={() => refetch()}>
            Try again
          </Button>
        </div>
      ) : !data ? (
        <Loading label="Loading wishlist">
          <Skeleton className="h-12" />
          <Skeleton className="h-40" />
        </Loading>
      ) : (
        <>
          <div className="wishlist-tools">
            <p>{countOf(wishes.length, 'wish', 'wishes')} saved</p>
            <ShareWishlist />
          </div>
          {wishes.length === 0 ? (
            <EmptyState missing="gifts" title="Your wishlist is ready">
              <p>Add something yourself or paste a product link to fill in the details.</p>
              <Button onClick={add}>Add your first item</Button>
            </EmptyState>
          ) : (
            <>
              <StatusSwitch
                aria-label="Wishlist gift type"
                className="wishlist-kinds"
                statuses={[
                  { value: 'gift', label: `Gifts (${countOfKind('gift')})` },
                  { value: 'voucher', label: `Vouchers (${countOfKind('voucher')})` },
                ]}
                current={kind}
                onChange={setKind}
              />
              {shown.length === 0 ? (
                <EmptyKind kind={kind} onAdd={add} />
              ) : (
                <ul className="square-gifts">
                  {shown.map(({ id, name, image, price }) => (
                    <li key={id}>
                      <SquareGiftCard
                        name={name}
                        image={image}
                        price={wishPrice(price)}
                        onOpen={() => setOpenId(id)}
                      />
                    </li>
                  ))}
                </ul>
              )}
            </>
          )}
        </>
      )}
      <WishSheet
        wish={wishes.find(({ id }) => id === openId) ?? null}
        onOpenChange={() => setOpenId(null)}
        // Another one may be open by then, which stays.
        onRemoved={(id) => setOpenId((now) => (now === id ? null : now))}
        onEdit={(wish) => {
          // One sheet makes way for the other: both states are set in the same event, so React
          // renders the change once.
          setOpenId(null)
          setEdited(wish)
        }}
      />
      <WishlistItemFormSheet
        // As it is now: another device may have changed it since.
        item={edited && (wishes.find(({ id }) => id === edited.id) ?? edited)}
        defaultKind={kind}
        onOpenChange={() => setEdited(undefined)}
        onSaved={showSaved}
      />
    </>
  )
}

/**
 * Appears when there are wishes, but none of the chosen kind, for example three gifts and no
 * voucher. A wholly empty wishlist has its own message.
 */
function EmptyKind({ kind, onAdd }: { kind: WishlistItemKind; onAdd: () => void }) {
  if (kind === 'gift') {
    return (
      <EmptyState missing="gifts" title="No gifts in this section yet ♡">
        <p>Your saved gifts will appear here.</p>
        <Button onClick={onAdd}>Add gift</Button>
      </EmptyState>
    )
  }
  return (
    <EmptyState missing="gifts" title="No vouchers saved yet ♡">
      <p>Save a voucher you would love to receive, or mark an existing wish as a voucher.</p>
      <Button onClick={onAdd}>Add voucher</Button>
    </EmptyState>
  )
}
