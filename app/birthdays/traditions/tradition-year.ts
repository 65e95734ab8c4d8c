import { nextBirthday } from '~/app/planning/people/birthday'
import { WRAP_UP_DAYS } from '../wrap-up/wrap-up-state'

type Birthday = Parameters<typeof nextBirthday>[0]

/** The birthday that "done" is said of: for two weeks the one just celebrated, then the next. */
export function traditionYear(person: Birthday, today: Date) {
  const since = new Date(today.getFullYear(), today.getMonth(), today.getDate() - WRAP_UP_DAYS, 12)
  return nextBirthday(person, since)?.year ?? null
}
