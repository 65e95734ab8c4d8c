import { addressIn } from '~/app/core/navigation/web-address'
import type { Settings } from '../settings'
import { refusal } from './refusal'
import { noteRefusedOrigin } from './refused-origin'

/**
 * Which pages may ask. Our own always; the phone shells come from another origin, so their browser wants to
 * read that in the answer: these are the headers for it.
 */
export function headersForOrigin(request: Request, settings: Settings): Record<string, string> {
  const origin = request.headers.get('origin')
  if (!origin) return {}
  if (isFromShell(request, settings)) {
    return {
      'access-control-allow-origin': origin,
      'access-control-allow-headers': 'authorization, content-type',
      'access-control-max-age': '86400',
      vary: 'origin',
    }
  }
  const ours = [settings.PUBLIC_ORIGIN, settings.WWW_ORIGIN, ...settings.TRUSTED_ORIGINS]
  // Behind a proxy the scheme may differ, the host does not.
  if (ours.includes(origin) || origin.replace(/^https?:\/\//, '') === new URL(request.url).host) return {}
  noteRefusedOrigin(addressIn(origin), settings)
  throw refusal('site_refused', `${origin} is not among the trusted origins.`)
}

/** The phone apps show our pages from an origin of their own, where our cookies don't reach. */
export function isFromShell({ headers }: Request, { ANDROID_APP_ORIGIN, IOS_APP_ORIGIN }: Settings) {
  const origin = headers.get('origin')
  return origin !== null && [ANDROID_APP_ORIGIN, IOS_APP_ORIGIN].includes(origin)
}
