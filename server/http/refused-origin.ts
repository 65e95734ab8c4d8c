import type { Settings } from '../settings'

const toldBy = new WeakMap<Settings, Set<string>>()

/**
 * Tells whoever runs the service, once, by which address people come that aren't served there: behind a proxy, nobody can
 * register until it is set. Strangers can make up as many as they like, so only the first few are told.
 */
export function noteRefusedOrigin(address: URL | null, settings: Settings) {
  const told = toldBy.get(settings) ?? new Set()
  toldBy.set(settings, told)
  const origin = address?.origin ?? 'null'
  if (origin === 'null' || told.has(origin) || told.size === 20) return
  told.add(origin)
  console.error(
    `People come by ${origin}, and are refused. If that is the address of Tovera, set PUBLIC_ORIGIN to it.`,
  )
}
