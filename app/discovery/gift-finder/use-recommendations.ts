/*
 * Finds products for a person, either unasked from what is known and chosen, or for typed text. A
 * change of signature starts `recommend` after a short pause, and `searchFor` takes its place when
 * somebody types. Both write to one state kept per person and occasion, and both draw their
 * requests from one counter, so that only the newest may write its answer. `showMore` continues a
 * typed search only. Dismissed products are filtered out of recommendations, not out of typed
 * searches.
 */
import { onlineManager } from '@tanstack/react-query'
import { useEffect, useEffectEvent, useRef, useState } from 'react'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { toast } from '~/app/ui/notices/toast'
import { filterRecommendations, type RecommendationDismissal } from '../dismissals/recommendation-dismissals'
import { mergeRoundRobin } from '../products/merge-round-robin'
import type { RecommendationProduct } from '../products/recommendation-product'
import type { Budget } from './budget'
import type { SearchContext } from './search-context'
import { buildProductSearchRequest, recommendationQueries } from './search-request'
import { useLatestRequest } from './use-latest-request'
import { useStateFor } from './use-state-for'

/**
 * Kept with the results, so that `showMore` asks the same thing again even if the text in the box
 * has changed since.
 */
interface ManualSearch {
  /** As somebody typed it. */
  displayQuery: string
  requestQuery: string
  age: number | null
  budget: Budget
  interpretation: string[]
}

interface Results {
  /** What stands in the search box. */
  typed: string
  /** Found unasked, or for what was typed; null before there was anything to look for. */
  mode: 'auto' | 'search' | null
  products: RecommendationProduct[]
  search: ManualSearch | null
  hasMore: boolean
  message: string
  /** Nothing could be asked. */
  isUnavailable: boolean
  loading: 'first' | 'more' | null
}

const nothingYet: Results = {
  typed: '',
  mode: null,
  products: [],
  search: null,
  hasMore: false,
  message: '',
  isUnavailable: false,
  loading: null,
}

interface RecommendationsFor {
  person: Room | null
  occasion: PlanningMode
  context: SearchContext
  /** See `searchSignature`. */
  signature: string
  /** What is not for this person, which may not be known yet. */
  dismissed: { dismissals: readonly RecommendationDismissal[]; areMissing: boolean }
  /** Something to look for at first, in place of recommendations. */
  startWith: string | null
}

const UNAVAILABLE = 'Gift ideas are unavailable right now. Please try again later.'
/**
 * In milliseconds. Several chips pressed in quick succession lead to one round of requests, not
 * one for each press.
 */
const PAUSE_BETWEEN_CHOICES = 250

/** Real products for a person: found by themselves whenever the choices change, or for what somebody types. */
export function useRecommendations(wish: RecommendationsFor) {
  const { person, occasion, context, signature, startWith } = wish
  const { dismissals, areMissing } = wish.dismissed
  const [results, change] = useStateFor(`${person?.id} ${occasion}`, nothingYet)
  // False only while a given first search is still to be run. `searchFor` sets it, and from then
  // on changed choices lead to recommendations.
  const [isStarted, setStarted] = useState(!startWith)
  const requests = useLatestRequest(signature)
  const show = (changes: Partial<Results>) => change((now) => ({ ...now, ...changes }))

  // An effect event sees the person and context of the latest render when the timer fires, though
  // the effect below doesn't depend on them.
  const begin = useEffectEvent(() => void (isStarted || !startWith ? recommend() : searchFor(startWith)))
  // Held in a ref because `searchFor` has to cancel the timer as well as the effect's cleanup.
  const waiting = useRef<ReturnType<typeof setTimeout>>(undefined)
  // Only whether there is somebody counts for the effect. A new object for the same person, with
  // the signature unchanged, doesn't ask again.
  const hasPerson = person !== null
  // biome-ignore lint/correctness/useExhaustiveDependencies: Other choices ask anew.
  useEffect(() => {
    if (!hasPerson) return
    waiting.current = setTimeout(begin, PAUSE_BETWEEN_CHOICES)
    return () => clearTimeout(waiting.current)
  }, [signature, hasPerson])

  const tryAgain = useEffectEvent(() => {
    const { mode, loading, products } = results
    // Only an unasked search that ended empty is repeated. Products on show, a typed search or a
    // running request are left alone.
    if (mode === 'auto' && !loading && products.length === 0) void recommend()
  })
  useEffect(() => onlineManager.subscribe((isOnline) => isOnline && tryAgain()), [])
  useEffect(() => {
    // Dismissals that arrive late give an empty result another chance. At the first render `mode`
    // is still null, so nothing is asked.
    if (!areMissing) tryAgain()
  }, [areMissing])

  /** Finds what suits the person, or with `broadOnly` what suits many of that age. */
  async function recommend({ broadOnly = false } = {}) {
    if (!person) return
    // Comes before the empty case below, so that an older answer can't fill the list after there
    // is nothing left to look for.
    const isCurrent = requests.start()
    const queries = recommendationQueries(person, context, broadOnly)
    if (queries.length === 0) return change(({ typed }) => ({ ...nothingYet, typed }))
    // The old products stay while new ones load. After a search for "lego" an unchanged box is
    // emptied, while "lego tr", still being typed, is kept.
    change(({ typed, search, products }) => ({
      ...nothingYet,
      // What is still being typed stays, what was looked for goes with its results.
      typed: typed.trim() === search?.displayQuery ? '' : typed,
      products,
      mode: 'auto',
      loading: 'first',
    }))
    try {
      const find = await productFinder(context, occasion)
      // Each query catches its own failure and becomes null. Without that, one failure would
      // reject the whole `Promise.all` and lose the other answers.
      const answers = await Promise.all(
        queries.map((query) =>
          find({ query, age: null, budget: context.budget, isUnasked: true }, 0).catch((error) => {
            console.warn('A search for gifts failed:', error)
            return null
          }),
        ),
      )
      if (!isCurrent()) return
      const found = mergeRoundRobin(answers.map((answer) => (answer?.ok ? answer.products : [])))
      // Filtered before counting, because a list of nothing but dismissed products must count as
      // empty for the broader try.
      const products = filterRecommendations(found, dismissals, person.id, context.avoids)
      // Tells "nothing fits" from "nothing answered". With one empty answer and two failures the
      // broader search still runs; with three failures it doesn't.
      const wasAnswered = answers.some((answer) => answer?.ok)
      // Runs at most once, since the second round has `broadOnly` set. It starts a request of its
      // own, which outdates this one.
      if (products.length === 0 && wasAnswered && !broadOnly)
        return void (await recommend({ broadOnly: true }))
      const message =
        answers.find((answer) => answer?.error)?.error ??
        'No gift ideas matched your choices. Try fewer filters or a wider budget.'
      show({ products, message: products.length > 0 ? '' : message, loading: null })
    } catch (error) {
      console.warn('Gifts could not be recommended:', error)
      if (isCurrent()) show({ products: [], isUnavailable: true, loading: null })
    }
  }

  async function searchFor(text = results.typed) {
    // Set even if the text turns out to be blank, so that a blank first search isn't tried again
    // at each change of choices.
    setStarted(true)
    const displayQuery = text.trim()
    if (!displayQuery) return void toast.error('Enter what you want to look for')
    // Apart from the query and the error, `request` keeps age, budget and interpretation, just
    // what a `ManualSearch` still needs.
    const { query, error, ...request } = buildProductSearchRequest({
      query: displayQuery,
      age: context.age,
      savedAgeGroup: context.ageGroup,
      chosenBudget: context.chosenBudget,
      savedBudget: person?.budget,
      additionalTerms: [...context.temporaryTerms, ...context.ageWords],
    })
    if (error) {
      // The products on show stay, as no request is made for a budget that contradicts itself.
      show({ message: error })
      return void toast.error(error)
    }
    // What somebody asks for comes instead of what would have been found unasked.
    clearTimeout(waiting.current)
    const search = { displayQuery, requestQuery: query, ...request }
    change(({ products }) => ({
      ...nothingYet,
      typed: displayQuery,
      mode: 'search',
      products,
      search,
      loading: 'first',
    }))
    // Starting from an empty list makes the answer replace the products that stay visible while it
    // loads.
    await load(search, [])
  }

  async function showMore() {
    // Recommendations have no `search`, so they can't be continued. The check on `loading` keeps a
    // second press from fetching the same page twice.
    if (!results.search || results.loading) return
    show({ loading: 'more', message: '', isUnavailable: false })
    await load(results.search, results.products)
  }

  // Serves the first page and later ones alike: the number of products shown is the offset, so
  // none asks from 0 and 12 ask from 12.
  async function load({ requestQuery, age, budget }: ManualSearch, shown: RecommendationProduct[]) {
    const isCurrent = requests.start()
    try {
      const find = await productFinder(context, occasion)
      const { ok, products, hasMore, message, error } = await find(
        { query: requestQuery, age, budget },
        shown.length,
      )
      if (!isCurrent()) return
      // Pages may overlap when the results change between two requests. A page address that is
      // already shown isn't added again.
      const known = new Set(shown.map(({ destinationUrl }) => destinationUrl))
      show({
        products: [...shown, ...products.filter(({ destinationUrl }) => !known.has(destinationUrl))],
        hasMore,
        message: message || error || '',
        loading: null,
      })
      if (!ok && error) toast.error(error)
    } catch (error) {
      console.warn('A search for gifts failed:', error)
      // A failed first page leaves an empty list and a failed later one leaves what was there. In
      // both cases `hasMore` ends the paging.
      if (isCurrent()) show({ products: shown, hasMore: false, isUnavailable: true, loading: null })
    }
  }

  const { mode, products } = results
  // Recommendations count as unavailable while the dismissals are missing, because nobody can tell
  // then what was turned down. Typed searches aren't filtered and don't wait for them.
  const isUnavailable = results.isUnavailable || (mode === 'auto' && areMissing)
  return {
    ...results,
    message: isUnavailable ? UNAVAILABLE : results.message,
    isUnavailable,
    products:
      mode === 'auto' && person
        ? filterRecommendations(products, dismissals, person.id, context.avoids)
        : products,
    // Changes the text in the box and nothing else; the search begins with `searchFor`.
    type: (typed: string) => show({ typed }),
    recommend,
    searchFor,
    showMore,
  }
}

interface Wanted {
  query: string
  age: number | null
  budget: Budget
  isUnasked?: boolean
}

/** The server's part is fetched when it is first asked. */
async function productFinder(
  { age: chosenAge, ages, childAge, mayBeChild, animal, allowExperiences, recipient, avoids }: SearchContext,
  occasion: PlanningMode,
) {
  const { recommendGiftProductPage } = await import('../products/recommendations.functions')
  // What is typed makes no adult of a child.
  const suited = (age: number) => (age >= 18 && childAge !== null ? childAge : age)
  // An age with the query goes out as the only one. For a child of 10, a typed 20 is sent as [10]
  // but a typed 12 as [12]. Without one, null is sent if the context has an age of its own,
  // otherwise the context's `ages`.
  return ({ query, age, budget: { min, max }, isUnasked }: Wanted, offset: number) =>
    recommendGiftProductPage({
      data: {
        query,
        isUnasked,
        ages: age !== null ? [suited(age)] : chosenAge ? null : ages,
        budgetMin: min,
        budgetMax: max,
        offset,
        allowExperiences,
        occasion,
        recipient,
        avoids,
        mayBeChild,
        animal,
      },
    })
}
