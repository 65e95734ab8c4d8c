import { addressIn } from '~/app/core/navigation/web-address'

/** The host of a link, or of a text that is one already, without "www."; empty where there is none. */
export function hostOf(hostOrLink: string) {
  const text = hostOrLink.trim().toLowerCase()
  const host = text.includes('://') ? hostOfUrl(text) : text.replace(/^www\.|\.$/g, '')
  return /[\s/?#:@]/.test(host) ? '' : host
}

export const hostOfUrl = (link: unknown) =>
  (typeof link === 'string' && addressIn(link)?.hostname.replace(/^www\.|\.$/g, '')) || ''

export const isHostWithin = (host: string, domain: string) => host === domain || host.endsWith(`.${domain}`)
