/*
 * Gets a token by opening a page of the public site in a frame and waiting for the message it
 * posts back. The action and a fresh nonce travel in the address's hash, and an answer counts only
 * if both come back unchanged from this very frame and origin. Frame and listener serve one check
 * and go however it ends.
 */
import { publicConfig } from '~/app/core/configuration/public-config'
import { newId } from '~/app/core/new-id'
import { firstOutcome } from './first-outcome'

/** The widget can't run on the Android app's own origin, so a page of the public site runs it in a frame. */
export async function runNativeBridgeBotCheck(action: string): Promise<string> {
  if (typeof window === 'undefined') throw new Error('A native browser environment is required')
  if (window.location.origin !== 'https://localhost') throw new Error('Unexpected Android web origin')
  const { publicOrigin } = publicConfig()
  const nonce = newId()
  const frame = bridgeFrame(
    `${publicOrigin}/__turnstile/native-bridge#${new URLSearchParams({ nonce, action })}`,
  )
  const listening = new AbortController()
  const sorry = 'Security check failed. Please try again.'
  try {
    return await firstOutcome<string>({ within: 75_000, tooLate: sorry }, (succeed, fail) => {
      const hear = ({ source, origin, data }: MessageEvent) => {
        if (source !== frame.contentWindow || origin !== publicOrigin) return
        // Messages that don't match are passed over, not taken as a failure, so a stray one can't
        // end the check.
        if (data?.type !== 'tov:native-turnstile' || data.nonce !== nonce || data.action !== action) return
        // An answer with an empty token or one of 2049 characters settles nothing either, and the
        // wait runs on to its limit of 75 seconds.
        if (data.failed === true) fail(sorry)
        else if (typeof data.token === 'string' && data.token && data.token.length <= 2048)
          succeed(data.token)
      }
      // Listens before the frame is on the page, because loading starts then and no answer may be
      // missed.
      window.addEventListener('message', hear, { signal: listening.signal })
      frame.addEventListener('error', () => fail(sorry))
      document.body.append(frame)
    })
  } finally {
    listening.abort()
    frame.remove()
  }
}

function bridgeFrame(address: string) {
  const frame = document.createElement('iframe')
  frame.src = address
  frame.title = 'Security check'
  frame.setAttribute('aria-label', 'Security check')
  frame.style.cssText =
    'position:fixed;bottom:12px;left:50%;transform:translateX(-50%);width:min(376px,calc(100vw - 20px));height:160px;border:0;background:white;z-index:2147483647'
  return frame
}
