import { refusal } from '../http/refusal'
import type { Settings } from '../settings'

/**
 * Mailed links lead back only to our own pages: anywhere else, the link for somebody's address would carry their
 * sign-in away. The address a request came to proves nothing, since its sender writes it.
 */
export function insistOnOwnPage(address: string, settings: Settings) {
  if (!URL.canParse(address) || !isOurs(new URL(address), settings)) throw refusal('return_address_refused')
}

/** Providers also lead back into the phone apps. A mail is read anywhere, and their address is there only on the phone. */
export function insistOnOwnPageOrApp(address: string, settings: Settings) {
  const { ANDROID_APP_ORIGIN, IOS_APP_ORIGIN } = settings
  const isApp = [ANDROID_APP_ORIGIN, IOS_APP_ORIGIN].some(
    (origin) => origin && address.startsWith(`${origin}/`),
  )
  if (!isApp) insistOnOwnPage(address, settings)
}

function isOurs({ protocol, host, hostname }: URL, settings: Settings) {
  const { PUBLIC_ORIGIN, WWW_ORIGIN, TRUSTED_ORIGINS } = settings
  const ours = [PUBLIC_ORIGIN, WWW_ORIGIN, ...TRUSTED_ORIGINS]
  // Until a public origin is set, Tovera serves this machine alone.
  const local =
    !PUBLIC_ORIGIN &&
    ['http:', 'https:'].includes(protocol) &&
    [settings.HOST, 'localhost', '127.0.0.1', '[::1]'].includes(hostname)
  return ours.includes(`${protocol}//${host}`) || local
}
