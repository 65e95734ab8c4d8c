import { MS_PER_DAY } from './local-date'

/** Mother's Day in the UK: the fourth Sunday of Lent. */
export const getUkMotheringSunday = (year: number) => dayText(easterSunday(year) - 21 * MS_PER_DAY)

/** Father's Day in the UK: the third Sunday of June. */
export const getUkFathersDay = (year: number) => dayText(firstFrom(sunday, year, 6, 15))

interface BankHoliday {
  title: string
  date: string
  /** Kept on this day because its own falls on a weekend. */
  isSubstitute: boolean
}

/**
 * The bank holidays of England and Wales in a year, by their rules. What a government moves or adds for one year, as
 * for a jubilee, is not among them.
 */
export function englandAndWalesBankHolidays(year: number): BankHoliday[] {
  const easter = easterSunday(year)
  const newYear = noon(year, 1, 1)
  const holidays: [title: string, day: number, keptOn?: number][] = [
    ['New Year’s Day', newYear, firstFrom(monday, year, 1, 1)],
    ['Good Friday', easter - 2 * MS_PER_DAY],
    ['Easter Monday', easter + MS_PER_DAY],
    ['Early May bank holiday', firstFrom(monday, year, 5, 1)],
    ['Spring bank holiday', firstFrom(monday, year, 5, 25)],
    ['Summer bank holiday', firstFrom(monday, year, 8, 25)],
    ['Christmas Day', noon(year, 12, 25), noon(year, 12, 27)],
    ['Boxing Day', noon(year, 12, 26), noon(year, 12, 28)],
  ]
  return holidays
    .map(([title, day, keptOn]) => {
      const isSubstitute = keptOn !== undefined && isWeekend(day)
      return { title, date: dayText(isSubstitute ? keptOn : day), isSubstitute }
    })
    .sort((one, other) => one.date.localeCompare(other.date))
}

/** By the anonymous Gregorian computus. */
function easterSunday(year: number) {
  const [golden, century, inCentury] = [year % 19, Math.floor(year / 100), year % 100]
  const moonShift = Math.floor((century - Math.floor((century + 8) / 25) + 1) / 3)
  const epact = (19 * golden + century - Math.floor(century / 4) - moonShift + 15) % 30
  const toSunday = (32 + 2 * (century % 4) + 2 * Math.floor(inCentury / 4) - epact - (inCentury % 4)) % 7
  const correction = Math.floor((golden + 11 * epact + 22 * toSunday) / 451)
  return noon(year, 3, 22 + epact + toSunday - 7 * correction)
}

const [sunday, monday, saturday] = [0, 1, 6]
const weekday = (moment: number) => new Date(moment).getUTCDay()
const isWeekend = (moment: number) => weekday(moment) === saturday || weekday(moment) === sunday

/** The first such weekday on or after a day. */
function firstFrom(wanted: number | undefined = 0, year: number, month: number, day: number) {
  const from = noon(year, month, day)
  return from + ((wanted - weekday(from) + 7) % 7) * MS_PER_DAY
}

const noon = (year: number, month: number, day: number) => Date.UTC(year, month - 1, day, 12)
const dayText = (moment: number) => new Date(moment).toISOString().slice(0, 10)
