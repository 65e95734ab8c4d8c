import os from 'node:os'
import { addressIn } from '~/app/core/navigation/web-address'
import { refusal } from '../http/refusal'
import { noteRefusedOrigin } from '../http/refused-origin'
import type { Settings } from '../settings'

/**
 * Mailed links lead back only to our own pages: anywhere else, the link for somebody's address would carry their
 * sign-in away. The address a request came to proves nothing, since its sender writes it.
 */
export function insistOnOwnPage(text: string, settings: Settings) {
  const address = addressIn(text)
  if (address && isOurs(address, settings)) return
  if (!address?.username) noteRefusedOrigin(address, settings)
  throw refusal('return_address_refused')
}

/** Providers also lead back into the phone apps. A mail is read anywhere, and their address is there only on the phone. */
export function insistOnOwnPageOrApp(address: string, settings: Settings) {
  const { ANDROID_APP_ORIGIN, IOS_APP_ORIGIN } = settings
  const isApp = [ANDROID_APP_ORIGIN, IOS_APP_ORIGIN].some(
    (origin) => origin && address.startsWith(`${origin}/`),
  )
  if (!isApp) insistOnOwnPage(address, settings)
}

/** The start of links in mails that tell of a change: nobody names a return address for those. */
export function siteOf(request: Request, settings: Settings) {
  const page = new URL(request.url)
  return (
    settings.PUBLIC_ORIGIN ?? (isOurs(page, settings) ? page.origin : `http://localhost:${settings.PORT}`)
  )
}

function isOurs({ protocol, host, hostname, username, password }: URL, settings: Settings) {
  const { PUBLIC_ORIGIN, WWW_ORIGIN, TRUSTED_ORIGINS } = settings
  // Somebody's own words would stand in front of our name in the mail.
  if (username || password) return false
  if ([PUBLIC_ORIGIN, WWW_ORIGIN, ...TRUSTED_ORIGINS].includes(`${protocol}//${host}`)) return true
  // Until a public origin is set, Tovera answers by the names of this machine, as in a home network.
  return (
    !PUBLIC_ORIGIN &&
    ['http:', 'https:'].includes(protocol) &&
    [settings.HOST, ...namesOfThisMachine()].includes(hostname)
  )
}

function namesOfThisMachine() {
  const name = os.hostname().toLowerCase()
  const addresses = Object.values(os.networkInterfaces()).flatMap((found = []) => found)
  return [
    'localhost',
    name,
    `${name}.local`,
    ...addresses.map(({ address, family }) => (family === 'IPv6' ? `[${address}]` : address)),
  ]
}
