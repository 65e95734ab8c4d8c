import { isIP } from 'node:net'
import ipaddr from 'ipaddr.js'

/** Whether a number address belongs to the open internet: not to this machine, its network or a tunnel into one. */
export function isPublicAddress(text: string) {
  if (!isIP(text)) return false
  const address = ipaddr.process(text)
  if (address.range() !== 'unicast') return false
  // Everything that was ever given out of version 6 begins with 001.
  return address instanceof ipaddr.IPv4 || (address.parts[0] ?? 0) >> 13 === 1
}
