/*
 * Sorts a household's gifts into the lists that the planning pages show. `planningView` takes the
 * space, rooms and items loaded so far and hands them to `workOut`, through a chain keyed by each
 * of the three once there is a space. `workOut` first sets aside the gifts of other occasions,
 * then splits the rest by stash, extra expense and the active Christmas year. Rooms keep their
 * full list beside the active and archived ones.
 */
import { currentChristmasYear } from '~/app/core/calendar/planning-years'
import { onceForEach } from '~/app/core/once-for-each'
import type { PlanningSpace } from './households/planning-space'
import { isItemInOccasionYear } from './plans/item-occasion'
import type { Item, Room } from './records'

/**
 * One shared array for each default: a call without rooms or items passes the same object every
 * time instead of a fresh `[]`.
 */
const noRooms: Room[] = []
const noItems: Item[] = []

/** What the planning pages show of a household, from all that was loaded so far. Several parts of a page ask for it. */
export function planningView(
  space: PlanningSpace | undefined,
  rooms: Room[] = noRooms,
  items: Item[] = noItems,
) {
  return space ? viewOf(space)(rooms)(items) : workOut(space, rooms, items)
}

const viewOf = onceForEach((space: PlanningSpace) =>
  onceForEach((rooms: Room[]) => onceForEach((items: Item[]) => workOut(space, rooms, items))),
)

function workOut(space: PlanningSpace | undefined, rooms: Room[], items: Item[]) {
  const activeYear = activeYearOf(space)
  const activeRooms = rooms.filter((room) => !room.archived)
  const allItems = items.filter((item) => !item.upcoming_occasion_id)
  const isThisChristmas = (item: Item) => isItemInOccasionYear(item, 'christmas', activeYear)
  const christmasItems = allItems.filter(
    (item) => !item.is_stash && !item.is_extra_expense && isThisChristmas(item),
  )
  return {
    householdId: space?.household.id,
    householdName: space?.christmasSettings?.household_name || space?.household.name || 'My Christmas',
    activeYear,
    rooms,
    activeRooms,
    archivedRooms: rooms.filter((room) => room.archived),
    /** Of Christmases, birthdays and the stash. */
    allItems,
    /** For weddings and other occasions, as far as the page needs them. */
    occasionItems: items.filter((item) => item.upcoming_occasion_id),
    christmasItems,
    stashItems: allItems.filter((item) => item.is_stash),
    expenseItems: allItems.filter((item) => item.is_extra_expense && isThisChristmas(item)),
    itemsByRoom: itemsByRoom(activeRooms, christmasItems),
  }
}

export const activeYearOf = (space: PlanningSpace | undefined) =>
  space?.christmasSettings?.active_year || currentChristmasYear()

export function itemsByRoom(rooms: Room[], items: Item[]) {
  // Starts with an empty list for each room, so a room without gifts still has its key. A gift for
  // two rooms lands in both lists, and an id that isn't among the given rooms, such as an archived
  // one, is skipped.
  const byRoom = new Map<string, Item[]>(rooms.map((room) => [room.id, []]))
  for (const item of items) {
    for (const id of item.room_ids) byRoom.get(id)?.push(item)
  }
  return Object.fromEntries(byRoom)
}
