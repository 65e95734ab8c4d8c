/*
 * Turns the lists that were read into search entries, one at a time: people, gifts, the ready-made
 * entries in more, then plans. As a generator it works only as far as its caller asks, so indexing
 * can pause between entries. The order here doesn't decide what is shown first, as the index
 * sorts.
 */
import type { Room } from '~/app/planning/records'
import { personTexts } from '../../person-texts'
import { giftEntry } from './gift-entry'
import { buildPlanSearchEntries } from './plan-entries'
import type { SearchEntry } from './search-entry'
import { flattenSearchText, joinContextParts } from './search-text'
import type { SearchedLists } from './searched-lists'

export function* buildSearchEntries(lists: SearchedLists): Generator<SearchEntry> {
  for (const room of lists.rooms) if (!room.deletion_pending) yield personEntry(room)
  // People includes rooms with deletion pending, so their gifts still carry the name. Noon without
  // a zone is local time on that day; a bare date would be midnight UTC, still the day before in
  // zones west of it.
  const about = {
    ...lists,
    people: new Map(lists.rooms.map((room) => [room.id, room])),
    occasionsById: new Map(lists.occasions.map((occasion) => [occasion.id, occasion])),
    now: new Date(`${lists.today}T12:00`),
  }
  for (const item of lists.items) {
    const entry = item.is_extra_expense ? null : giftEntry(item, about)
    if (entry) yield entry
  }
  yield* lists.more
  yield* buildPlanSearchEntries(lists)
}

const personEntry = (room: Room): SearchEntry => ({
  id: `person:${room.id}`,
  category: 'people',
  label: 'Person',
  title: room.name,
  context: joinContextParts([
    ...(room.archived ? ['Archived person', 'Historical'] : ['Person']),
    room.is_kept_secret ? 'Kept secret' : null,
  ]),
  searchText: flattenSearchText([
    ...personTexts(room),
    room.archived ? 'archived historical history' : 'active',
  ]),
  historical: room.archived,
  destination: { kind: 'person', roomId: room.id },
})
