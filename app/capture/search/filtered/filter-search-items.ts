/*
 * Narrows the household's gifts to those the search address asks for, and sorts them. The view
 * first picks the gifts it draws on, then every filter that is set must let a gift through, and
 * sorting comes last. The tables of views, scopes, steps and prices hold one test per choice, and
 * their types make the compiler ask for a test when a choice is added. A filter that says 'all' is
 * skipped before its table is looked up.
 */
import { daysUntil, localDateString } from '~/app/core/calendar/local-date'
import { isReminderInScope } from '~/app/planning/gifts/reminders'
import { getReturnStage, isKept, selectReturnableItems } from '~/app/planning/gifts/return-stage'
import { hasGivenTag } from '~/app/planning/gifts/tags'
import { itemHasRoom } from '~/app/planning/gifts/to-item'
import { hasHidingPlace } from '~/app/planning/hiding-places/held-gift'
import { recipientNames } from '~/app/planning/people/recipient-names'
import { isItemInOccasionYear, itemOccasion } from '~/app/planning/plans/item-occasion'
import { getItemPlanTiming, isHistoryItem } from '~/app/planning/plans/plan-timing'
import { effectiveItemTotal } from '~/app/planning/prices/effective-price'
import type { Item, Room } from '~/app/planning/records'
import { isToWrap } from '~/app/planning/wrapping/wrapping'
import type { SearchPageParams } from '../search-params'

interface Household {
  /** The newest first. */
  gifts: readonly Item[]
  rooms: readonly Room[]
  activeYear: number
  now: Date
}

/** The gifts that all filters of the address let through, in the order it asks for. */
export function filterSearchItems(household: Household, params: SearchPageParams) {
  // A parameter left out of the address means the same as 'all'.
  const { view, status = 'all', recipient = 'all', scope = 'all' } = params
  const { fulfilment = 'all', retailer = 'all', returns = 'all', stash = 'all', price = 'all' } = params
  // filter makes a new array, which matters because sortGifts sorts in place and giftsOfView may
  // return the household's own list. A view also switches the scope filter off: to_buy with scope
  // birthday still finds Christmas gifts.
  const found = giftsOfView(household, view).filter(
    (gift) =>
      (!view || views[view](gift, household)) &&
      (status === 'all' || hasStatus(gift, status)) &&
      (recipient === 'all' || itemHasRoom(gift, recipient)) &&
      (view || scope === 'all' || scopes[scope](gift, household)) &&
      (fulfilment === 'all' || steps[fulfilment](gift, household)) &&
      (retailer === 'all' || plain(gift.retailer_name) === plain(retailer)) &&
      (returns === 'all' || (gift.return_by && isReturn(gift, returns, household.now))) &&
      (stash === 'all' || gift.is_stash === (stash === 'only')) &&
      (price === 'all' || prices[price](countedPrice(gift))),
  )
  // Reminders have an order of their own, which gives way as soon as a sort is chosen.
  if (view === 'reminders' && !params.sort) return sortReminders(found, household.now)
  return sortGifts(found, params.sort ?? 'newest', household.rooms)
}

type Choice<Name extends keyof SearchPageParams> = Exclude<NonNullable<SearchPageParams[Name]>, 'all'>
/**
 * Results are unknown because some tests return a date or a flag as it is; only whether it is
 * truthy counts.
 */
type Tests<Name extends keyof SearchPageParams, About extends unknown[] = []> = Record<
  Choice<Name>,
  (gift: Item, ...about: About) => unknown
>

function giftsOfView({ gifts, activeYear }: Household, view: SearchPageParams['view']) {
  if (!view) return gifts
  if (view === 'returns') return selectReturnableItems(gifts)
  // Hiding places are looked for in all years; views.hidden then drops what was given.
  if (view === 'hidden') return gifts
  if (view === 'reminders') return gifts.filter((gift) => isReminderInScope(gift, activeYear))
  // The other views are about Christmas of the active year. Stash gifts join in whatever their
  // year, extra expenses do not.
  return gifts.filter(
    (gift) =>
      !gift.is_extra_expense && (gift.is_stash || isItemInOccasionYear(gift, 'christmas', activeYear)),
  )
}

/** With its plan, a gift is history: it was given. */
export function isGiven(gift: Item, { rooms, activeYear, now }: Omit<Household, 'gifts'>) {
  return isHistoryItem(gift, rooms, activeYear, now)
}

const isOurs = (gift: Item) => gift.status === 'bought' && !gift.purchased_by_other
const isOnTheWay = ({ ordered, delivered }: Item) => ordered && !delivered

/**
 * These tests say nothing about the year or the occasion: they rely on giftsOfView having chosen
 * the gifts before.
 */
const views: Tests<'view', [Household]> = {
  to_buy: ({ status }) => status === 'need_to_get',
  on_the_way: (gift) => isOurs(gift) && isOnTheWay(gift),
  to_wrap: isToWrap,
  needs_check: ({ status, enrichment_status }) =>
    status !== 'bought' && (enrichment_status === 'partial' || enrichment_status === 'failed'),
  returns: (gift) => getReturnStage(gift) === 'needed',
  reminders: ({ reminder_date }) => reminder_date,
  hidden: (gift, household) => hasHidingPlace(gift) && !isGiven(gift, household),
}

function hasStatus(gift: Item, status: Choice<'status'>) {
  if (status === 'not_bought') return gift.status !== 'bought'
  // Being unwrapped only counts for gifts we bought ourselves; what is left compares with the
  // stored status directly.
  return status === 'not_wrapped' ? isOurs(gift) && !gift.wrapped : gift.status === status
}

const scopes: Tests<'scope', [Household]> = {
  current: (gift, { rooms, activeYear, now }) => {
    // Stash belongs to no year here, so a stash gift of 2025 is still current in 2026.
    if (gift.is_stash) return true
    // Extra expenses are settled before the plan timing is asked: a birthday one is current in any
    // year, a Christmas one only in the active year.
    if (gift.is_extra_expense) {
      return itemOccasion(gift) === 'birthday' || isItemInOccasionYear(gift, 'christmas', activeYear)
    }
    return getItemPlanTiming(gift, rooms, activeYear, now) === 'current'
  },
  christmas: (gift) => gift.is_stash || itemOccasion(gift) === 'christmas',
  birthday: (gift) => itemOccasion(gift) === 'birthday',
  history: isGiven,
}

const steps: Tests<'fulfilment', [Household]> = {
  ordered: ({ status, ordered }) => status === 'bought' && ordered,
  on_the_way: (gift) => gift.status === 'bought' && isOnTheWay(gift),
  // A bought gift that was never marked as ordered counts as arrived, since only ordered without
  // delivered is on the way.
  arrived: (gift) => gift.status === 'bought' && !isOnTheWay(gift),
  wrapped: ({ status, wrapped }) => status === 'bought' && wrapped,
  // The tag is enough by itself. Without it the gift must have been kept and its plan must be
  // history, so one that was sent back is not given.
  given: (gift, household) => hasGivenTag(gift) || (isKept(gift) && isGiven(gift, household)),
}

/**
 * A return stays open until it is refunded, even once sent back. The dated choices need stage
 * 'needed' and a readable date. On 10 December, 9 December gives -1 and is overdue, 17 December
 * gives 7 and is still due soon, 18 December gives 8 and is neither.
 */
function isReturn(gift: Item, returns: Choice<'returns'>, now: Date) {
  const stage = getReturnStage(gift)
  if (returns === 'resolved') return stage === 'refunded'
  if (returns === 'open') return stage !== 'refunded'
  const days = daysUntil(gift.return_by, now)
  if (stage !== 'needed' || days === null) return false
  return returns === 'overdue' ? days < 0 : days >= 0 && days <= 7
}

/**
 * The ranges leave no gap and do not overlap: 25 and 50 both fall in '25_50', 100 in '50_100' and
 * 100.01 in over_100.
 */
const prices: Record<Choice<'price'>, (price: number) => boolean> = {
  under_25: (price) => price < 25,
  '25_50': (price) => price >= 25 && price <= 50,
  '50_100': (price) => price > 50 && price <= 100,
  over_100: (price) => price > 100,
}

/**
 * A gift without a total counts as 0, so it is found under 25 and sorts as the cheapest.
 */
const countedPrice = (gift: Item) => effectiveItemTotal(gift) ?? 0

const plain = (text: string | null) => text?.trim().toLowerCase() ?? ''

const texts = new Intl.Collator('en-GB')

function sortGifts(gifts: Item[], sort: Choice<'sort'>, rooms: readonly Room[]) {
  if (sort === 'newest') return gifts.sort((one, other) => compare(other.created_at, one.created_at))
  if (sort === 'name') return gifts.sort((one, other) => texts.compare(one.name, other.name))
  if (sort === 'person') {
    // Names are worked out once per gift here rather than in every comparison.
    const people = new Map(gifts.map((gift) => [gift, recipientNames(gift, rooms)]))
    return gifts.sort(
      (one, other) =>
        texts.compare(people.get(one) ?? '', people.get(other) ?? '') || texts.compare(one.name, other.name),
    )
  }
  // Only price_low rises; otherwise the sign is turned and the dearest comes first.
  const way = sort === 'price_low' ? 1 : -1
  return gifts.sort((one, other) => way * (countedPrice(one) - countedPrice(other)))
}

/** What is due, the latest first, then what is to come. */
function sortReminders(gifts: Item[], now: Date) {
  // Dates are compared as text, which works because year, month and day stand in that order at
  // fixed widths.
  const today = localDateString(now)
  const isDue = (gift: Item) => (gift.reminder_date ?? '') <= today
  const byDay = (one: Item, other: Item) => compare(one.reminder_date, other.reminder_date)
  const toCome = gifts.filter((gift) => !isDue(gift)).sort(byDay)
  return [...gifts.filter(isDue).sort((one, other) => byDay(other, one)), ...toCome]
}

/**
 * Compares by character code, fit for dates but not for names, which go through the collator. A
 * null counts as '' and comes before any date.
 */
const compare = (one: string | null, other: string | null) => {
  const [first, second] = [one ?? '', other ?? '']
  if (first === second) return 0
  return first < second ? -1 : 1
}

/** The shops that any gift names, once each. */
export const shopsOf = (gifts: readonly Item[]) =>
  [...new Set(gifts.flatMap((gift) => gift.retailer_name?.trim() || []))].sort(texts.compare)
