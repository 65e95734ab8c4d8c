import { refusal } from './refusal'

/** What anybody may send, in bytes. */
export const little = 100_000

/**
 * The bytes a request carries. Before more than a little of it is read, `insist` can refuse whoever sends it. A body
 * that is refused is heard to its end all the same: a browser reads no answer earlier, and the next request on its
 * connection, which a proxy may give to somebody else, would wait behind what is left.
 */
export async function bytesOf(
  request: { body: AsyncIterable<Uint8Array> | null },
  limit: number,
  insist?: () => Promise<unknown>,
) {
  const body: Body = { chunks: [], size: 0 }
  let size = 0
  let pieces = 0
  try {
    for await (const chunk of request.body ?? []) {
      const isMuch = size <= little && size + chunk.length > little
      size += chunk.length
      if (size > limit) refuse(body, refusal('request_too_large', `The limit is ${limit} bytes.`))
      else if (isMuch) await insist?.().catch((error) => refuse(body, error))
      if (!body.refused) keep(body, chunk)
      if (++pieces > piecesFor(size)) {
        refuse(body, refusal('request_malformed', 'The body came in crumbs.'))
        break
      }
    }
  } catch {
    throw refusal('nobody_waits')
  } finally {
    letGo(body)
  }
  if (body.refused) throw body.refused
  return Buffer.concat(body.chunks)
}

/**
 * Networks bring hundreds of bytes at once. Each piece takes its time and memory, so of a body that is sent byte by byte
 * not even the rest is heard.
 */
const piecesFor = (size: number) => 1_000 + size / 200

interface Body {
  chunks: Uint8Array[]
  size: number
  refused?: unknown
}

/** In bytes, of all bodies that are on their way together: somebody could begin thousands and end none. */
const mostArriving = 300_000_000
/** In the order in which they began. */
const arriving = new Set<Body>()
let held = 0

function keep(body: Body, chunk: Uint8Array) {
  arriving.add(body)
  body.chunks.push(chunk)
  body.size += chunk.length
  held += chunk.length
  for (const earliest of arriving) {
    if (held <= mostArriving) break
    refuse(earliest, refusal('53'))
  }
}

function refuse(body: Body, reason: unknown) {
  body.refused ??= reason
  body.chunks = []
  letGo(body)
}

function letGo(body: Body) {
  if (arriving.delete(body)) held -= body.size
}
