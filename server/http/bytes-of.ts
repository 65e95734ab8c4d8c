import { refusal } from './refusal'

/** What anybody may send, in bytes. */
export const little = 100_000

/**
 * The bytes a request carries. Before more than a little of it is read, `insist` can refuse whoever sends it. A body
 * that is refused is heard to its end all the same: a browser reads no answer earlier, and the next request on its
 * connection, which a proxy may give to somebody else, would wait behind what is left.
 */
export async function bytesOf(request: Request, limit: number, insist?: () => Promise<unknown>) {
  const chunks: Uint8Array[] = []
  let size = 0
  let refused: unknown
  for await (const chunk of request.body ?? []) {
    const isMuch = size <= little && size + chunk.length > little
    size += chunk.length
    if (size > limit) refused ??= refusal('request_too_large', `The limit is ${limit} bytes.`)
    else if (isMuch) await insist?.().catch((error) => (refused = error))
    if (refused) chunks.length = 0
    else chunks.push(chunk)
  }
  if (refused) throw refused
  return Buffer.concat(chunks)
}
