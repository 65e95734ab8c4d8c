import { callerOf } from '~/server/auth/caller'
import { jsonBody } from '~/server/http/json-body'
import { headersForOrigin } from '~/server/http/origin'
import { refusal, refusalToTell } from '~/server/http/refusal'
import { service } from '~/server/service'
import { lookUpProduct, productExtractionRequest } from './look-up-product.server'

/** Looks a product up for the phone apps, whose pages have an origin of their own. */
export async function answerApp(request: Request) {
  const tovera = await service()
  let headers: Record<string, string> = {}
  try {
    headers = headersForOrigin(request, tovera.settings)
    if (request.method === 'OPTIONS') return new Response(null, { status: 204, headers })
    const { userId } = await callerOf(request, tovera)
    if (!userId) throw refusal('sign_in_needed')
    // What a phone hands over with a share can be long.
    const data = await jsonBody(request, productExtractionRequest, { limit: 2_000_000 })
    return Response.json(await lookUpProduct(data, request, { userId }), { headers })
  } catch (error) {
    const { message, status = 500 } = refusalToTell(error)
    return Response.json({ error: message }, { status, headers })
  }
}
