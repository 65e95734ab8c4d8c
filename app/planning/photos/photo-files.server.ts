import { getRequest } from '@tanstack/react-start/server'
import { addressOfGiftFile, removeGiftFileIfUnused } from '~/server/files/gift-files'
import { isFromShell } from '~/server/http/origin'
import { service } from '~/server/service'

interface Caller {
  userId: string
}

export async function signedUrlOf(path: string | null, caller: Caller) {
  const { settings, database } = await service()
  const address = path && (await addressOfGiftFile(path, caller.userId, database))
  if (!address) return { ok: false, url: null }
  const origin = isFromShell(getRequest(), settings) ? settings.PUBLIC_ORIGIN : ''
  return { ok: true, url: `${origin}${address}` }
}

export async function cleanUp(path: string | null, caller: Caller) {
  const { database } = await service()
  return path
    ? removeGiftFileIfUnused(path, caller.userId, database)
    : { ok: false, removed: false, inUse: false }
}
