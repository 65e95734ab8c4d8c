import { knownAmount } from '~/app/core/money/known-amount'
import { cutText } from '~/app/core/text/cut-text'
import { birthdayObstacle } from '~/app/planning/people/birthday'
import { distinctIds } from '~/app/planning/people/recipient-selection'
import { getRecipientSelectionMode, toggleRecipient } from '~/app/planning/recipients/toggle-recipient'
import type { ItemStatus, Room } from '~/app/planning/records'
import { retailerNameFromUrl } from '~/app/planning/shops/retailer-name'
import type { ProductOption, VariantOffer } from '~/app/products/links/product-extraction'
import { guessProductNameFromUrl } from '~/app/products/names/name-in-link'
import { pickSharedLink } from '../shared-in/shared-link'
import type { ShareContext } from './share-context'

export interface QuickCaptureForm {
  /** `christmas`, `birthday`, or `custom:` and the id of an upcoming occasion. */
  occasionChoice: string
  name: string
  description: string
  /** What the shop asks, in pounds as it was typed. */
  price: string
  paidPrice: string
  /** When the shop's page confirmed the price. */
  priceCheckedAt: string | null
  retailer: string
  productUrl: string
  notes: string
  status: ItemStatus
  giftType: string
  roomIds: string[]
  wishlistSelected: boolean
  productImage: string | null
  productImages: string[]
  availableOptions: ProductOption[]
  selectedOptions: Record<string, string>
  variantOffers: VariantOffer[]
  /** The chosen version's own page is being read. */
  variantPending: boolean
  lookupRunning: boolean
  statusMessage: string
  /** What the page behind the link called the product and said of it. */
  told: { [Field in 'name' | 'description']?: string | null }
  /** What somebody entered themselves: no answer fills it any more. */
  touched: { [Field in TouchedField]?: true }
}

export type TouchedField = 'name' | 'description' | 'price' | 'retailer' | 'photo'

const noProduct = {
  availableOptions: [],
  selectedOptions: {},
  variantOffers: [],
  variantPending: false,
  lookupRunning: false,
}

const emptyForm = {
  ...noProduct,
  name: '',
  description: '',
  price: '',
  paidPrice: '',
  priceCheckedAt: null,
  retailer: '',
  productUrl: '',
  notes: '',
  status: 'need_to_get',
  giftType: 'any',
  roomIds: [],
  wishlistSelected: false,
  productImage: null,
  productImages: [],
  statusMessage: '',
  told: {},
  touched: {},
} satisfies Partial<QuickCaptureForm>

/** The form with what came along from the shop. */
export const captureFormFor = (share: ShareContext): QuickCaptureForm => ({
  ...emptyForm,
  occasionChoice: share.occasion,
  name: share.title,
  description: share.description,
  retailer: retailerNameFromUrl(share.link),
  productUrl: share.link ?? '',
  roomIds: distinctIds([share.recipient]),
  lookupRunning: !!share.link,
})

/** The form for the next gift, once one is saved. The occasion stays. */
export const nextCaptureForm = (
  { occasionChoice }: QuickCaptureForm,
  { isShopFlow, recipient }: ShareContext,
): QuickCaptureForm => ({
  ...emptyForm,
  occasionChoice,
  roomIds: isShopFlow ? distinctIds([recipient]) : [],
})

export const withoutProduct = (form: QuickCaptureForm): QuickCaptureForm => ({ ...form, ...noProduct })

/** Another link is another product: what the last one's page told is no longer true. */
export function enterLink(form: QuickCaptureForm, productUrl: string): QuickCaptureForm {
  const { told, touched } = form
  return {
    ...form,
    productUrl,
    availableOptions: [],
    selectedOptions: {},
    variantOffers: [],
    statusMessage: '',
    ...(!touched.name && form.name === told.name && { name: '' }),
    ...(!touched.description && form.description === told.description && { description: '' }),
    ...(!touched.retailer && { retailer: retailerNameFromUrl(productUrl) }),
    ...(!touched.price && { price: '', priceCheckedAt: null }),
    ...(!touched.photo && { productImage: null, productImages: [] }),
  }
}

/** A birthday gift is for one person, and only Christmas has kinds of gifts. */
export const chooseOccasion = (form: QuickCaptureForm, occasionChoice: string): QuickCaptureForm => ({
  ...form,
  occasionChoice,
  roomIds: occasionChoice === 'birthday' ? form.roomIds.slice(0, 1) : form.roomIds,
  giftType: occasionChoice === 'christmas' ? form.giftType : 'any',
})

export const choosePerson = (form: QuickCaptureForm, personId: string): QuickCaptureForm => ({
  ...form,
  roomIds: toggleRecipient(form.roomIds, personId, getRecipientSelectionMode(form.occasionChoice)),
})

export const customOccasionId = ({ occasionChoice }: Pick<QuickCaptureForm, 'occasionChoice'>) =>
  occasionChoice.startsWith('custom:') ? occasionChoice.slice('custom:'.length) : null

export const planningOccasion = ({ occasionChoice }: Pick<QuickCaptureForm, 'occasionChoice'>) =>
  occasionChoice === 'birthday' ? 'birthday' : 'christmas'

export const validLink = ({ productUrl }: Pick<QuickCaptureForm, 'productUrl'>) =>
  pickSharedLink(productUrl, '')

export const areOptionsPending = ({ availableOptions, selectedOptions }: QuickCaptureForm) =>
  availableOptions.some(({ name }) => !selectedOptions[name])

export const canSaveCapture = (form: QuickCaptureForm) =>
  !!(form.name.trim() || form.description.trim() || validLink(form))

/** The shop's picture was removed, or doesn't load: only its address is left. */
export const hasRefusedPicture = ({ touched, productImage, productImages }: QuickCaptureForm) =>
  !productImage && (!!touched.photo || productImages.length > 0)

/** A gift for an occasion needs somebody, or it would be in no planner. */
export const needsPerson = (form: QuickCaptureForm) =>
  !form.wishlistSelected && customOccasionId(form) !== null && form.roomIds.length === 0

/** Why nobody would find the gift again: its person has no birthday yet. */
export function obstacleTo({ occasionChoice, roomIds }: QuickCaptureForm, people: readonly Room[]) {
  const person = occasionChoice === 'birthday' && people.find(({ id }) => id === roomIds[0])
  return person ? birthdayObstacle(person) : undefined
}

/** What the gift is called when it is saved, also where nobody gave it a name. */
export function resolveCaptureName(form: Pick<QuickCaptureForm, 'name' | 'description' | 'productUrl'>) {
  const [firstLine = ''] = form.description.trim().split(/\r?\n/)
  const guessed = () => guessProductNameFromUrl(validLink(form) ?? '')
  return form.name.trim() || cutText(firstLine, 120).trim() || guessed() || 'Gift idea'
}

export const isInvalidAmount = (text: string) => text.trim() !== '' && knownAmount(text) === null

interface Choices {
  people: readonly { id: string; name: string }[]
  occasions: readonly { id: string; name: string }[]
}

/** Where the gift will be found, in words. */
export function destinationLabel(form: QuickCaptureForm, { people, occasions }: Choices) {
  if (form.wishlistSelected) return 'My Wishlist'
  const chosen = people.filter(({ id }) => form.roomIds.includes(id))
  const names = chosen.map(({ name }) => name).join(' + ')
  const occasion = occasions.find(({ id }) => id === customOccasionId(form))
  if (occasion) return `${names || 'Choose who it is for'} · ${occasion.name}`
  if (names) return `${names} · ${planningOccasion(form) === 'birthday' ? 'Birthday' : 'Christmas'}`
  return `${withoutPersonLabel(form)} · decide who later`
}

/** Where a gift waits until somebody knows who it is for. */
export const withoutPersonLabel = ({ status }: Pick<QuickCaptureForm, 'status'>) =>
  status === 'bought' ? 'Gift Stash' : 'Gift Inbox'
