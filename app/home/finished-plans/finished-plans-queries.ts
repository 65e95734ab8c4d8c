import { queryOptions } from '@tanstack/react-query'
import { listArchiveSummaries, listNeedsSorting } from './finished-plans.functions'

export const needsSortingQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['needs-sorting', householdId],
    queryFn: () => listNeedsSorting({ data: { householdId } }),
  })

export const archiveSummariesQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['archive-summaries', householdId],
    queryFn: () => listArchiveSummaries({ data: { householdId } }),
  })
