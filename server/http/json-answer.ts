import { promisify } from 'node:util'
import { gzip } from 'node:zlib'

/** An answer that is JSON already. Phones on the road are glad of a long one compressed, to a tenth or less. */
export const jsonAnswer = async (json: string, request: Request) =>
  json.length > 5_000 && readsCompressed(request)
    ? compressedAnswer(await compress(json))
    : new Response(json, { headers })

export const compress = promisify<string, Buffer>(gzip)

export const readsCompressed = (request: Request) =>
  /\bgzip\b/.test(request.headers.get('accept-encoding') ?? '')

/** For what many people ask for: it is compressed once. */
export const compressedAnswer = (json: Buffer) =>
  new Response(new Uint8Array(json), { headers: { ...headers, 'content-encoding': 'gzip' } })

const headers = { 'content-type': 'application/json' }
