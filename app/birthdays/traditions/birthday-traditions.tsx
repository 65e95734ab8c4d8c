/*
 * Finds the person for a room id, works out which birthday year their traditions are marked for,
 * and shows the traditions section in that person's colour. Nothing is shown until the household,
 * the person and the year are all known.
 */
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { resolveCardColour } from '~/app/planning/people/avatar/card-colours'
import { usePlanning } from '~/app/planning/use-planning'
import { useWhileTyping } from '~/app/ui/typed/use-while-typing'
import { traditionYear } from './tradition-year'
import { TraditionsSection } from './traditions-section'

/** What is done every year for somebody's birthday, below the plan for the next one. */
export function BirthdayTraditions({ roomId }: { roomId: string }) {
  const { householdId, activeRooms } = usePlanning()
  const today = useCurrentLocalDate()
  const person = useWhileTyping(activeRooms.find(({ id }) => id === roomId))
  // Undefined without a person and null without a birthday to go by. The check below catches both,
  // and after it `person` is known to be there.
  const year = person && traditionYear(person, today)
  if (!householdId || !year) return null
  const colour = resolveCardColour(person.card_colour, person.id)
  // The key makes the section start afresh for another person, so a form left open for one is not
  // carried over to the next.
  return (
    <div data-person-theme={colour} data-person-colour={colour}>
      <TraditionsSection
        key={`birthday:${person.id}`}
        householdId={householdId}
        occasion="birthday"
        roomId={person.id}
        personName={person.name}
        year={year}
      />
    </div>
  )
}
