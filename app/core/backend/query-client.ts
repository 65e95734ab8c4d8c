import { QueryClient, type QueryPersister } from '@tanstack/react-query'
import { nextTask } from '../next-task'
import { BackendError } from './backend-error'

/** What this browser knows. On the server every visitor gets one of their own. */
export function queryClient() {
  if (typeof document === 'undefined') return newQueryClient()
  ofThisBrowser ??= newQueryClient()
  return ofThisBrowser
}

let ofThisBrowser: QueryClient | undefined

const newQueryClient = () =>
  new ReadingAnew({ defaultOptions: { queries: { retry: mayYetSucceed, persister: askOnceShown } } })

/** A page that opens asks for many things. To send that takes longer than to draw it, so each waits for its turn. */
const askOnceShown: QueryPersister = async (ask, context) => {
  if (typeof document !== 'undefined') await nextTask()
  return ask(context)
}

/** A refusal stays a refusal; only a stumbling network or server is asked again. */
const mayYetSucceed = (failures: number, error: Error) =>
  failures < 3 && !(error instanceof BackendError && error.status && error.status < 500)

/**
 * After a change, a list is read anew also where it was just being read for the first time: that answer may be older
 * than the change. The library itself would be content with it.
 */
class ReadingAnew extends QueryClient {
  override refetchQueries(...[filters, options]: Parameters<QueryClient['refetchQueries']>) {
    for (const query of this.getQueryCache().findAll({ ...filters, fetchStatus: 'fetching' })) {
      if (query.state.data === undefined && !query.isDisabled()) void query.cancel({ silent: true })
    }
    return super.refetchQueries(filters, options)
  }
}
