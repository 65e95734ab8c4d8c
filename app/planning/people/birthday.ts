/*
 * Turns a person's stored day and month into dates: the birthday in a given year, the next one,
 * and how a planned year stands to it. All of it rests on one check that the day exists, and on
 * dates set to noon. Where there is no date, the answer is null, which becomes a status, a text or
 * an obstacle further on.
 */
import { formatDate } from '~/app/core/calendar/format-date'
import { calendarDaysBetween } from '~/app/core/calendar/local-date'
import { nextYearly } from '~/app/core/calendar/next-yearly'
import { validOccasionYear } from '~/app/core/calendar/planning-years'
import type { Room } from '../records'

type Birthday = Pick<Room, 'birthday_month' | 'birthday_day'>
type BirthdayEveryYear = Birthday & Pick<Room, 'birthday_non_leap_observance'>

/** The next birthday, today's included; null where the needed year has none. */
export function nextBirthday(room: BirthdayEveryYear, now = new Date()) {
  // Noon like the birthdays themselves, so that today's compares as equal at any hour.
  const today = noon(now.getFullYear(), now.getMonth() + 1, now.getDate())
  const date = nextYearly((year) => birthdayInYear(room, year), today, now.getFullYear())
  return date && { date, year: date.getFullYear(), days: calendarDaysBetween(today, date) ?? 0 }
}

/**
 * Falls back to this year, so a number alone doesn't prove that there is a birthday.
 */
export const nextBirthdayYear = (room: BirthdayEveryYear, now = new Date()) =>
  nextBirthday(room, now)?.year ?? now.getFullYear()

export function birthdayYearStatus(
  room: BirthdayEveryYear,
  year: unknown,
  now = new Date(),
): 'history' | 'current' | 'future' | 'unknown' {
  const asked = validOccasionYear(year)
  const next = nextBirthday(room, now)
  if (asked === null || !next) return 'unknown'
  // Current is the year of the next birthday, not the calendar year.
  if (asked === next.year) return 'current'
  return asked < next.year ? 'history' : 'future'
}

export function birthdayInYear(room: BirthdayEveryYear, year: unknown) {
  const birthday = birthdayMonthDay(room)
  const inYear = validOccasionYear(year)
  if (!birthday || inYear === null) return null
  const { month, day } = birthday
  // Only 29 February in a common year gets past this line; without a chosen day it has no date
  // then.
  if (month !== 2 || day !== 29 || isLeapYear(inYear)) return noon(inYear, month, day)
  if (room.birthday_non_leap_observance === 'feb28') return noon(inYear, 2, 28)
  return room.birthday_non_leap_observance === 'mar1' ? noon(inYear, 3, 1) : null
}

export const formatBirthday = (room: Birthday) => {
  const birthday = birthdayMonthDay(room)
  return birthday ? dayOf({ date: noon(leapYear, birthday.month, birthday.day) }) : 'Birthday not set'
}

/** The day on which a birthday is kept in its year, as "28 February" for one on the 29th. */
export const dayOf = ({ date }: { date: Date }) => formatDate(date, { day: 'numeric', month: 'long' })

export function birthdayMonthDay({ birthday_month, birthday_day }: Birthday) {
  const [month, day] = [Number(birthday_month), Number(birthday_day)]
  // `Date` rolls over what doesn't exist: 31 April becomes 1 May, and the month no longer matches.
  // Missing values count as 0 and fail in the same way.
  const date = noon(leapYear, month, day)
  const exists = date.getMonth() + 1 === month && date.getDate() === day
  return exists ? { month, day } : null
}

/** Why no gift can be planned for somebody's birthday: without a day it is in no plan, and no list would show it. */
export const birthdayObstacle = (room: BirthdayEveryYear & Pick<Room, 'name'>, now = new Date()) =>
  nextBirthday(room, now) ? undefined : `Add ${room.name}'s birthday to their profile first.`

const isLeapYear = (year: number) => (year % 4 === 0 && year % 100 !== 0) || year % 400 === 0

/**
 * Has a 29 February, so that this birthday passes the check and can be formatted.
 */
const leapYear = 2000
const noon = (year: number, month: number, day: number) => new Date(year, month - 1, day, 12)
