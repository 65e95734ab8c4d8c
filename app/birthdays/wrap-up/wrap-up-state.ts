import { calendarDaysBetween, parseLocalDate } from '~/app/core/calendar/local-date'
import { birthdayInYear, nextBirthday } from '~/app/planning/people/birthday'
import type { Room } from '~/app/planning/records'
import type { BirthdayPlan } from '../records'

type Birthday = Pick<Room, 'birthday_day' | 'birthday_month' | 'birthday_non_leap_observance'>
type Plan = Pick<BirthdayPlan, 'year' | 'wrap_up_status' | 'wrap_up_snoozed_until'>

/** For so long, people still think of the birthday that was. */
export const WRAP_UP_DAYS = 14

/** Whether it is time to ask what somebody received: for two weeks after their birthday. */
export function getWrapUpState(room: Birthday, plan: Plan, now = new Date(), window = WRAP_UP_DAYS) {
  const status = plan.wrap_up_status || 'pending'
  const next = nextBirthday(room, now)
  const birthday = next && plan.year < next.year ? birthdayInYear(room, plan.year) : null
  const daysSince = calendarDaysBetween(birthday, now)
  const eligible = status === 'pending' && daysSince !== null && daysSince >= 1 && daysSince <= window
  const untilSnoozed = calendarDaysBetween(now, parseLocalDate(plan.wrap_up_snoozed_until))
  return {
    eligible,
    /** Nobody is asked up to and including that day. */
    snoozed: eligible && untilSnoozed !== null && untilSnoozed >= 0,
    daysSince,
    birthday,
    year: Number.isInteger(plan.year) ? plan.year : null,
    status,
  }
}

/** The birthdays just past whose gifts aren't noted yet, the latest first. */
export function listWrapUpCandidates(people: readonly Room[], plans: readonly BirthdayPlan[], today: Date) {
  const personOf = new Map(people.map((person) => [person.id, person]))
  return plans
    .flatMap((plan) => {
      const room = personOf.get(plan.room_id)
      if (!room) return []
      const state = getWrapUpState(room, plan, today)
      return state.eligible ? [{ room, plan, ...state }] : []
    })
    .sort((a, b) => Number(a.daysSince) - Number(b.daysSince) || byName.compare(a.room.name, b.room.name))
}

const byName = new Intl.Collator('en-GB')
