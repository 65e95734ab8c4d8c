/*
 * Lists the gifts of the open tab, with a search and a sort order over them. The search text lives
 * here, while tab and order come from the caller's view. An empty tab and a search without matches
 * are told apart: the first offers ways to find or add a gift, the second a button that clears the
 * search.
 */
import { useNavigate } from '@tanstack/react-router'
import { useState } from 'react'
import { GiftCard } from '~/app/planning/gift-card/gift-card'
import type { useGiftSheets } from '~/app/planning/gift-sheets/use-gift-sheets'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { SearchInput } from '~/app/ui/fields/search-input'
import { Select } from '~/app/ui/fields/select'
import { EmptyState } from '~/app/ui/notices/empty-state'
import { Section } from '~/app/ui/page/section'
import { GiftDisplaySetting } from '../gift-list/gift-display-setting'
import { filterAndSortGifts, GIFT_SORT_OPTIONS } from '../gift-list/gift-sort'
import type { usePersonView } from './use-person-view'
import './person-gifts.css'

/**
 * Keyed by the tab's status, so a new tab needs its title here as well.
 */
const titles = { inspiration: 'Ideas gifts', need_to_get: 'To Buy gifts', bought: 'Bought gifts' }

interface PersonGiftsProps {
  person: Room
  occasion: PlanningMode
  /** Those of the tab that is open. */
  gifts: Item[]
  people: Room[]
  /**
   * Only what is used of the view is asked for, which lets a caller pass the whole hook result or
   * something smaller.
   */
  view: Pick<ReturnType<typeof usePersonView>, 'tab' | 'sort' | 'sortBy'>
  /** Left out where nothing can be added. */
  onAdd: (() => void) | undefined
  cardActions: ReturnType<typeof useGiftSheets>['cardActions']
}

export function PersonGifts(props: PersonGiftsProps) {
  const { person, occasion, gifts, people, view, onAdd, cardActions } = props
  // Nothing here resets the text when the tab changes, so a search begun under Ideas still applies
  // under Bought.
  const [query, setQuery] = useState('')
  // The length of gifts tells whether the tab is empty, the length of shown whether the search
  // found anything. With 8 gifts and 2 matches the line above the grid reads "Showing 2 of 8". A
  // query of blanks alone leaves that line empty, and its style then hides it.
  const shown = filterAndSortGifts(gifts, query, view.sort)
  return (
    <Section
      title={titles[view.tab]}
      controls={<GiftDisplaySetting />}
      tools={
        gifts.length > 0 && <GiftTools occasion={occasion} query={query} onSearch={setQuery} view={view} />
      }
    >
      {gifts.length === 0 ? (
        <NoGifts person={person} occasion={occasion} isBoughtTab={view.tab === 'bought'} onAdd={onAdd} />
      ) : (
        <>
          <p role="status" className="text-small text-muted-foreground empty:hidden">
            {query.trim() && `Showing ${shown.length} of ${gifts.length}`}
          </p>
          {shown.length > 0 ? (
            <ul className="gift-grid">
              {shown.map((gift) => (
                <li key={gift.id}>
                  <GiftCard
                    variant="room"
                    item={gift}
                    rooms={people}
                    showRecipients={gift.room_ids.length > 1}
                    {...cardActions}
                  />
                </li>
              ))}
            </ul>
          ) : (
            <EmptyState missing="gifts" title="No matching gifts">
              <p>Try another name or shop.</p>
              <Button variant="outline" data-person-outline onClick={() => setQuery('')}>
                Clear search
              </Button>
            </EmptyState>
          )}
        </>
      )}
    </Section>
  )
}

interface GiftToolsProps {
  occasion: PlanningMode
  query: string
  onSearch: (query: string) => void
  view: PersonGiftsProps['view']
}

/**
 * Keeps no state of its own: typing goes up through onSearch, and a chosen order through
 * view.sortBy. It is left out while the tab has no gifts, as there is nothing to search or sort.
 */
function GiftTools({ occasion, query, onSearch, view }: GiftToolsProps) {
  // Only the names for screen readers follow the occasion. The visible labels are the same for
  // both.
  const gifts = occasion === 'birthday' ? 'birthday gifts' : 'gifts'
  return (
    <>
      <FormField label="Search gifts">
        <SearchInput
          aria-label={`Search this person's ${gifts}`}
          placeholder="Gift name or shop"
          value={query}
          onChange={(event) => onSearch(event.target.value)}
        />
      </FormField>
      <FormField label="Sort gifts">
        <Select
          data-person-gift-sort
          aria-label={`Sort this person's ${gifts}`}
          value={view.sort}
          onChange={(event) => view.sortBy(event.target.value)}
        >
          {GIFT_SORT_OPTIONS.map((option) => (
            <option key={option.value} value={option.value}>
              {option.label}
            </option>
          ))}
        </Select>
      </FormField>
    </>
  )
}

interface NoGiftsProps {
  person: Room
  occasion: PlanningMode
  isBoughtTab: boolean
  onAdd: (() => void) | undefined
}

/**
 * Stands in for the list when the tab holds no gifts at all. Without onAdd neither button appears,
 * only the title and, for a Christmas Bought tab, its note.
 */
function NoGifts({ person: { id, name }, occasion, isBoughtTab, onAdd }: NoGiftsProps) {
  const isBirthday = occasion === 'birthday'
  // Finding a gift leaves this page for the search, and takes the person's id and the occasion
  // along in the address.
  const navigate = useNavigate()
  // At Christmas the Bought tab offers no search for gifts, but for a birthday every tab does.
  // Requiring onAdd as well keeps the offer away where nothing can be added. The value serves only
  // as a condition and is never called.
  const canFind = (isBirthday || !isBoughtTab) && onAdd
  return (
    <EmptyState missing="gifts" title="Nothing here yet">
      {isBoughtTab && !isBirthday && <p>Bought gifts for this person will appear here.</p>}
      {canFind && (
        <>
          <p>
            {isBirthday
              ? 'Find a real birthday gift or add one manually.'
              : `Browse matching real products, or add a gift for ${name}.`}
          </p>
          <Button
            data-person-primary
            className="py-2 wrap-anywhere whitespace-normal"
            onClick={() =>
              navigate({ to: '/search', search: { discover: 'gifts', recipient: id, scope: occasion } })
            }
          >
            Find gifts for {name}
          </Button>
        </>
      )}
      {onAdd && (
        <Button variant="outline" data-person-outline onClick={onAdd}>
          {isBirthday ? 'Add gift' : 'Add a gift'}
        </Button>
      )}
    </EmptyState>
  )
}
