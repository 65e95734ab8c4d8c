/*
 * Draws the choices that narrow one search by interest, age, kind of gift and budget, without
 * holding them itself. The parent passes the current refinements in, and a press sends back a
 * function that turns the newest ones into the next. Only the folding of the gift kinds is state
 * of its own. What is saved of the person shows up as a note beside the age and budget chips and
 * thins out the interests on offer, but nothing here writes to it.
 */
import { Check, LoaderCircle } from 'lucide-react'
import { type ReactNode, useId, useState } from 'react'
import { formatMoney } from '~/app/core/money/format-currency'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { Section } from '~/app/ui/page/section'
import { uniqueIgnoringCase } from '../words/preference-list'
import { ageGroupLabel } from './audience'
import { positiveAmount } from './budget'
import { AGE_BANDS, BUDGET_BANDS, GIFT_KINDS, MAX_TEMPORARY_INTERESTS } from './choices'
import { InterestPicker } from './interest-picker'
import { ADULT_INTERESTS, KIDS_INTERESTS } from './interests'
import { noRefinements, type Refinements, type SearchContext } from './search-context'
import { ToggleChip } from './toggle-chip'

interface SearchRefinementsProps {
  person: Room
  context: SearchContext
  refinements: Refinements
  /**
   * Takes a function instead of a finished value, so that a change is laid over the newest
   * refinements and not over those of an older render.
   */
  onChange: (change: (now: Refinements) => Refinements) => void
  isSearching: boolean
}

/**
 * How many gift kinds show while the list is folded. The cut is by position, so the order of
 * GIFT_KINDS decides which ones these are, and a chosen kind further down is hidden on folding but
 * stays chosen.
 */
const FEW_KINDS = 5

/** What somebody adds for this search only. */
export function SearchRefinements({
  person,
  context,
  refinements,
  onChange,
  isSearching,
}: SearchRefinementsProps) {
  const [showsAllKinds, showAllKinds] = useState(false)
  const { ageBand, budgetBand, interests, giftKinds } = refinements
  // The single choices are empty as null and the lists as an empty array, hence the two sorts of
  // test. An empty array is truthy and would keep Clear visible for good.
  const isRefined = ageBand || budgetBand || interests.length > 0 || giftKinds.length > 0
  const savedAge = ageGroupLabel(person.age_group)
  const savedBudget = positiveAmount(person.budget)
  // Replaces only the fields that are named: a new age band leaves interests, kinds and budget as
  // they were.
  const set = (changes: Partial<Refinements>) => onChange((now) => ({ ...now, ...changes }))

  function toggleInterest(label: string) {
    // The limit holds back additions only. With the list full, a label already in it still gets
    // through to be taken out, while a new one brings just the toast.
    if (!interests.includes(label) && interests.length >= MAX_TEMPORARY_INTERESTS) {
      return void toast.message(`Choose up to ${MAX_TEMPORARY_INTERESTS} interests`)
    }
    set({ interests: toggled(interests, label) })
  }

  function clear() {
    // Folding the kinds is local state, which the parent's reset below wouldn't reach.
    showAllKinds(false)
    onChange(() => noRefinements)
  }

  return (
    <Section
      title="Add something for this search"
      className="refinements-section"
      controls={
        // Its room is kept, so that no chip moves away from the next press.
        <Button variant="link" className={isRefined ? undefined : 'invisible'} onClick={clear}>
          Clear
        </Button>
      }
    >
      <div className="search-refinements">
        <p className="helper-line">
          Optional. Choose up to 3. This only affects this search. {person.name}'s profile won't change.
        </p>
        <InterestPicker
          roomName={person.name}
          choices={interestChoices(context)}
          selected={interests}
          maxSelections={MAX_TEMPORARY_INTERESTS}
          onToggle={toggleInterest}
        />
        <Choices title="Age · optional" note={savedAge && !ageBand && `Using saved profile: ${savedAge}`}>
          {AGE_BANDS.map(({ label, value }) => (
            <ToggleChip
              key={value}
              label={label}
              selected={value === ageBand}
              onClick={() => set({ ageBand: value === ageBand ? null : value })}
            />
          ))}
        </Choices>
        <Choices title="What kind of gift?">
          {GIFT_KINDS.slice(0, showsAllKinds ? undefined : FEW_KINDS).map((kind) => (
            <ToggleChip
              key={kind}
              label={kind}
              selected={giftKinds.includes(kind)}
              onClick={() => set({ giftKinds: toggled(giftKinds, kind) })}
            />
          ))}
          <Button variant="link" onClick={() => showAllKinds(!showsAllKinds)}>
            {showsAllKinds ? 'Show fewer gift types' : '+ More gift types'}
          </Button>
        </Choices>
        <Choices
          title="Budget"
          note={
            savedBudget &&
            !budgetBand &&
            `Using saved budget up to ${formatMoney(savedBudget)}. Choose a band below to change it for this search only.`
          }
        >
          {BUDGET_BANDS.map(({ label, value }) => (
            <ToggleChip
              key={value}
              label={label}
              selected={value === budgetBand}
              onClick={() => set({ budgetBand: value === budgetBand ? null : value })}
            />
          ))}
        </Choices>
        <p role="status" className="search-refinements-status">
          {isSearching ? <LoaderCircle className="animate-spin" /> : <Check />}
          {context.savedTerms.length > 0 || context.temporaryTerms.length > 0
            ? 'Recommendations update automatically as you refine this search.'
            : `Choose at least one interest or gift type so we can find useful ideas for ${person.name}.`}
        </p>
      </div>
    </Section>
  )
}

interface ChoicesProps {
  title: string
  note?: ReactNode
  children: ReactNode
}

function Choices({ title, note, children }: ChoicesProps) {
  // Ties the group to its heading. The component is drawn several times on one page, so a fixed id
  // would occur more than once.
  const id = useId()
  return (
    // biome-ignore lint/a11y/useSemanticElements: A legend can't stand in one line with a note.
    <div role="group" aria-labelledby={id} className="search-choices">
      <h3 id={id}>{title}</h3>
      {note && <p>{note}</p>}
      <div className="chip-line">{children}</div>
    </div>
  )
}

/**
 * Returns a new array and leaves the given one alone: 'b' on ['a'] gives ['a', 'b'], and 'a' on
 * that gives ['b']. The comma after the type parameter keeps a .tsx file from reading it as a tag.
 */
const toggled = <Choice,>(chosen: Choice[], choice: Choice) =>
  chosen.includes(choice) ? chosen.filter((other) => other !== choice) : [...chosen, choice]

/** What isn't known of the person yet, with what suits their age first. */
function interestChoices({ childAge, savedTerms }: SearchContext) {
  // Compared with null because a baby's age of 0 is a child's age too. Both lists are offered
  // either way, only their order changes.
  const all =
    childAge !== null ? [...KIDS_INTERESTS, ...ADULT_INTERESTS] : [...ADULT_INTERESTS, ...KIDS_INTERESTS]
  // Lower case on both sides, so a saved "lego" hides "Lego". Only whole terms count: a saved
  // "lego trains" would leave "Lego" on offer.
  const saved = new Set(savedTerms.map((term) => term.toLowerCase()))
  return uniqueIgnoringCase(all).filter((interest) => !saved.has(interest.toLowerCase()))
}
