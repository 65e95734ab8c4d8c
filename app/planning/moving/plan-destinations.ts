/*
 * Lists the plans that a gift can move to: Christmas, a birthday, and the occasions that are
 * neither archived nor over. Gift and choices are each reduced to a key, and the choice with the
 * gift's own key is left out. A blocked choice stays in the list and carries its reason.
 */
import { birthdayObstacle, nextBirthdayYear } from '../people/birthday'
import type { UpcomingOccasion } from '../plans/upcoming-occasions'
import type { Item, Room } from '../records'

type PlanDestination =
  | { kind: 'christmas' }
  /** In this year, by the day where somebody is. */
  | { kind: 'birthday'; year?: number }
  | { kind: 'occasion'; occasionId: string }

export interface PlanChoice {
  destination: PlanDestination
  label: string
  /** Why the gift can't go there. */
  obstacle?: string
}

/** The other plans of the household that a gift can move to. */
export function listPlanChoices(
  item: Item,
  rooms: readonly Room[],
  occasions: readonly UpcomingOccasion[],
  today: string,
): PlanChoice[] {
  const choices: PlanChoice[] = [
    { destination: { kind: 'christmas' }, label: 'Christmas' },
    birthdayChoice(item, rooms),
    ...occasions
      .filter(({ archived_at, occasion_date }) => !archived_at && (!occasion_date || occasion_date >= today))
      .map(({ id, name }) => ({ destination: { kind: 'occasion' as const, occasionId: id }, label: name })),
  ]
  // A birthday's year takes no part in the key, so a birthday gift isn't offered the birthday
  // choice, whatever its year.
  return choices.filter(({ destination }) => planDestinationKey(destination) !== itemPlanKey(item))
}

function birthdayChoice({ room_ids }: Item, rooms: readonly Room[]): PlanChoice {
  // False with none or several people, undefined where the one person isn't among the rooms: both
  // lead to the general choice with its obstacle.
  const person = room_ids.length === 1 && rooms.find(({ id }) => id === room_ids[0])
  return person
    ? {
        destination: { kind: 'birthday', year: nextBirthdayYear(person) },
        label: `${person.name}'s Birthday`,
        obstacle: birthdayObstacle(person),
      }
    : {
        destination: { kind: 'birthday' },
        label: 'Birthdays',
        obstacle: 'A Birthday gift needs one person. Use Change person first.',
      }
}

export const planDestinationKey = (destination: PlanDestination) =>
  destination.kind === 'occasion' ? `occasion:${destination.occasionId}` : destination.kind

/**
 * Has to build the same text as the key of a destination, or a gift would be offered the plan it
 * is in.
 */
export const itemPlanKey = ({ occasion, upcoming_occasion_id }: Item) =>
  occasion === 'custom' ? `occasion:${upcoming_occasion_id ?? ''}` : occasion
