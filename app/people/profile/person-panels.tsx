/*
 * Looks a person up by room id in the planning data and stacks the panels about them: profile,
 * quick notes, other plans and gifting memory. Notes and other plans sit in disclosures and come
 * through dynamic imports, each with its own loading label. Nothing is drawn while planning loads
 * or when the id matches nobody.
 */
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { resolveCardColour } from '~/app/planning/people/avatar/card-colours'
import { nextBirthday } from '~/app/planning/people/birthday'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import { usePlanning } from '~/app/planning/use-planning'
import { Disclosure } from '~/app/ui/page/disclosure'
import { FurtherDown } from '~/app/ui/page/further-down'
import { Loading } from '~/app/ui/page/loading'
import { shownLater } from '~/app/ui/shown-later'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { GiftingMemoryPanel } from '../gifting-memory/gifting-memory-panel'
import { RecipientProfilePanel } from './recipient-profile-panel'
import './person-panels.css'

const QuickNotesSection = shownLater(
  async () => (await import('../quick-notes/quick-notes-section')).QuickNotesSection,
  <Loading label="Loading quick notes" />,
)

const OtherPlans = shownLater(
  async () => (await import('./other-plans')).OtherPlans,
  <Loading label="Loading other plans" />,
)

interface PersonPanelsProps {
  roomId: string
  /** Which of the person's pages they stand below. */
  occasion: PlanningMode
}

/** What is known about a person beyond the plan above: the same below each of their pages. */
export const PersonPanels = (props: PersonPanelsProps) => (
  <FurtherDown>
    <Panels {...props} />
  </FurtherDown>
)

function Panels({ roomId, occasion }: PersonPanelsProps) {
  // All hooks stand above the early return, since React needs them called in the same order on
  // each render.
  const planning = usePlanning()
  const today = useCurrentLocalDate()
  const person = useWhileTyping(planning.rooms.find(({ id }) => id === roomId))
  if (planning.isLoading || !person) return null

  const { activeYear } = planning
  // Christmas takes the active planning year, a birthday the year in which it next falls. When no
  // next birthday can be told, the year is undefined and the memory panel is left out.
  const year = occasion === 'christmas' ? activeYear : nextBirthday(person, today)?.year
  const colour = resolveCardColour(person.card_colour, person.id)
  // The key makes React build the panels afresh for another person, so an opened section or a
  // half-typed note doesn't carry over.
  return (
    <div key={person.id} className="person-panels" data-person-theme={colour} data-person-colour={colour}>
      <RecipientProfilePanel person={person} />
      <Disclosure later summary={<h2>Quick notes</h2>}>
        <QuickNotesSection person={person} occasion={occasion} planning={planning} />
      </Disclosure>
      <Disclosure later summary={<h2>Other plans</h2>}>
        <OtherPlans person={person} occasion={occasion} activeYear={activeYear} />
      </Disclosure>
      {year && <GiftingMemoryPanel person={person} plan={{ occasion, year }} planning={planning} />}
    </div>
  )
}
