import { refusal } from '../http/refusal'
import type { Settings } from '../settings'

/**
 * Mailed links and providers lead back only to our own pages: anywhere else, the link for somebody's address
 * would carry their sign-in away. The address a request came to proves nothing, since its sender writes it.
 */
export function insistOnOwnPage(address: string, settings: Settings) {
  if (!URL.canParse(address) || !isOurs(new URL(address), settings)) throw refusal('return_address_refused')
}

function isOurs({ protocol, host, hostname }: URL, settings: Settings) {
  const { PUBLIC_ORIGIN, WWW_ORIGIN, TRUSTED_ORIGINS, ANDROID_APP_ORIGIN, IOS_APP_ORIGIN } = settings
  const ours = [PUBLIC_ORIGIN, WWW_ORIGIN, ...TRUSTED_ORIGINS, ANDROID_APP_ORIGIN, IOS_APP_ORIGIN]
  // Until a public origin is set, Tovera serves this machine alone.
  const local =
    !PUBLIC_ORIGIN &&
    ['http:', 'https:'].includes(protocol) &&
    [settings.HOST, 'localhost', '127.0.0.1', '[::1]'].includes(hostname)
  return ours.includes(`${protocol}//${host}`) || local
}
