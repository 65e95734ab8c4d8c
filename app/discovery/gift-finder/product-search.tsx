/*
 * Draws the search form, the notes under it and the products, all from the recommendations object
 * that the parent passes in. Typing goes out through type and a search through searchFor; the
 * results come back in the same object as products, a mode and a loading state. ProductSearch
 * passes most of its props on to Found, which decides between placeholders, an empty notice and
 * cards. Saved confirms the latest gift from found and links to the list it went to.
 */
import { Link } from '@tanstack/react-router'
import { Check } from 'lucide-react'
import type { Ref } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { publicConfig } from '~/app/core/configuration/public-config'
import { savePersonBirthdayView, savePersonChristmasTab } from '~/app/core/remembered/person-planner-ui'
import { trackHouseholdEvent } from '~/app/core/telemetry/analytics/track-event'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { SearchInput } from '~/app/ui/fields/search-input'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Section } from '~/app/ui/page/section'
import { Skeleton } from '~/app/ui/skeleton'
import type { RecommendationProduct } from '../products/recommendation-product'
import { isValidAffiliateLink } from '../shops/affiliate-link'
import { MAX_QUERY_LENGTH } from './choices'
import { RecommendedProductCard } from './recommended-product-card'
import type { SearchContext } from './search-context'
import { type SavedGift, savedWords, type useFoundGifts } from './use-found-gifts'
import type { useRecommendations } from './use-recommendations'
import { productWhyText } from './why'

interface ProductSearchProps {
  ref: Ref<HTMLElement>
  householdId: string | undefined
  person: Room | null
  occasion: PlanningMode
  context: SearchContext
  recommendations: ReturnType<typeof useRecommendations>
  found: ReturnType<typeof useFoundGifts>
  /**
   * Shows a note about the Quick Note, though only with a person chosen, since the note uses their
   * name.
   */
  isFromQuickNote: boolean
  /**
   * Reaches the cards only in "auto" mode; the results of a typed search can't be dismissed.
   */
  onNotApplicable: (product: RecommendationProduct) => void
  onAddManually: () => void
}

/** The products that were found for a person, and a search for anything else. */
export function ProductSearch({ ref, isFromQuickNote, ...props }: ProductSearchProps) {
  const { person, recommendations, found } = props
  const { typed, type, mode, search, message, products, loading } = recommendations
  const asked = person ? `Search gifts for ${person.name}` : 'Search real products'
  // True while the field still holds the words that were searched for, apart from spaces around
  // them. Any other text hides the interpretation and the button for more, as both belong to the
  // earlier search. Before the first search it is false, because a string never equals undefined.
  const isAsTyped = typed.trim() === search?.displayQuery
  // The confirmation needs a person too, as it links to that person's list.
  const { last } = found.saved
  return (
    <Section ref={ref} title="Search all verified products" className="product-search">
      <form
        className="product-search-line"
        onSubmit={(event) => {
          // Without this the browser would submit the form itself and reload the page.
          event.preventDefault()
          void recommendations.searchFor()
        }}
      >
        <SearchInput
          aria-label={asked}
          placeholder={person ? `${asked}…` : asked}
          maxLength={MAX_QUERY_LENGTH}
          value={typed}
          onChange={({ target }) => type(target.value)}
          onKeyDown={(event) => {
            // Also while other gifts load, when the button waits.
            if (event.key !== 'Enter') return
            // A disabled submit button keeps Enter from submitting the form, so the key starts the
            // search directly. Preventing the default stops the form from submitting as well,
            // which would search twice when the button is enabled.
            event.preventDefault()
            void recommendations.searchFor()
          }}
          onClear={() => type('')}
          clearLabel="Clear product search"
        />
        <Button
          type="submit"
          variant="secondary"
          disabled={!typed.trim() || loading === 'first'}
          busy={mode === 'search' && loading === 'first' && 'Searching…'}
        >
          Search
        </Button>
      </form>
      {isFromQuickNote && person && (
        <p role="status" className="product-search-note">
          Using your Quick Note for this search. Edit the search above any time. {person.name}'s saved profile
          stays unchanged.
        </p>
      )}
      <p role="status" className="product-search-note">
        {isAsTyped && search.interpretation.length > 0 && `Understood: ${search.interpretation.join(' · ')}`}
      </p>
      {message && products.length > 0 && <p className="banner">{message}</p>}
      {last && person && <Saved person={person} {...last} />}
      <Found {...props} isAsTyped={isAsTyped} />
    </Section>
  )
}

function Saved({ person: { id, name }, ...gift }: SavedGift & { person: Room }) {
  const { title, status, occasion } = gift
  // The view to open is remembered per user and person, so both ids are needed when the link is
  // pressed.
  const userId = useSignedInUser().id
  // Decides both which view is remembered and which page the link leads to, and the two must agree
  // for the gift to be in sight. Any occasion other than a birthday takes the Christmas way.
  const isBirthday = occasion === 'birthday'
  // The list opens where the gift is.
  const showThere = () =>
    isBirthday
      ? savePersonBirthdayView(userId, id, { view: 'gifts', tab: status })
      : savePersonChristmasTab(userId, id, status)
  return (
    <div className="banner product-search-saved">
      <Check />
      <div>
        <p className="banner-title">{savedWords(gift)}</p>
        <p className="banner-detail truncate">{title}</p>
      </div>
      <Button asChild variant="outline" size="sm" wraps>
        <Link
          to={isBirthday ? '/birthdays/person/$roomId' : '/person/$roomId'}
          params={{ roomId: id }}
          onClick={showThere}
        >
          View {name}'s list
        </Link>
      </Button>
    </div>
  )
}

function Found({
  householdId,
  person,
  occasion,
  context,
  recommendations,
  found,
  isAsTyped,
  onNotApplicable,
  onAddManually,
}: Omit<ProductSearchProps, 'ref' | 'isFromQuickNote'> & { isAsTyped: boolean }) {
  const { mode, search, message, isUnavailable, loading, hasMore } = recommendations
  // Only a first load replaces the results with placeholders. While more are loading, the cards
  // stay and the button below them shows that it is busy.
  if (loading === 'first') {
    return (
      <div aria-hidden="true" className="products">
        <Skeleton className="aspect-square rounded-2xl" />
        <Skeleton className="aspect-square rounded-2xl" />
      </div>
    )
  }
  // Null without a person, as there is nobody to add a gift for. The same button is used in the
  // empty notice and under the cards.
  const addManually = person && (
    <Button variant="outline" size="lg" onClick={onAddManually}>
      Add a gift manually
    </Button>
  )
  const { affiliatePublisherId } = publicConfig()
  // A product is drawn only if it is marked as affiliate and its link passes the check for the
  // configured publisher id. This can leave nothing although the search found products, so the
  // test for an empty list below must use this filtered one.
  const products = recommendations.products.filter(
    ({ isAffiliate, url }) => isAffiliate && isValidAffiliateLink(url, affiliatePublisherId),
  )
  if (products.length === 0) {
    // Without a mode there is no search to report on, so nothing is drawn instead of a notice
    // about missing matches.
    if (!mode) return null
    return (
      <EmptyState
        missing="gifts"
        title={isUnavailable ? "Gift Finder couldn't load products right now" : 'No verified matches yet'}
      >
        <p role="status">
          {message ||
            "Try fewer temporary refinements, a wider budget, or a manual search. We won't invent a product just to fill the results."}
        </p>
        {mode === 'auto' && (
          <Button variant="secondary" onClick={() => void recommendations.recommend({ broadOnly: true })}>
            Show broad gift ideas
          </Button>
        )}
        {addManually}
      </EmptyState>
    )
  }

  function trackClick({ isAffiliate }: RecommendationProduct) {
    // Both events belong to a household, so without one the link still opens but nothing is
    // recorded.
    if (!householdId) return
    const about = { householdId, occasion, affiliate: isAffiliate }
    void trackHouseholdEvent({ ...about, eventName: 'recommendation_clicked' })
    // An affiliate product records two events for one press. Neither is awaited, so tracking
    // doesn't hold up the link.
    if (isAffiliate) void trackHouseholdEvent({ ...about, eventName: 'affiliate_link_opened' })
  }
  // The reasons on the cards use the budget of the search where it has one, and that of the
  // context otherwise. More can be loaded only while isAsTyped holds, so that the button doesn't
  // extend a search whose words have been edited since.
  return (
    <>
      <ul className="products">
        {products.map((product) => (
          <RecommendedProductCard
            key={`${product.destinationUrl} ${product.title}`}
            product={product}
            personName={person?.name}
            why={productWhyText(product, {
              searchedFor: search?.displayQuery ?? null,
              evidence: context.evidence,
              ageLabel: context.ageLabel,
              budget: search?.budget ?? context.budget,
            })}
            found={found}
            onNotApplicable={mode === 'auto' ? onNotApplicable : undefined}
            onOpen={trackClick}
          />
        ))}
      </ul>
      {hasMore && isAsTyped && (
        <Button
          variant="outline"
          size="lg"
          busy={loading === 'more' && 'Finding more…'}
          onClick={() => void recommendations.showMore()}
        >
          Show 20 more
        </Button>
      )}
      {addManually}
      <p className="product-search-note">
        Some shop links on this product feed are affiliate links. Tovera may earn a commission if you buy
        through them, at no extra cost to you.
      </p>
    </>
  )
}
