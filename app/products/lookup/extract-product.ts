import { appShell, isNativeAppContext } from '~/app/core/native/app-shell'
import type { ProductExtractionRequest, ProductExtractionResult } from './lookup-result'

/** Looks up the product behind a link. Throws when nobody answers; the link is worth keeping all the same. */
export async function extractProduct(request: {
  data: ProductExtractionRequest
}): Promise<ProductExtractionResult> {
  if (usesNativeExtractionEndpoint()) {
    const app = await import('./look-up-from-app')
    return app.lookUpFromApp(request.data)
  }
  const server = await import('./product-lookup.functions')
  return server.extractProduct(request)
}

/** Pages within the phone apps have an origin of their own, where no server function answers. */
const usesNativeExtractionEndpoint = () =>
  typeof window !== 'undefined' && isNativeAppContext(window.location.origin, appShell())
