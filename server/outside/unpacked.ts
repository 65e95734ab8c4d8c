import type { IncomingMessage } from 'node:http'
import { PassThrough, pipeline, Readable, type Transform } from 'node:stream'
import { constants, createBrotliDecompress, createGunzip } from 'node:zlib'

/** In bytes: large shop pages have two million. What comes after is left. */
const most = 4_000_000

/** The beginning of an answer. However small it was packed, and however long it goes on, only so much is taken. */
export async function unpacked(response: IncomingMessage) {
  const packing = response.headers['content-encoding']?.trim().toLowerCase() || 'identity'
  const unpack = unpackers[packing]
  if (!unpack) throw new Error('This page is packed in an unknown way.')
  const contents = pipeline(Readable.from(beginning(response)), unpack(), noop)
  const chunks: Buffer[] = []
  for await (const chunk of beginning(contents)) chunks.push(chunk)
  return Buffer.concat(chunks).subarray(0, most)
}

// What goes wrong on the way, the last stream tells.
const noop = () => {}

// A page that is cut short is still unpacked as far as it goes.
const unpackers: Record<string, () => Transform> = {
  identity: () => new PassThrough(),
  gzip: () => createGunzip({ finishFlush: constants.Z_SYNC_FLUSH }),
  br: () => createBrotliDecompress({ finishFlush: constants.BROTLI_OPERATION_FLUSH }),
}

async function* beginning(chunks: AsyncIterable<Buffer>) {
  let size = 0
  for await (const chunk of chunks) {
    yield chunk
    size += chunk.length
    if (size >= most) return
  }
}
