/*
 * Works out which bookings the current London month's payday has to carry. The query loads bank
 * holidays and the month's stored bookings together and derives this payday and the next from the
 * same holidays. The select step then groups those bookings with the caller's live events.
 */
import { useQuery } from '@tanstack/react-query'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { tryingAgain } from '~/app/core/network/trying-again'
import { fetchBankHolidays } from '../calendar/bank-holidays'
import { getLondonToday } from '../calendar/london-time'
import { getNextPayMonth } from '../calendar/pay-month'
import type { MyEventView } from '../records'
import { groupPaydayBookings } from './group-bookings'
import { computeCoveredPayday } from './payday'
import { loadPaydayMonthData } from './payday-month'

/** What this month's payday is for, by the bank holidays and payments of this moment. */
export function usePaydayPlan(events: MyEventView[]) {
  const { id } = useSignedInUser()
  const today = getLondonToday(useCurrentLocalDate())
  // The first seven characters of an ISO day are its month: 2026-06-10 gives 2026-06. It is part
  // of the key, so a new month loads afresh.
  const month = today.slice(0, 7)
  return useQuery({
    queryKey: ['my-events-payday', id, month],
    queryFn: async ({ signal }) => {
      const [holidays, bookings] = await Promise.all([fetchBankHolidays(signal), loadPaydayMonthData(month)])
      const payday = computeCoveredPayday(month, holidays)
      return { payday, nextPayday: computeCoveredPayday(getNextPayMonth(month), holidays), bookings }
    },
    // Events and today are read here and are not in the key, so a change to them regroups the
    // loaded bookings without another fetch.
    select: ({ payday, nextPayday, bookings }) => ({
      month,
      payday,
      nextPayday,
      budgetPence: bookings.budgetPence,
      plan: groupPaydayBookings({ ...bookings, events, month, nextPayday, today }),
    }),
    ...tryingAgain,
    networkMode: 'always',
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
}
