/*
 * Renders a card where somebody picks a person, sees what is known of them and follows a link to
 * the gift search. The chosen id is the only state it holds; the person, the evidence and the
 * texts are worked out again on each render from the planning data. While that data loads, or when
 * it failed, a status replaces title and summary and the rest is hidden. Otherwise `guidanceFor`
 * gathers the facts and `conciergeGuidance` puts them into words.
 */
import { Link } from '@tanstack/react-router'
import { WandSparkles } from 'lucide-react'
import { useState } from 'react'
import { itemHasRoom } from '~/app/planning/gifts/to-item'
import { PersonSelect } from '~/app/planning/people/person-select'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Room } from '~/app/planning/records'
import { type PlanningView, usePlanning } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { positiveAmount } from '../gift-finder/budget'
import { conciergeGuidance } from './concierge-guidance'
import { learnedGiftSignals } from './learned-gift-signals'
import './gifting-concierge-card.css'

/** Says what is known of a person that helps to find a gift, and leads there. It changes nothing. */
export function GiftingConciergeCard({ occasion }: { occasion: PlanningMode }) {
  const planning = usePlanning()
  const [personId, choosePerson] = useState('')
  // An empty id, or one that is no longer among the active rooms, gives null, and the card asks
  // for a person again.
  const person = planning.activeRooms.find(({ id }) => id === personId) ?? null
  const guidance = guidanceFor(person, planning, occasion)
  // Guidance is worked out even while the plans load or after they failed, so the status has to
  // win here. Otherwise the card would ask for a choice from plans that may not be there.
  const { title, summary } = statusOf(planning) ?? guidance
  return (
    <section aria-labelledby="gifting-concierge-title" className="gifting-concierge">
      <header>
        <WandSparkles />
        <p className="text-eyebrow uppercase">Gifting Concierge</p>
        <h3 id="gifting-concierge-title" className="font-display text-section">
          {title}
        </h3>
      </header>
      <p aria-live="polite">{summary}</p>
      {!statusOf(planning) && (
        <>
          {planning.activeRooms.length > 0 && (
            <FormField label="Shopping for">
              <PersonSelect
                id="gifting-concierge-person"
                aria-label="Gifting Concierge person"
                people={planning.activeRooms}
                value={person?.id}
                onChoose={choosePerson}
              />
            </FormField>
          )}
          {guidance.evidence.length > 0 && (
            <ul aria-label="Details used for gift ideas">
              {guidance.evidence.map(({ source, label }) => (
                <li key={source}>{label}</li>
              ))}
            </ul>
          )}
          <p>
            <strong>Next:</strong> {guidance.nextStep}
          </p>
          {person && (
            <Button asChild size="lg" wraps>
              <Link to="/search" search={{ discover: 'gifts', recipient: person.id, scope: occasion }}>
                Find gifts for {person.name}
              </Link>
            </Button>
          )}
          {planning.activeRooms.length === 0 && (
            <Button asChild size="lg" variant="outline">
              <Link to={occasion === 'birthday' ? '/birthdays' : '/christmas'}>Add a person first</Link>
            </Button>
          )}
        </>
      )}
    </section>
  )
}

/**
 * Null means that the plans can be used, and the card shows its lower part only then. The error is
 * looked at before the loading flag, so a view with both set reads as unavailable.
 */
function statusOf({ error, isLoading }: PlanningView) {
  if (error) {
    return {
      title: 'Gift plans unavailable',
      summary: "We couldn't load your saved gift plans. Refresh the page and try again.",
    }
  }
  return isLoading ? { title: 'Loading gift ideas', summary: 'Checking your saved gift plans.' } : null
}

/**
 * With nobody chosen, no gifts are looked at and the profile fields are undefined, so both counts
 * are 0 and the null name leads to 'choose-person'.
 */
function guidanceFor(person: Room | null, { allItems }: PlanningView, occasion: PlanningMode) {
  const { brands, interests } = learnedGiftSignals(
    person ? allItems.filter((gift) => itemHasRoom(gift, person.id)) : [],
  )
  // Each field counts as one detail however much it says: likes of "tea, jazz, maps" add 1, and a
  // field of spaces adds 0.
  const details = [
    person?.age_group,
    person?.interests,
    person?.likes,
    person?.gift_hints,
    person?.favourite_brands,
  ]
  // The learned count is a sum: two brands and one interest make 3 signals. It can't pass 9,
  // because the lists are cut to 6 brands and 3 interests.
  return conciergeGuidance({
    recipientName: person?.name ?? null,
    occasion,
    savedEvidenceCount: details.filter((detail) => detail?.trim()).length,
    learnedEvidenceCount: brands.length + interests.length,
    budgetMax: positiveAmount(person?.budget),
  })
}
