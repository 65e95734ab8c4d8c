import { createReadStream } from 'node:fs'
import { Readable } from 'node:stream'
import { createGunzip } from 'node:zlib'
import { addressIn } from '~/app/core/navigation/web-address'

/** The text of a feed, from a file or an address, compressed or not. */
export async function openFeed(source: string): Promise<AsyncIterable<Uint8Array>> {
  const bytes = isAddress(source) ? await fetched(source) : createReadStream(source)
  // Some servers unpack it on the way, and a name proves nothing.
  const first: Buffer | null = await new Promise((resolve, reject) =>
    bytes.once('error', reject).once('readable', () => resolve(bytes.read())),
  )
  if (first) bytes.unshift(first)
  if (first?.[0] !== 0x1f || first[1] !== 0x8b) return bytes
  const unpacked = createGunzip()
  bytes.on('error', (error: Error) => unpacked.destroy(error))
  return bytes.pipe(unpacked)
}

export const isAddress = (source: string) => /^https?:/.test(source)

/** Addresses of feeds hold a key, so nothing that is said here names them. */
async function fetched(address: string) {
  const answer = await fetch(address).catch(() => null)
  if (!answer?.ok || !answer.body) {
    throw new Error(`The feed at ${addressIn(address)?.host} answered ${answer?.status ?? 'nothing'}.`)
  }
  return Readable.from(answer.body)
}
