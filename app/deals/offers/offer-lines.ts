import { inSlices } from '~/app/core/in-slices'
import type { AffiliateOffer, OffersAnswer } from '~/app/discovery/shops/affiliate-offer'
import { isWanted } from './rules/current-offers'

const BEGIN = '{"offers":['
const END = ']}'

/** JSON with each offer on a line of its own. There may be thousands, and a phone can't read them all at one go. */
export const asOfferLines = ({ offers }: OffersAnswer) =>
  [BEGIN, offers.map((offer) => JSON.stringify(offer)).join(',\n'), END].join('\n')

/** Reads them little by little and judges each at once, so that nobody has to wait for it later. */
export async function readOfferLines(answer: Response): Promise<OffersAnswer> {
  const offers: AffiliateOffer[] = []
  let last = ''
  await inSlices(linesIn(await answer.blob()), (line) => {
    last = line
    if (!line || line === BEGIN || line === END) return
    const offer: AffiliateOffer = JSON.parse(line.replace(/,$/, ''))
    isWanted(offer)
    offers.push(offer)
  })
  if (last !== END) throw new Error('The connection ended before all offers were here.')
  return { offers }
}

const PART = 256 * 1024

/** What a blob holds stays out of the page's way until it is asked for, unlike a body that is read as it arrives. */
async function* linesIn(text: Blob) {
  const decoder = new TextDecoder()
  let rest = ''
  for (let start = 0; start < text.size; start += PART) {
    const part = await text.slice(start, start + PART).arrayBuffer()
    const lines = (rest + decoder.decode(part, { stream: true })).split('\n')
    rest = lines.pop() ?? ''
    yield* lines
  }
  yield rest
}
