/*
 * Describes the two reads of finished plans as query options, so that components and the code that
 * refreshes them share one key and one fetcher. The type declaration adds the procedures behind
 * them, and the one that sorts a gift, to the `Procedures` interface.
 */
import { queryOptions } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import type { ArchiveSummary, NeedsSortingList } from './finished-plans'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    list_needs_sorting: NeedsSortingList
    resolve_needs_sorting: null
    list_archive_summaries: ArchiveSummary[]
  }
}

/**
 * The household is part of the key, so two households never share a cached list.
 */
export const needsSortingQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['needs-sorting', householdId],
    queryFn: () => call('list_needs_sorting', { _household_id: householdId }),
  })

export const archiveSummariesQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['archive-summaries', householdId],
    queryFn: () => call('list_archive_summaries', { _household_id: householdId }),
  })
