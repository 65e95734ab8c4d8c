import { takingTurns } from '../turns'

/** In characters. Only texts that phones share come to more. */
const usual = 10_000

const inTurn = takingTurns(1)

/** The page for an address of 100,000 characters takes as long as ten others, which are heard between two of that kind. */
export const longAddressInTurn = <Page>({ url }: Request, page: () => Promise<Page>) =>
  url.length > usual ? inTurn(page) : page()
