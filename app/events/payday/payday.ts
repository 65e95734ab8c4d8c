import type { BankHolidayCalendar } from '../calendar/bank-holidays'
import { parseEventCalendarDate, shiftCalendarDate } from '../calendar/event-date'
import { getLondonPayMonth, instant, londonOffset } from '../calendar/london-time'
import { getNextPayMonth, isPayMonth } from '../calendar/pay-month'

/** When the salary of a month is expected. An estimate, never proof that it has arrived. */
export interface PaydaySchedule {
  /** The first day of the month. */
  payMonth: string
  /** One working day before the employer pays. */
  expectedRevolutDate: string
  /** 5 pm in the United Kingdom on that day. */
  expectedRevolutAt: string
}

/** Salaries are due on the 28th, or on the working day before. */
export function computePayday(month: string, bankHolidays: ReadonlySet<string>): PaydaySchedule {
  if (!isPayMonth(month)) throw new Error(`Invalid payroll month: ${month}`)
  const payMonth = `${month}-01`
  parseEventCalendarDate(payMonth)
  const due = `${month}-28`
  const paid = isUkWorkingDay(due, bankHolidays) ? due : findPreviousWorkingDay(due, bankHolidays)
  const expectedRevolutDate = findPreviousWorkingDay(paid, bankHolidays)
  return { payMonth, expectedRevolutDate, expectedRevolutAt: getPaydayCreditInstant(expectedRevolutDate) }
}

/** The same, as long as every bank holiday that can move it is known: in January those of December count too. */
export function computeCoveredPayday(month: string, { dates, years }: BankHolidayCalendar) {
  const year = month.slice(0, 4)
  const needed = month.endsWith('-01') ? [year, String(Number(year) - 1)] : [year]
  if (!needed.every((each) => years.has(each))) {
    throw new Error('Official holidays do not cover this payday. Check dates manually.')
  }
  return computePayday(month, dates)
}

export function findNextFuturePayday(now: Date, calendar: BankHolidayCalendar) {
  let month = getLondonPayMonth(now)
  for (let tried = 0; tried < 3; tried++) {
    const payday = computeCoveredPayday(month, calendar)
    if (now.getTime() < Date.parse(payday.expectedRevolutAt)) return payday
    month = getNextPayMonth(month)
  }
  throw new Error('No expected future payday found within 3 months')
}

function isUkWorkingDay(date: string, bankHolidays: ReadonlySet<string>) {
  const [year, month, day] = parseEventCalendarDate(date)
  const weekday = new Date(Date.UTC(year, month - 1, day)).getUTCDay()
  return weekday !== 0 && weekday !== 6 && !bankHolidays.has(date)
}

function findPreviousWorkingDay(date: string, bankHolidays: ReadonlySet<string>) {
  let day = date
  for (let tried = 0; tried < 366; tried++) {
    day = shiftCalendarDate(day, -1)
    if (isUkWorkingDay(day, bankHolidays)) return day
  }
  throw new Error('No previous working day found in calendar')
}

function getPaydayCreditInstant(date: string) {
  parseEventCalendarDate(date)
  const offset = londonOffset(date)
  if (offset === null) throw new Error('Unexpected UK timezone offset')
  return instant(date, 17 - offset)
}
