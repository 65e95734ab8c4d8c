import { promisify } from 'node:util'
import { gzip } from 'node:zlib'

/** An answer that is JSON already. Phones on the road are glad of a long one compressed, to a tenth or less. */
export async function jsonAnswer(json: string, request: Request) {
  const headers = { 'content-type': 'application/json' }
  const isWorthIt = json.length > 5_000 && /\bgzip\b/.test(request.headers.get('accept-encoding') ?? '')
  if (!isWorthIt) return new Response(json, { headers })
  const compressed = await promisify(gzip)(json)
  return new Response(new Uint8Array(compressed), { headers: { ...headers, 'content-encoding': 'gzip' } })
}
