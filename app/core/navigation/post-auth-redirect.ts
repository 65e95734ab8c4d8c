import { publicConfig } from '../configuration/public-config'
import { addressIn } from './web-address'

type Route = '/wishlist' | '/delete-account' | '/christmas'

export type PostAuthRedirect =
  { kind: 'route'; to: Route; href: Route } | { kind: 'oauth-consent'; href: string }

/** Where to go after signing in: one of a few places, whatever the address asks for. */
export function sanitisePostAuthRedirect(raw: string | null | undefined): PostAuthRedirect {
  const wish = raw?.trim() ?? ''
  if (wish === '/wishlist' || wish === '/delete-account') return route(wish)
  const authorization = consentAuthorization(wish)
  if (!authorization) return route('/christmas')
  return {
    kind: 'oauth-consent',
    href: `/oauth/consent?authorization_id=${encodeURIComponent(authorization)}`,
  }
}

const route = (to: Route): PostAuthRedirect => ({ kind: 'route', to, href: to })

function consentAuthorization(wish: string) {
  const { publicOrigin } = publicConfig()
  const address = wish.startsWith('/') && !wish.startsWith('//') && addressIn(wish, publicOrigin)
  if (!address || address.origin !== publicOrigin || !consentPaths.includes(address.pathname) || address.hash)
    return null
  if ([...address.searchParams.keys()].join() !== 'authorization_id') return null
  const id = address.searchParams.get('authorization_id')?.trim() ?? ''
  return id.length <= 2048 ? id : null
}

const consentPaths = ['/oauth/consent', '/.lovable/oauth/consent']
