import ipaddr from 'ipaddr.js'

interface Network {
  name: string
  /** How many times the usual it may try altogether: several homes can lie in it. */
  share: number
}

/**
 * The networks that a request comes from, the widest last. Of version 6, a home or a rented server owns all addresses
 * that begin with the same 56 bits, some with the same 48. This machine itself is none: a proxy on it speaks for
 * everybody.
 */
export function networksOf(request: Request): Network[] {
  const written = 'ip' in request && typeof request.ip === 'string' ? request.ip : ''
  if (!ipaddr.isValid(written)) return []
  const address = ipaddr.process(written)
  if (address.range() === 'loopback') return []
  if (address instanceof ipaddr.IPv4) return [{ name: address.toString(), share: 1 }]
  const digits = Buffer.from(address.toByteArray()).toString('hex')
  return [
    { name: digits.slice(0, 14), share: 1 },
    { name: digits.slice(0, 12), share: 3 },
  ]
}

/** The one by which callers take turns; empty for this machine. */
export const networkOf = (request: Request) => networksOf(request).at(-1)?.name ?? ''
