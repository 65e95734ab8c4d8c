import { isIP } from 'node:net'
import { isPublicAddress } from '../outside/public-address'

/**
 * Where a request comes from that passed through proxies, whatever their addresses: the last one on the open internet
 * that they tell of. What stands before it, its sender may have made up.
 */
export function visitorAddress({ headers }: Request) {
  const passedOn = (headers.get('x-forwarded-for') ?? '').split(',').map(withoutPort)
  return passedOn.findLast(isPublicAddress) ?? passedOn.findLast((address) => isIP(address))
}

const withoutPort = (written: string) => written.trim().replace(/^\[(.*)\](:\d+)?$|^([\d.]+):\d+$/, '$1$3')
