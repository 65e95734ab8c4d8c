import type { BirthdayPlanIndexRow } from '~/app/birthdays/birthday-planning'
import { nextBirthday } from '~/app/planning/people/birthday'
import type { Room } from '~/app/planning/records'

/** Somebody's next birthday, which is being planned. */
export interface BirthdayReminderInput {
  roomId: string
  /** The day on which it is kept that year, for those born on 29 February too. */
  birthdayMonth: number | null
  birthdayDay: number | null
  birthdayYear: number
  reminderLeadDays: number | null
  skipGift: boolean
}

type Person = Pick<Room, 'id' | 'birthday_month' | 'birthday_day' | 'birthday_non_leap_observance'>

/** The years whose birthday plans are needed. */
export function birthdayYearsFor(people: readonly Person[], now = new Date()) {
  const years = people.flatMap((person) => nextBirthday(person, now)?.year ?? [])
  return [...new Set(years)].sort((one, other) => one - other)
}

export function buildBirthdayReminderInputs(
  people: readonly Person[],
  plans: readonly BirthdayPlanIndexRow[],
  now = new Date(),
): BirthdayReminderInput[] {
  const planOf = new Map(plans.map((plan) => [`${plan.room_id}:${Number(plan.year)}`, plan]))
  return people.flatMap((person) => {
    const next = nextBirthday(person, now)
    const plan = next && planOf.get(`${person.id}:${next.year}`)
    if (!plan) return []
    return {
      roomId: person.id,
      birthdayMonth: next.date.getMonth() + 1,
      birthdayDay: next.date.getDate(),
      birthdayYear: next.year,
      reminderLeadDays: plan.reminder_lead_days,
      skipGift: plan.skip_gift,
    }
  })
}
