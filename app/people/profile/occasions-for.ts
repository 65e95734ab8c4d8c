import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import type { Item } from '~/app/planning/records'

/** The occasions still to come that hold a gift for somebody: the next first, those without a date last. */
export function occasionsFor(
  personId: string,
  gifts: readonly Item[],
  occasions: readonly UpcomingOccasion[],
  today: string,
) {
  const planned = new Set(
    gifts
      .filter((gift) => !gift.is_extra_expense && gift.room_ids.includes(personId))
      .map((gift) => gift.upcoming_occasion_id),
  )
  const place = ({ occasion_date, id }: UpcomingOccasion) => `${occasion_date ?? '9999-12-31'} ${id}`
  return occasions
    .filter(({ id, archived_at, occasion_date }) => {
      const isAhead = !archived_at && (!occasion_date || occasion_date >= today)
      return isAhead && planned.has(id)
    })
    .sort((one, other) => (place(one) < place(other) ? -1 : 1))
}
