import { cutText } from '~/app/core/text/cut-text'
import { hostOf, hostOfUrl } from './host-of'
import { findRetailer } from './uk-retailers'

/** A gift's shop as it is stored and shown: the name given, else the one its link tells. */
export function normaliseRetailerName(name: string | null | undefined, link: string | null | undefined) {
  const given = name?.trim() ?? ''
  // "co" is what a careless reading of a .co.uk address leaves.
  const isLeftover = /^co$/i.test(given) && /\.co\.uk$/.test(hostOfUrl(link))
  return given && !isLeftover ? given : retailerNameFromUrl(link) || given
}

export const retailerNameFromUrl = (link: string | null | undefined) =>
  (link && /^\s*https?:/i.test(link) && deriveRetailerName(link)) || ''

export function deriveRetailerName(hostOrLink: string) {
  const host = hostOf(hostOrLink)
  return findRetailer(host)?.name ?? (nameFromHost(host) || null)
}

function nameFromHost(host: string) {
  const labels = host.split('.')
  const name = labels.at(publicSuffix.test(labels.slice(-2).join('.')) ? -3 : -2) ?? labels[0] ?? ''
  const words = name.split(/[-_]+/).map((word) => word.charAt(0).toUpperCase() + word.slice(1))
  return cutText(words.join(' ').trim(), 100)
}

const publicSuffix = /^((co|org|net|me|ac|gov|sch|ltd|plc)\.uk|(com|net|org)\.au|co\.(nz|jp)|com\.br)$/
