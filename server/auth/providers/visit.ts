/*
 * Sends a browser to a provider and takes it back, with a row in provider_visits joining the two
 * halves. The start stores the secrets of the visit under a hash of its state. The return deletes
 * that row, exchanges the provider's code for claims, and makes a link from them. Accounts are not
 * touched here; that waits until the link is opened.
 */
import {
  authorizationCodeGrant,
  buildAuthorizationUrl,
  calculatePKCECodeChallenge,
  type IDToken,
  randomNonce,
  randomPKCECodeVerifier,
} from 'openid-client'
import { z } from 'zod'
import type { Endpoint } from '../../http/endpoint'
import { jsonBody } from '../../http/json-body'
import { leadTo } from '../../http/lead-to'
import type { Settings } from '../../settings'
import { countAttempt } from '../attempts'
import { callerOf } from '../caller'
import { deviceKey } from '../entry'
import { hashOf, newKey } from '../keys'
import { type Link, newLink } from '../links/links'
import { insistOnOwnPageOrApp } from '../return-address'
import { configurationOf, type Provider, provider } from './configuration'

const entrySchema = z.object({ provider, redirectTo: z.string(), deviceKey })

/** Answers the provider's address, where somebody proves who they are. */
export const startProvider: Endpoint = async (request, service) => {
  const { settings } = service
  const { provider, redirectTo, deviceKey } = await jsonBody(request, entrySchema)
  // Checked before anything is stored, since the return trip later trusts the redirect_to in the
  // row.
  insistOnOwnPageOrApp(redirectTo, settings)
  await countAttempt(request, service, 'provider')
  // Comes before the insert, so a provider that isn't set up leaves no visit behind.
  const configuration = await configurationOf(provider, settings)
  const { userId } = await callerOf(request, service)
  // The state is stored as a hash, because it only has to be recognised. The verifier and nonce
  // are stored as they are, because the exchange needs their real values.
  const state = newKey()
  const nonce = randomNonce()
  const verifier = randomPKCECodeVerifier()
  // The inner select gives null unless the caller is a guest, so a registered account is never
  // recorded as the guest to carry over.
  await service.database.asServer((query) =>
    query(
      `insert into provider_visits
         (state_hash, provider, code_verifier, nonce, device_hash, guest_id, redirect_to, expires_at)
       values ($1, $2, $3, $4, $5, (select id from users where id = $6 and is_anonymous), $7,
         now() + interval '15 minutes')`,
      [hashOf(state), provider, verifier, nonce, hashOf(deviceKey), userId, redirectTo],
    ),
  )
  const address = buildAuthorizationUrl(configuration, {
    redirect_uri: callbackAddress(request, settings).href,
    scope: 'openid email',
    state,
    nonce,
    code_challenge: await calculatePKCECodeChallenge(verifier),
    code_challenge_method: 'S256',
  })
  return Response.json({ address: address.href })
}

/**
 * Where the provider sends people back to. Nothing changes yet: they are handed a link, which only the browser
 * that began can open, so nobody can be talked into proving who they are for somebody else's account.
 */
export const finishProvider: Endpoint = async (request, service) => {
  const state = new URL(request.url).searchParams.get('state') ?? ''
  // Finding and deleting in one statement makes a state work once: of two requests with the same
  // state, just one gets the row. An expired visit is not found either.
  const [visit] = await service.database.asServer((query) =>
    query<Visit>(
      `delete from provider_visits where state_hash = $1 and expires_at > now()
       returning provider, code_verifier, nonce, device_hash, guest_id, redirect_to`,
      [hashOf(state)],
    ),
  )
  // Without a visit there is no return address to rely on, so this leads to a fixed path.
  if (!visit) return leadTo('/auth/link#not-proven')
  try {
    const { sub, email } = await provenClaims(request, visit, service.settings)
    // The email may be undefined here. That is no error yet, since a known identity can be opened
    // without one.
    const link: Link = {
      purpose: 'provider',
      userId: visit.guest_id,
      email,
      metadata: { provider: visit.provider, subject: sub },
      redirectTo: visit.redirect_to,
      deviceHash: visit.device_hash,
    }
    return leadTo(await service.database.asServer((query) => newLink(query, link)))
  } catch (error) {
    console.error(`Signing in with ${visit.provider} failed:`, error instanceof Error ? error.message : error)
    // Keeps the page somebody was heading for: a return address ending in ?redirect=/list leads to
    // /auth/link?redirect=%2Flist#not-proven, on the same origin as the return address.
    const goal = new URL(visit.redirect_to).searchParams.get('redirect')
    const search = goal ? `?${new URLSearchParams({ redirect: goal })}` : ''
    return leadTo(new URL(`/auth/link${search}#not-proven`, visit.redirect_to).href)
  }
}

interface Visit {
  provider: Provider
  code_verifier: string
  nonce: string
  device_hash: Uint8Array
  guest_id: string | null
  redirect_to: string
}

async function provenClaims(request: Request, visit: Visit, settings: Settings) {
  const { search, searchParams } = new URL(request.url)
  // The library derives the redirect_uri of the exchange from this address, and it must equal the
  // one sent at the start. So the query is put on the public address, which can differ from the
  // one this request shows.
  const address = new URL(search, callbackAddress(request, settings))
  // The state is compared with itself here. What ties it to a visit is the lookup by hash in
  // finishProvider.
  const tokens = await authorizationCodeGrant(await configurationOf(visit.provider, settings), address, {
    pkceCodeVerifier: visit.code_verifier,
    expectedNonce: visit.nonce,
    expectedState: searchParams.get('state') ?? '',
  })
  const claims = tokens.claims()
  if (!claims) throw new Error('The provider gave no identity')
  const email =
    typeof claims.email === 'string' && isProven(claims) ? claims.email.trim().toLowerCase() : undefined
  return { sub: claims.sub, email }
}

/**
 * A company can write any address into its own Microsoft accounts, so there only private accounts count, and
 * those whose domain Microsoft has checked.
 */
function isProven({ email_verified, xms_edov, tid }: IDToken) {
  const privateAccounts = '9188040d-6c67-4c5b-b112-36a304b66dad'
  // email_verified has to be the boolean true. xms_edov may be true, 1 or either as text, since
  // String() makes them "true" or "1"; a missing one becomes "undefined" and doesn't count.
  return email_verified === true || tid === privateAccounts || ['true', '1'].includes(String(xms_edov))
}

/** The same path sends people off and takes them back. */
const callbackAddress = (request: Request, { PUBLIC_ORIGIN }: Settings) =>
  new URL(new URL(request.url).pathname, PUBLIC_ORIGIN ?? request.url)
