import { type Mail, send } from '../mail/send'
import type { Service } from '../service'
import { siteOf } from './return-address'

/**
 * Mails the owner of an account about a change that may not be theirs. It is made already, so nobody waits for the
 * mail, and one that can't be sent changes nothing.
 */
export function tellOwner(
  notice: (to: string, site: string) => Mail,
  address: string,
  request: Request,
  { settings }: Service,
) {
  send(notice(address, siteOf(request, settings)), settings).catch((error: Error) =>
    console.error('The owner of an account was not told of a change:', error.stack),
  )
}
