/*
 * Picks the issuer and client for a provider and discovers its configuration, keeping one promise
 * for each issuer in a map that lasts as long as the process.
 */
import { allowInsecureRequests, type Configuration, discovery } from 'openid-client'
import { z } from 'zod'
import { refusal } from '../../http/refusal'
import type { Settings } from '../../settings'

export const provider = z.enum(['google', 'azure'])
export type Provider = z.infer<typeof provider>

/** How to speak to a provider: what it publishes about itself, asked once, and who we are to it. */
export async function configurationOf(provider: Provider, settings: Settings) {
  const [issuer, id, secret] =
    provider === 'google'
      ? [settings.GOOGLE_ISSUER, settings.GOOGLE_CLIENT_ID, settings.GOOGLE_CLIENT_SECRET]
      : [settings.MICROSOFT_ISSUER, settings.MICROSOFT_CLIENT_ID, settings.MICROSOFT_CLIENT_SECRET]
  if (!id) throw refusal('provider_unavailable')
  // The library refuses plain HTTP unless told otherwise, so this applies just to issuers whose
  // address starts with http:.
  const execute = issuer.startsWith('http:') ? [allowInsecureRequests] : []
  const configuration =
    configurations.get(issuer) ?? discovery(new URL(issuer), id, secret, undefined, { execute, timeout: 10 })
  // The promise is stored, not its result, so calls that arrive during discovery share one
  // request.
  configurations.set(issuer, configuration)
  // A failed discovery is forgotten, so the next call tries again. This caller still gets the
  // error.
  configuration.catch(() => configurations.delete(issuer))
  return configuration
}

const configurations = new Map<string, Promise<Configuration>>()
