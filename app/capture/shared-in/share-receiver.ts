import { getNativePlatform, shellPlugin } from '~/app/core/native/app-shell'
import { type Listenable, listen } from '~/app/core/native/listen'

/** How the phone apps hand on what other apps share. Older apps lack some of it. */
interface ShareReceiverPlugin extends Listenable {
  getInitialShare?: () => Promise<unknown>
  getSharedImageDataUrl?: (
    share?: ShareSession,
  ) => Promise<{ dataUrl?: string; mimeType?: string } | undefined>
  recognizeSharedImageText?: (share?: ShareSession) => Promise<{ text?: string } | undefined>
  recognizeImageDataUrl?: (image: { dataUrl: string }) => Promise<{ text?: string } | undefined>
  finishShareSession?: (share?: ShareSession) => Promise<{ finished?: unknown } | undefined>
}

interface ShareSession {
  shareId: string
}

/** The phone app that hands on shares, speaking of the share that was read last; null in browsers. */
export function getShareReceiver() {
  const plugin = getNativePlatform() && shellPlugin('ShareReceiver')
  if (!isShareReceiver(plugin)) return null
  return {
    /** What opened the app. */
    getInitialShare: plugin.getInitialShare && (async () => (await plugin.getInitialShare?.()) ?? {}),
    getSharedImageDataUrl:
      plugin.getSharedImageDataUrl &&
      (async () => (await plugin.getSharedImageDataUrl?.(currentShareSession())) ?? {}),
    recognizeSharedImageText:
      plugin.recognizeSharedImageText &&
      (async () => (await plugin.recognizeSharedImageText?.(currentShareSession())) ?? {}),
    recognizeImageDataUrl:
      plugin.recognizeImageDataUrl &&
      (async (image: { dataUrl: string }) => (await plugin.recognizeImageDataUrl?.(image)) ?? {}),
    /** Answers with what ends it. */
    onShare: (take: (share: unknown) => void) => listen(plugin, 'shareReceived', take),
    finishShareSession:
      plugin.finishShareSession &&
      (async (share = currentShareSession()) =>
        (await plugin.finishShareSession?.(share)) ?? { finished: false }),
  }
}

const isShareReceiver = (plugin: unknown): plugin is ShareReceiverPlugin => Object(plugin) === plugin

/** The shares that a page works with, and one that it is done with but the phone still holds. */
export const shareSessions: { current?: string; released?: string } = {}

export const currentShareSession = () =>
  shareSessions.current ? { shareId: shareSessions.current } : undefined

/** Lets the phone forget a share that became a gift. Answers whether it did. */
export async function finishNativeShareSession(shareId?: string) {
  const id = shareId?.trim().slice(0, 80) || shareSessions.released || shareSessions.current
  if (shareSessions.released === id) shareSessions.released = undefined
  const finish = getShareReceiver()?.finishShareSession
  const answer = await finish?.(id ? { shareId: id } : undefined).catch(() => null)
  if (shareSessions.current === id) shareSessions.current = undefined
  return answer?.finished === true
}
