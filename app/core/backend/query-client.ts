import { QueryClient } from '@tanstack/react-query'
import { BackendError } from './backend-error'

/** What this browser knows. On the server every visitor gets one of their own. */
export function queryClient() {
  if (typeof document === 'undefined') return newQueryClient()
  ofThisBrowser ??= newQueryClient()
  return ofThisBrowser
}

let ofThisBrowser: QueryClient | undefined

const newQueryClient = () => new QueryClient({ defaultOptions: { queries: { retry: mayYetSucceed } } })

/** A refusal stays a refusal; only a stumbling network or server is asked again. */
const mayYetSucceed = (failures: number, error: Error) =>
  failures < 3 && !(error instanceof BackendError && error.status && error.status < 500)
