import { inSlices } from '~/app/core/in-slices'
import type { AffiliateOffer, OffersAnswer } from './affiliate-offer'
import { isWanted } from './rules/current-offers'

const BEGIN = '{"offers":['
const END = ']}'

/** JSON with each offer on a line of its own. There may be thousands, and a phone can't read them all at one go. */
export const asOfferLines = ({ offers }: OffersAnswer) =>
  [BEGIN, offers.map((offer) => JSON.stringify(offer)).join(',\n'), END].join('\n')

/** Reads them as they arrive and judges each at once, so that nobody has to wait for it later. */
export async function readOfferLines({ body }: Response): Promise<OffersAnswer> {
  if (!body) throw new Error('The offers did not arrive.')
  const offers: AffiliateOffer[] = []
  const read = (line: string) => {
    if (!line || line === BEGIN) return
    const offer: AffiliateOffer = JSON.parse(line.replace(/,$/, ''))
    isWanted(offer)
    offers.push(offer)
  }
  const parts = body.pipeThrough(new TextDecoderStream()).getReader()
  let rest = ''
  for (let part = await parts.read(); !part.done; part = await parts.read()) {
    const lines = (rest + part.value).split('\n')
    rest = lines.pop() ?? ''
    await inSlices(lines, read)
  }
  if (rest !== END) throw new Error('The connection ended before all offers were here.')
  return { offers }
}
