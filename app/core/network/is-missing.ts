import type { UseQueryResult } from '@tanstack/react-query'

/** Whether a query never had an answer, and has given up or waits for a network. */
export const isMissing = (query: Pick<UseQueryResult, 'isPending' | 'isPaused' | 'isLoadingError'>) =>
  query.isPending ? query.isPaused : query.isLoadingError
