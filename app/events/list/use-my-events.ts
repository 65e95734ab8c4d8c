import { useQuery } from '@tanstack/react-query'
import { useState } from 'react'
import { useCurrentLocalDate } from '~/app/core/calendar/use-current-local-date'
import { getLondonToday } from '../calendar/london-time'
import { ensureCurrentYearOccurrences } from '../changing/yearly-events'
import { loadMyEvents } from './load-my-events'

/** All events of this account, with this year's of those that come again. */
export function useMyEvents(userId: string) {
  const year = Number(getLondonToday(useCurrentLocalDate()).slice(0, 4))
  const [reloads, setReloads] = useState(0)
  const { data: events, isError } = useQuery({
    // A new key for each reading: a slow answer to an earlier one never takes the place of a newer.
    queryKey: ['my-events', userId, year, reloads],
    queryFn: async () => {
      await ensureCurrentYearOccurrences(year)
      return (await loadMyEvents()).events
    },
    networkMode: 'always',
    retry: false,
    staleTime: Number.POSITIVE_INFINITY,
    gcTime: 0,
  })
  return { events, isError, reload: () => setReloads((count) => count + 1) }
}
