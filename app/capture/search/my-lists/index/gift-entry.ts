/*
 * Makes one gift into a search entry: a visible context, a hidden search text and the place it
 * leads to. The occasion is looked up first, since it decides whether there is an entry at all,
 * and then shapes the id, the plan, the destination and whether the gift is past. The hiding place
 * and the return state are worked out once and go into both texts.
 */
import { formatReturnStage, getReturnStage } from '~/app/planning/gifts/return-stage'
import { isGiftStashItem } from '~/app/planning/gifts/stash-gift'
import { hasGivenTag } from '~/app/planning/gifts/tags'
import { hasHidingPlace } from '~/app/planning/hiding-places/held-gift'
import { isPast } from '~/app/planning/past-gifts/past-gifts'
import { formatPlanOf } from '~/app/planning/plans/plan-timing'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { Item, Room } from '~/app/planning/records'
import type { SearchEntry } from './search-entry'
import { flattenSearchText, joinContextParts } from './search-text'

interface AboutGifts {
  rooms: readonly Room[]
  people: ReadonlyMap<string, Room>
  occasionsById: ReadonlyMap<string, UpcomingOccasion>
  activeChristmasYear: number
  today: string
  now: Date
}

/** Null for a gift of an occasion that wasn't read: nobody could say what it is for. */
export function giftEntry(item: Item, about: AboutGifts): SearchEntry | null {
  const occasionId = item.upcoming_occasion_id?.trim()
  // Null means that the gift names no occasion, undefined that its id isn't in the map; only the
  // second drops the gift. An id of nothing but spaces counts as none.
  const occasion = occasionId ? about.occasionsById.get(occasionId) : null
  if (occasion === undefined) return null
  const label = item.status === 'inspiration' ? 'Idea' : 'Gift'
  const names = itemRecipientNames(item, about.people)
  const historical = isPast(item, {
    rooms: about.rooms,
    activeYear: about.activeChristmasYear,
    occasions: occasion ? [occasion] : [],
    now: about.now,
  })
  // A past gift neither shows its place nor is found by it.
  const place = !historical && hasHidingPlace(item) ? item.storage_location?.trim() : null
  const returning = returnSearchContext(item)
  const plan = formatPlanOf(item, occasion)
  // Where this holds words, they replace the names, the plan and "Historical" in the context.
  // Names and plan still go into the search text, so a stashed gift can be found by its person.
  const waits = item.is_stash && !occasion && (isGiftStashItem(item) ? 'Gift Stash' : 'Gift Inbox')
  return {
    id: `${occasion ? 'custom-gift' : 'gift'}:${item.id}`,
    category: 'gifts',
    label,
    title: item.name,
    context: joinContextParts([
      label,
      ...(waits ? [waits] : [names.join(' & '), plan, historical ? 'Historical' : null]),
      item.is_stash && hasGivenTag(item) ? 'Given' : null,
      place && `Stored: ${place}`,
      returning?.label,
    ]),
    searchText: flattenSearchText([
      item.name,
      item.retailer_name,
      item.notes,
      item.brand,
      item.tags,
      names,
      place,
      returning?.searchText,
      plan,
      occasion?.occasion_date,
    ]),
    historical,
    destination: occasion ? { kind: 'occasion', occasionId: occasion.id } : { kind: 'gift', itemId: item.id },
  }
}

/**
 * Ids without a person and blank names are skipped: the ids anna and gone give only Anna.
 */
const itemRecipientNames = ({ room_ids }: Item, people: ReadonlyMap<string, Room>) =>
  room_ids.map((id) => people.get(id)?.name.trim()).filter((name) => !!name)

/**
 * A deadline, a resolved return or a stage tag is enough to make a return. The fixed words let
 * "refund" find it whatever its stage is called.
 */
function returnSearchContext(item: Item) {
  const isReturn =
    item.return_by || item.return_resolved || item.tags.some((tag) => tag.startsWith('return_stage:'))
  if (!isReturn) return null
  const label = formatReturnStage(getReturnStage(item))
  return { label, searchText: `${label} return returns refund refunds` }
}
