import { useQuery } from '@tanstack/react-query'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { fetchBankHolidays } from '../calendar/bank-holidays'
import { getLondonToday } from '../calendar/london-time'
import { getNextPayMonth } from '../calendar/pay-month'
import type { MyEventView } from '../records'
import { groupPaydayBookings } from './group-bookings'
import { computeCoveredPayday } from './payday'
import { loadPaydayMonthData } from './payday-month'

/** What this month's payday is for, by the bank holidays and payments of this moment. */
export function usePaydayPlan(events: MyEventView[]) {
  const today = getLondonToday(useCurrentLocalDate())
  return useQuery({
    queryKey: ['my-events-payday', today],
    queryFn: async ({ signal }) => {
      const month = today.slice(0, 7)
      const [holidays, data] = await Promise.all([fetchBankHolidays(signal), loadPaydayMonthData(month)])
      const nextPayday = computeCoveredPayday(getNextPayMonth(month), holidays)
      return {
        month,
        payday: computeCoveredPayday(month, holidays),
        nextPayday,
        budgetPence: data.budgetPence,
        plan: groupPaydayBookings({ ...data, events, month, nextPayday, today }),
      }
    },
    networkMode: 'always',
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
}
