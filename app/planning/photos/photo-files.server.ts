import { getRequest } from '@tanstack/react-start/server'
import { z } from 'zod'
import { addressesOfGiftFiles, removeGiftFileIfUnused } from '~/server/files/gift-files'
import { isFromShell } from '~/server/http/origin'
import { service } from '~/server/service'

interface Caller {
  userId: string
}

/** Those of a large household. Checked as a whole: a finding for each of a million would fill the memory. */
export const manyReferences = z.custom<string[]>(
  (given) =>
    Array.isArray(given) &&
    given.length <= 10_000 &&
    given.every((reference) => typeof reference === 'string'),
)

/** Addresses by reference. Those that are malformed, unknown or hidden from the caller have none. */
export async function signedUrlsOf(
  references: string[],
  pathOf: (reference: string) => string | null,
  caller: Caller,
) {
  const opened = await service()
  const paths = new Map(references.map((reference) => [reference, pathOf(reference)]))
  const known = [...paths.values()].filter((path) => path !== null)
  const addresses = await addressesOfGiftFiles(known, caller.userId, opened)
  const { settings } = opened
  const origin = isFromShell(getRequest(), settings) ? settings.PUBLIC_ORIGIN : ''
  const urls: Record<string, string> = {}
  for (const [reference, path] of paths) {
    const address = path && addresses.get(path)
    if (address) urls[reference] = origin + address
  }
  return urls
}

export async function cleanUp(path: string | null, caller: Caller) {
  const { database } = await service()
  return path
    ? removeGiftFileIfUnused(path, caller.userId, database)
    : { ok: false, removed: false, inUse: false }
}
