import { useQuery, useQueryClient } from '@tanstack/react-query'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { tryingAgain } from '~/app/core/network/trying-again'
import { getLondonToday } from '../calendar/london-time'
import { ensureCurrentYearOccurrences } from '../changing/yearly-events'
import { loadMyEvents } from './load-my-events'

/** All events of this account, with this year's of those that come again. What was read stays until it is read anew. */
export function useMyEvents(userId: string) {
  const queryClient = useQueryClient()
  const year = Number(getLondonToday(useCurrentLocalDate()).slice(0, 4))
  const {
    data: events,
    isError,
    isFetching,
  } = useQuery({
    queryKey: ['my-events', userId, year],
    queryFn: async () => {
      await ensureCurrentYearOccurrences(year)
      return (await loadMyEvents()).events
    },
    ...tryingAgain,
    networkMode: 'always',
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  return {
    events,
    isError,
    isFetching,
    /** Together with what is planned for the payday. */
    reload: () => {
      for (const list of ['my-events', 'my-events-payday'])
        void queryClient.invalidateQueries({ queryKey: [list, userId] })
    },
  }
}
