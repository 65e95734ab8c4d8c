import { publicConfig } from '~/app/core/configuration/public-config'

/** The bank holidays of England and Wales, and the years that are known in full. */
export interface BankHolidayCalendar {
  dates: ReadonlySet<string>
  years: ReadonlySet<string>
}

/** Asked anew each time: a government may add a holiday, and a payday moves with it. */
export async function fetchBankHolidays(signal?: AbortSignal): Promise<BankHolidayCalendar> {
  const response = await fetch(feedAddress(), { cache: 'no-store', signal })
  if (!response.ok) {
    throw new Error("We couldn't check bank holidays in England and Wales. Please try again.")
  }
  return readBankHolidays(await response.json())
}

/** Our own server answers it too, for a page of the phone apps as well. */
function feedAddress() {
  const { bankHolidayOrigin, backendUrl } = publicConfig()
  return new URL('/bank-holidays.json', bankHolidayOrigin ?? new URL(backendUrl, location.href)).href
}

export function readBankHolidays(feed: unknown): BankHolidayCalendar {
  const division = field(feed, 'england-and-wales')
  if (division === undefined) throw new Error('The bank holiday calendar is incomplete.')
  const events = field(division, 'events')
  if (!Array.isArray(events)) throw new Error('The bank holiday data is invalid.')
  const dates = new Set(events.map(dateOf))
  if (dates.size < 15) throw new Error('Too few official bank holidays were returned.')
  return { dates, years: coveredYears([...dates]) }
}

function dateOf(event: unknown) {
  const date = field(event, 'date')
  if (typeof date === 'string' && /^\d{4}-\d{2}-\d{2}$/.test(date)) return date
  throw new Error('An official bank holiday date is invalid.')
}

/** A year counts once it reaches from January to December. */
function coveredYears(dates: string[]) {
  const years = new Set(dates.map((date) => date.slice(0, 4)))
  return new Set(
    [...years].filter((year) => {
      const ofYear = dates.filter((date) => date.startsWith(year))
      return (
        ofYear.length >= 6 && ['01', '12'].every((month) => ofYear.some((date) => date.slice(5, 7) === month))
      )
    }),
  )
}

const field = (value: unknown, name: string): unknown =>
  typeof value === 'object' && value !== null && Object.hasOwn(value, name) ? Object(value)[name] : undefined
