/*
 * Draws the filter controls of the search page from one table that gives each filter its label and
 * choices. The component keeps no state: the chosen values, the view and whether the further
 * filters are open come in as props, and changes go out through the callbacks, so a select shows a
 * new choice only once the parent passes new params. The helpers that tell whether a filter is set
 * read the same table, so the controls and the checks agree on what counts as unset.
 */
import { ChevronDown } from 'lucide-react'
import { Select } from '~/app/ui/fields/select'
import { Section } from '~/app/ui/page/section'
import type { SearchPageParams } from '../search-params'
import { SEARCH_QUICK_VIEWS } from './quick-views'
import './search-filters.css'

/** Each filter with its choices; the first one lets everything through. */
const filters = {
  status: {
    label: 'Status filter',
    choices: {
      all: 'Any status',
      inspiration: 'Ideas',
      need_to_get: 'To buy',
      not_bought: 'Not bought',
      bought: 'Bought',
      not_wrapped: 'Not wrapped',
    },
  },
  recipient: { label: 'Person filter', choices: { all: 'Anyone' } },
  scope: {
    label: 'Occasion filter',
    choices: {
      all: 'All occasions',
      current: 'Current plans',
      christmas: 'Christmas',
      birthday: 'Birthdays',
      history: 'History',
    },
  },
  sort: {
    label: 'Sort order',
    choices: {
      newest: 'Newest',
      person: 'Person',
      name: 'Gift name',
      price_high: 'Price high to low',
      price_low: 'Price low to high',
    },
  },
  fulfilment: {
    label: 'Delivery and wrapping filter',
    choices: {
      all: 'Any progress',
      ordered: 'Ordered',
      on_the_way: 'On the way',
      arrived: 'Arrived',
      wrapped: 'Wrapped',
      given: 'Given',
    },
  },
  retailer: { label: 'Shop filter', choices: { all: 'Any shop' } },
  returns: {
    label: 'Return deadline filter',
    choices: {
      all: 'Any return',
      open: 'Open returns',
      due_soon: 'Due in 7 days',
      overdue: 'Overdue',
      resolved: 'Resolved',
    },
  },
  stash: {
    label: 'Gift stash filter',
    choices: { all: 'Stash + assigned', only: 'Gift stash only', exclude: 'Assigned gifts only' },
  },
  price: {
    label: 'Price filter',
    choices: {
      all: 'Any price',
      under_25: 'Under £25',
      '25_50': '£25–£50',
      '50_100': '£50–£100',
      over_100: 'Over £100',
    },
  },
} as const

type FilterName = keyof typeof filters

/**
 * Together the two lists must name every key of filters. A filter left out still compiles, but is
 * neither drawn nor counted by isAnyFilterSet.
 */
const mainFilters = ['status', 'recipient', 'scope', 'sort'] as const
const moreFilters = ['fulfilment', 'retailer', 'returns', 'stash', 'price'] as const

/**
 * A missing param and the first choice written out both count as unset. This rests on the order of
 * keys: 25_50 keeps its place, but a key that is a whole number, such as 25, would move to the
 * front of Object.keys and become the neutral choice.
 */
const isSet = (params: SearchPageParams, name: FilterName) =>
  params[name] !== undefined && params[name] !== Object.keys(filters[name].choices)[0]

/**
 * A sort order other than newest counts as well; the view doesn't.
 */
export const isAnyFilterSet = (params: SearchPageParams) =>
  [...mainFilters, ...moreFilters].some((name) => isSet(params, name))

export const isMoreSet = (params: SearchPageParams) => moreFilters.some((name) => isSet(params, name))

interface SearchFiltersProps {
  params: SearchPageParams
  people: readonly { id: string; name: string }[]
  shops: readonly string[]
  hasQuickSearches: boolean
  isMoreOpen: boolean
  onMoreOpen: (open: boolean) => void
  onView: (view: SearchPageParams['view']) => void
  onFilter: (name: FilterName, value: string) => void
}

export function SearchFilters(props: SearchFiltersProps) {
  const { params, people, shops, isMoreOpen, onMoreOpen } = props
  // Choices known only at run time, as pairs of value and words like those of Object.entries.
  // People are told apart by id, so two may share a name; a shop's name is also its React key, so
  // shops must hold no duplicates.
  const found = {
    recipient: people.map(({ id, name }) => [id, name] as const),
    retailer: shops.map((shop) => [shop, shop] as const),
  }
  const filter = (name: FilterName) => {
    const { label } = filters[name]
    const isByDay = name === 'sort' && params.view === 'reminders'
    // For sort in the reminders view, "Due first" is spread in front and becomes the first key,
    // which is the value when no sort is given. Elsewhere false is spread, which adds nothing.
    const choices = { ...(isByDay && { all: 'Due first' }), ...filters[name].choices }
    const value = params[name] ?? Object.keys(choices)[0]
    const more = name === 'recipient' || name === 'retailer' ? found[name] : []
    // An unset filter passes undefined, which leaves data-chosen off; React would write false out
    // as text, and a selector for the bare attribute would still match.
    return (
      <Select
        key={name}
        plain
        className="filter-chip"
        aria-label={label}
        data-chosen={isSet(params, name) || undefined}
        value={value}
        onChange={({ target }) => props.onFilter(name, target.value)}
      >
        {[...Object.entries(choices), ...more].map(([choice, words]) => (
          <option key={choice} value={choice}>
            {words}
          </option>
        ))}
      </Select>
    )
  }
  // A quick view whose label is null gets no button. While the further filters are folded they
  // aren't rendered at all, so "active" on the button is the sign that one of them is set.
  return (
    <search aria-label="Search filters and shortcuts">
      <Section title="Refine your search">
        {props.hasQuickSearches && (
          <fieldset aria-label="Quick searches" className="filter-line">
            {Object.entries(SEARCH_QUICK_VIEWS).map(
              ([view, { label }]) =>
                label && (
                  <button
                    type="button"
                    className="chip"
                    key={view}
                    onClick={() => props.onView(view as SearchPageParams['view'])}
                  >
                    {label}
                  </button>
                ),
            )}
          </fieldset>
        )}
        <div className="filter-line">{mainFilters.map(filter)}</div>
        <button
          type="button"
          className="more-filters"
          aria-expanded={isMoreOpen}
          onClick={() => onMoreOpen(!isMoreOpen)}
        >
          <span>More filters{isMoreSet(params) && ' · active'}</span>
          <ChevronDown />
        </button>
        {isMoreOpen && <div className="filter-lines">{moreFilters.map(filter)}</div>}
      </Section>
    </search>
  )
}
