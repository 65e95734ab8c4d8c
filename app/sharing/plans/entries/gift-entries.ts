import { knownAmount } from '~/app/core/money/known-amount'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { refuse } from '~/app/ui/fields/form'
import { isWebLinkOrBlank } from '../gift-edits'

/** What people type about a gift of a shared plan. */
export interface GiftEntries {
  name: string
  price: string
  quantity: string
  retailerName: string
  retailerUrl: string
}

export const noEntries: GiftEntries = {
  name: '',
  price: '',
  quantity: '1',
  retailerName: '',
  retailerUrl: '',
}

type Checked = keyof typeof checks

const checks = {
  name: { isFine: ({ name }: GiftEntries) => !!name.trim(), problem: 'Gift name is required' },
  price: {
    isFine: ({ price }: GiftEntries) => !price.trim() || knownAmount(price) !== null,
    problem: 'Enter a valid planned price',
  },
  quantity: {
    isFine: ({ quantity }: GiftEntries) => {
      const count = Number(quantity)
      return Number.isInteger(count) && count >= 1 && count <= 999
    },
    problem: 'Enter a valid quantity',
  },
  retailerUrl: {
    isFine: ({ retailerUrl }: GiftEntries) => isWebLinkOrBlank(retailerUrl),
    problem: 'Use a valid http or https product link',
  },
}

/** What has to be put right first, for the form to say there. */
export function problemWith(entries: GiftEntries, order: readonly Checked[]) {
  const wrong = order.find((field) => !checks[field].isFine(entries))
  return wrong && refuse(wrong, checks[wrong].problem)
}

/** As the backend takes them; what is checked already. */
export const giftDetails = ({ name, price, retailerName, retailerUrl }: GiftEntries) => ({
  name: name.trim(),
  price: knownAmount(price),
  retailerName,
  // As browsers write it: a space in a pasted link would be refused.
  retailerUrl: safeExternalUrl(retailerUrl) ?? retailerUrl,
})
