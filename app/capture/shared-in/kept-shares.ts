import { clearOnSignOut } from '~/app/auth/clear-local-session-data'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { newId } from '~/app/core/new-id'
import { NATIVE_SHARE_KEY_PREFIX } from '~/app/planning/clear-on-sign-out'
import { type NativeSharePayload, normaliseNativeSharePayload } from './native-share'
import { finishNativeShareSession, shareSessions } from './share-receiver'

/** Serves where the tab can't store anything. */
const inMemory = new Map<string, string>()
const mostInMemory = 20
clearOnSignOut(() => inMemory.clear())

/** Keeps a share for the page that will save it. The key goes into that page's address. */
export function storeNativeSharePayload(share: NativeSharePayload) {
  const key = `${Date.now()}-${newId().slice(0, 8)}`
  const text = JSON.stringify(normaliseNativeSharePayload(share))
  inMemory.set(key, text)
  for (const oldest of [...inMemory.keys()].slice(0, -mostInMemory)) inMemory.delete(oldest)
  tabStorage.write(NATIVE_SHARE_KEY_PREFIX + key, text)
  return key
}

/** What was shared, null once it is gone. The phone is asked about this share from then on. */
export function readNativeShare(key: string | undefined) {
  const share = keptShare(key)
  if (share) shareSessions.current = share.shareId
  return share
}

/** Lets go of a share that was saved or left, here and in the phone app. Another one may have come since. */
export async function endNativeShare(key: string | undefined) {
  const share = keptShare(key)
  if (!share) return
  releaseNativeShare(key)
  await finishNativeShareSession(share.shareId)
}

/** Forgets a share. */
export function releaseNativeShare(key: string | undefined) {
  if (!key) return
  shareSessions.released = keptShare(key)?.shareId ?? shareSessions.released
  inMemory.delete(key)
  tabStorage.remove(NATIVE_SHARE_KEY_PREFIX + key)
}

function keptShare(key: string | undefined) {
  const text = key && (tabStorage.read(NATIVE_SHARE_KEY_PREFIX + key) ?? inMemory.get(key))
  try {
    return text ? normaliseNativeSharePayload(JSON.parse(text)) : null
  } catch {
    return null
  }
}
