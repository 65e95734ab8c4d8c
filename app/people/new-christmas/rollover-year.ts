import { currentChristmasYear, validPlanningYear } from '~/app/core/calendar/planning-years'

/** The Christmas that most people start next: the one after theirs, or the next to come where they left some out. */
export const defaultRolloverYear = (activeYear: number, today: Date) =>
  Math.max(activeYear + 1, currentChristmasYear(today))

type RolloverYear = { year: number; problem?: undefined } | { year: null; problem: string }

export function validateRolloverYear(text: string, activeYear: number): RolloverYear {
  const year = Number(text)
  if (!Number.isInteger(year)) return { year: null, problem: 'Enter a whole year, e.g. 2027.' }
  if (validPlanningYear(year) === null) {
    return { year: null, problem: 'Choose a year between 2020 and 2100.' }
  }
  return year > activeYear ? { year } : { year: null, problem: `Choose a year later than ${activeYear}.` }
}
