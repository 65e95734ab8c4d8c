import { queryOptions } from '@tanstack/react-query'

const server = () => import('./finished-plans.functions')

export const needsSortingQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['needs-sorting', householdId],
    queryFn: async () => (await server()).listNeedsSorting({ data: { householdId } }),
  })

export const archiveSummariesQuery = (householdId: string) =>
  queryOptions({
    queryKey: ['archive-summaries', householdId],
    queryFn: async () => (await server()).listArchiveSummaries({ data: { householdId } }),
  })
