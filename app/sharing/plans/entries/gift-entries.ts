import { toast } from 'sonner'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { isWebLinkOrBlank, parseOptionalPrice } from '../gift-edits'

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
    isFine: ({ price }: GiftEntries) => !price.trim() || parseOptionalPrice(price) !== null,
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

/** Says what has to be put right first, and goes there. Answers whether all of it can be saved. */
export function areSound(entries: GiftEntries, form: HTMLFormElement, order: readonly Checked[]) {
  const wrong = firstWrong(entries, order)
  if (wrong) sayProblem(form, wrong, checks[wrong].problem)
  return !wrong
}

export const firstWrong = (entries: GiftEntries, order: readonly Checked[]) =>
  order.find((field) => !checks[field].isFine(entries))

export function sayProblem(form: HTMLFormElement, field: string, problem: string) {
  toast.error(problem)
  const control = form.elements.namedItem(field)
  if (control instanceof HTMLElement) control.focus()
}

/** As the backend takes them; what is checked already. */
export const giftDetails = ({ name, price, retailerName, retailerUrl }: GiftEntries) => ({
  name: name.trim(),
  price: parseOptionalPrice(price),
  retailerName,
  // As browsers write it: a space in a pasted link would be refused.
  retailerUrl: safeExternalUrl(retailerUrl) ?? retailerUrl,
})
