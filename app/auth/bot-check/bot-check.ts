/*
 * Decides whether a request needs a token and gets it in the way that suits the page: through a
 * frame of the public site in the Android app, through the vendor's widget elsewhere. Callers get
 * undefined where the check is off or no site key applies, and a rejection where a check was tried
 * and failed.
 */
import { type PublicRuntimeConfig, publicConfig } from '~/app/core/configuration/public-config'
import { getNativePlatform } from '~/app/core/native/app-shell'

/** A one-time token for this action, or nothing where no check is made. One check runs at a time. */
export function getBotCheckToken(action: string): Promise<string | undefined> {
  const check = lastCheck.then(() => checkNow(action))
  // The queue's end swallows a failure so that the next check still runs. The caller holds the
  // other promise, which keeps it.
  lastCheck = check.catch(() => {})
  return check
}

export function isBotCheckEnabled(config: Pick<PublicRuntimeConfig, 'turnstileEnabled'>, hostname: string) {
  return config.turnstileEnabled ?? isPublicHost(hostname)
}

let lastCheck: Promise<unknown> = Promise.resolve()

async function checkNow(action: string) {
  const config = publicConfig()
  const { hostname = '', origin = '' } = typeof window === 'undefined' ? {} : window.location
  if (!isBotCheckEnabled(config, hostname)) return
  // Comes before the search for a site key, since the bridge is given only the action.
  if (origin === 'https://localhost' && getNativePlatform() === 'android') {
    const { runNativeBridgeBotCheck } = await import('./native-bridge')
    return runNativeBridgeBotCheck(action)
  }
  const siteKey =
    config.turnstileSiteKey?.trim() || (isPublicHost(hostname) ? config.turnstileDefaultSiteKey : undefined)
  if (!siteKey) return
  const { runWidget } = await import('./widget')
  return runWidget(siteKey, action)
}

function isPublicHost(hostname: string) {
  const publicHost = new URL(publicConfig().publicOrigin).hostname
  return [publicHost, `www.${publicHost}`].includes(hostname.trim().toLowerCase())
}
