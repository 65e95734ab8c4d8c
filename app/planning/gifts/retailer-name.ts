import { cutText } from '~/app/core/text/cut-text'

/** A gift's shop as it is stored and shown: the name given, else the one its link tells. */
export function normaliseRetailerName(name: string | null | undefined, link: string | null | undefined) {
  const given = name?.trim() ?? ''
  // "co" is what a careless reading of a .co.uk address leaves.
  const isLeftover = /^co$/i.test(given) && /\.co\.uk$/.test(hostOf(link))
  return given && !isLeftover ? given : retailerNameFromUrl(link) || given
}

export function retailerNameFromUrl(link: string | null | undefined) {
  const labels = hostOf(link).split('.')
  const name = labels.at(publicSuffix.test(labels.slice(-2).join('.')) ? -3 : -2) ?? labels[0] ?? ''
  const words = name.split(/[-_]+/).map((word) => word.charAt(0).toUpperCase() + word.slice(1))
  return cutText(words.join(' ').trim(), 100)
}

const publicSuffix = /^((co|org|net|me|ac|gov|sch|ltd|plc)\.uk|(com|net)\.au|co\.(nz|jp)|com\.br)$/

function hostOf(link: string | null | undefined) {
  if (!link || !URL.canParse(link)) return ''
  const { protocol, hostname } = new URL(link)
  return /^https?:$/.test(protocol) ? hostname.replace(/^www\.|\.$/g, '') : ''
}
