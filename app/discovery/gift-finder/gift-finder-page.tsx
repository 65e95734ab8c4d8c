/*
 * Lets somebody choose a person and an occasion, and brings ideas, a browsable feed and product
 * search together for them. The person's saved details, the refinements and a quick note are
 * merged into one search context, which the hooks and sections below share. Choosing an idea
 * starts a search in the shared recommendations and scrolls to the results. Gifts are saved
 * through useFoundGifts, whether they come from the feed or from the manual form.
 */
import { Gift } from 'lucide-react'
import { useEffect, useMemo, useRef, useState } from 'react'
import { trackHouseholdEvent } from '~/app/core/telemetry/analytics/track-event'
import { ItemFormSheet } from '~/app/planning/gift-form/item-form-sheet'
import { PersonSelect } from '~/app/planning/people/person-select'
import { getPlanningYearFor } from '~/app/planning/plans/occasion-fields'
import { OCCASION_BIRTHDAY, type PlanningMode } from '~/app/planning/plans/planning-mode'
import { type PlanningView, usePlanning } from '~/app/planning/use-planning'
import { FormField } from '~/app/ui/fields/form-field'
import { Select } from '~/app/ui/fields/select'
import { BackLink, PageBar } from '~/app/ui/page/page-bar'
import { PageTitle } from '~/app/ui/page/page-title'
import { Skeleton } from '~/app/ui/skeleton'
import { GiftFeed } from '../browsing/gift-feed'
import { useDismissals } from '../dismissals/use-dismissals'
import { dislikeFinder, namesAllergy } from '../people/dislikes'
import { readNote } from '../people/typed-dislikes'
import { GiftIdeas } from './gift-ideas'
import { KnownAboutPerson } from './known-about-person'
import { ProductSearch } from './product-search'
import { readQuickNoteDiscovery } from './quick-note-discovery'
import { noRefinements, searchContext, searchSignature } from './search-context'
import { SearchRefinements } from './search-refinements'
import { useFoundGifts } from './use-found-gifts'
import { useGiftIdeas } from './use-gift-ideas'
import { useRecommendations } from './use-recommendations'
import { useStateFor } from './use-state-for'
import './gift-finder.css'

interface GiftFinderPageProps {
  /**
   * Read only when the finder first mounts; a later change does not move the choice to another
   * person. The quick note's dislikes also belong to this person.
   */
  initialRoomId?: string
  initialOccasion?: PlanningMode
}

/** Real gifts for one person at a time, by what is known about them and what somebody adds or types. */
export function GiftFinderPage(start: GiftFinderPageProps) {
  // GiftFinder is mounted only after planning has loaded, so its state and its hooks start with
  // real people and a real year. The early return also needs the split into two components,
  // because hooks may not follow a conditional return.
  const planning = usePlanning()
  if (planning.isLoading) return <Skeleton className="h-96" />
  return <GiftFinder planning={planning} {...start} />
}

function GiftFinder({
  planning,
  initialRoomId = '',
  initialOccasion = 'christmas',
}: GiftFinderPageProps & { planning: PlanningView }) {
  const { householdId, activeRooms, allItems, activeYear } = planning
  const [personId, choosePerson] = useState(initialRoomId)
  const [occasion, chooseOccasion] = useState(initialOccasion)
  // Refinements are held against the chosen person's id, since they describe a search for that
  // person and not a saved preference.
  const [refinements, refine] = useStateFor(personId, noRefinements)
  const [isAdding, setAdding] = useState(false)
  // The function form reads the note once, on the first render. There is no setter, so the wish
  // and the dislikes from it stay the same for as long as the page is open.
  const [note] = useState(() => readNote(readQuickNoteDiscovery()?.noteText ?? ''))
  const results = useRef<HTMLElement>(null)
  useOpenedEvent(householdId, occasion)

  // The id may be empty or belong to nobody among the active people. Person is then null, and the
  // parts that need one are left out while ideas, feed and search remain.
  const person = activeRooms.find(({ id }) => id === personId) ?? null
  // What the note says to avoid applies only to the person the page was opened for and is dropped
  // when another is chosen. Empty parts are filtered out first, so 'wool' and 'nuts' give 'wool,
  // nuts' and a single one has no stray comma.
  const dislikes = [person?.dislikes, personId === initialRoomId && note.avoids].filter(Boolean).join(', ')
  // A copy that carries the merged dislikes, for searching and filtering. The untouched person is
  // what the saved details, the dismissals and the saving work with, so words from the note do not
  // pass there as saved preferences.
  const receiver = person && { ...person, dislikes }
  const context = searchContext(receiver, refinements, allItems)
  // Rebuilt only when the avoided words change, which gives the feed the same function from one
  // render to the next.
  const isAvoided = useMemo(() => dislikeFinder(context.avoids), [context.avoids])
  // Covers the receiver, the occasion and the refinements, and goes to both the ideas and the
  // recommendations, so the two can tell in the same way whether their inputs have changed.
  const signature = searchSignature(receiver, occasion, refinements)
  // Marking a gift as not applicable is an action for the result list, while the rest describes
  // what was dismissed and feeds the recommendations.
  const { markNotApplicable, ...dismissed } = useDismissals(householdId, person)
  const ideas = useGiftIdeas({ person, occasion, refinements, context, signature })
  const found = useFoundGifts(planning, person, occasion)
  // Gets the receiver with the merged dislikes, and the wish from the quick note as a first
  // search. An empty wish becomes null, meaning there is nothing to start with.
  const recommendations = useRecommendations({
    person: receiver,
    occasion,
    context,
    signature,
    dismissed,
    startWith: note.wish || null,
  })
  // Both the link back and the ideas section use this path, so it follows the occasion chosen on
  // the page and not the one it was opened with.
  const home = occasion === OCCASION_BIRTHDAY ? '/birthdays' : '/christmas'

  return (
    <>
      <PageBar
        back={
          <BackLink to={home}>Back to {occasion === OCCASION_BIRTHDAY ? 'Birthdays' : 'Christmas'}</BackLink>
        }
      />
      <PageTitle
        eyebrow="Gift finder"
        title={
          <>
            <Gift aria-hidden className="gift-finder-mark" />{' '}
            {person ? `Gift ideas for ${person.name}` : 'Find gift ideas'}
          </>
        }
      >
        {introduction(person?.name, activeRooms.length > 0)}
      </PageTitle>
      <div className="gift-finder-choices">
        <FormField label="Shopping for">
          <PersonSelect
            people={activeRooms}
            value={person?.id}
            disabled={activeRooms.length === 0}
            onChoose={choosePerson}
            placeholder={activeRooms.length > 0 ? undefined : 'Add a person first'}
          />
        </FormField>
        <FormField label="Occasion">
          <Select
            value={occasion}
            onChange={({ target }) => chooseOccasion(target.value === 'birthday' ? 'birthday' : 'christmas')}
          >
            <option value="christmas">Christmas</option>
            <option value="birthday">Birthday</option>
          </Select>
        </FormField>
      </div>
      {person && (
        <>
          <KnownAboutPerson person={person} savedTerms={context.savedTerms} />
          {namesAllergy(context.avoids) && (
            <p className="banner">
              Tovera can't check ingredients. Always read the label for what {person.name} can't have.
            </p>
          )}
          <SearchRefinements
            person={person}
            context={context}
            refinements={refinements}
            onChange={refine}
            isSearching={recommendations.mode === 'auto' && recommendations.loading === 'first'}
          />
        </>
      )}
      <GiftIdeas
        person={person}
        hasPeople={activeRooms.length > 0}
        home={home}
        context={context}
        ideas={ideas}
        onChoose={(query) => {
          // A null query stands for no particular idea and asks for broad recommendations only;
          // any text is searched for as it is. Neither promise is awaited, so the page can scroll
          // at once while the results are still loading.
          void (query === null
            ? recommendations.recommend({ broadOnly: true })
            : recommendations.searchFor(query))
          // The ref is empty until the results section is mounted, and then nothing scrolls.
          results.current?.scrollIntoView()
        }}
      />
      <GiftFeed
        occasion={occasion}
        receiver={{ childAge: context.childAge, mayBeChild: context.mayBeChild, animal: context.animal }}
        isAvoided={isAvoided}
        showSaveActions
        onSaveGift={person ? found.saveCatalogueGift : undefined}
        savedGiftUrls={found.saved.links}
        savingKey={found.savingKey}
      />
      <ProductSearch
        ref={results}
        householdId={householdId}
        person={person}
        occasion={occasion}
        context={context}
        recommendations={recommendations}
        found={found}
        isFromQuickNote={!!note.wish && recommendations.search?.displayQuery === note.wish}
        onNotApplicable={markNotApplicable}
        onAddManually={() => setAdding(true)}
      />
      {person && (
        <ItemFormSheet
          open={isAdding}
          onOpenChange={setAdding}
          mode="gift"
          rooms={activeRooms}
          activeYear={getPlanningYearFor({ occasion, room: person, activeChristmasYear: activeYear })}
          householdId={householdId}
          defaultRoomId={person.id}
          defaultStatus="inspiration"
          defaultOccasion={occasion}
          onSubmit={found.saveManualGift}
        />
      )}
    </>
  )
}

/**
 * Without a name the text depends on whether there is anybody to choose, because asking for a
 * choice makes no sense when the list is empty.
 */
function introduction(name: string | undefined, hasPeople: boolean) {
  if (name) {
    return `We'll start with what you already know about ${name}, then you can add a few things just for this search.`
  }
  return hasPeople
    ? 'Choose a person to find gift ideas based on their saved preferences.'
    : 'Add a person to get personalised gift ideas, or browse gifts below.'
}

/**
 * Reports the opening once per mount, as soon as the household is known.
 */
function useOpenedEvent(householdId: string | undefined, occasion: PlanningMode) {
  // A ref remembers this without causing another render.
  const isTold = useRef(false)
  useEffect(() => {
    // The effect runs again when the occasion changes, and without this check every switch between
    // Christmas and birthday would count as another opening. While the household id is missing it
    // leaves the flag unset, so a later run can still send the event.
    if (!householdId || isTold.current) return
    isTold.current = true
    void trackHouseholdEvent({ householdId, eventName: 'gift_finder_opened', occasion })
  }, [householdId, occasion])
}
