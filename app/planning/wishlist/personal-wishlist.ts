import { queryOptions } from '@tanstack/react-query'
import { call } from '~/app/core/backend/data'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import { formValuesDiffer } from '../forms/entries'
import { refuseExcluded } from '../gifts/excluded-retailer'
import { doneOrFound } from '../saving/done-or-found'

declare module '~/app/core/backend/tables' {
  interface Procedures {
    list_personal_wishlist: PersonalWishlistItem[] | null
    save_personal_wishlist_item: PersonalWishlistItem
    delete_personal_wishlist_item: null
  }
}

/** Something the account holder would like to be given. */
export interface PersonalWishlistItem {
  id: string
  name: string
  /** A web address, or the reference of a private photo. */
  image: string | null
  price: number | null
  product_url: string | null
  notes: string | null
  retailer_name: string | null
  brand: string | null
  selected_options: Record<string, string>
}

export interface PersonalWishlistInput {
  name: string
  image?: string | null
  price?: number | null
  productUrl?: string | null
  notes?: string | null
  retailerName?: string | null
  brand?: string | null
  selectedOptions?: Record<string, string> | null
}

/** The whole wishlist. Whoever changes it refreshes this key. */
export const personalWishlistQuery = (enabled = true) =>
  queryOptions({ queryKey: ['personal-wishlist'], enabled, queryFn: listPersonalWishlist })

export async function listPersonalWishlist() {
  const items = await call('list_personal_wishlist')
  return (items ?? []).map(withSafeLink)
}

interface WishOptions {
  /** Of a new one: it can be saved again after an answer that got lost, without being there twice. */
  newId?: string
  /** The item as the form showed it. Only what differs from that is changed. */
  seen?: PersonalWishlistItem
}

/** Changes the item with this id, or adds one when there is none. */
export async function savePersonalWishlistItem(
  id: string | null,
  input: PersonalWishlistInput,
  { newId, seen }: WishOptions = {},
) {
  refuseExcluded({ retailer: input.retailerName, merchantUrl: input.productUrl })
  const wish = {
    _name: input.name,
    _image: input.image ?? null,
    _price: input.price ?? null,
    _product_url: productLink(input.productUrl),
    _notes: input.notes ?? null,
    _retailer_name: input.retailerName ?? null,
    _brand: input.brand ?? null,
    _selected_options: input.selectedOptions ?? {},
  }
  const _only = seen ? columnsThatDiffer(wish, seen) : Object.keys(wish).map(columnOf)
  const saved = await doneOrFound(
    () =>
      call('save_personal_wishlist_item', {
        _id: id,
        ...wish,
        ...(newId && { _new_id: newId }),
        ...(seen && { _only }),
      }),
    async () => {
      const found = (await listPersonalWishlist()).find((item) => item.id === (id ?? newId))
      return found && !columnsThatDiffer(wish, found).some((column) => _only.includes(column)) ? found : null
    },
  )
  return withSafeLink(saved)
}

const columnsThatDiffer = (wish: object, item: PersonalWishlistItem) =>
  Object.entries(wish)
    .filter(([argument, value]) => formValuesDiffer(value, Reflect.get(item, columnOf(argument))))
    .map(([argument]) => columnOf(argument))

const columnOf = (argument: string) => argument.slice(1)

export const deletePersonalWishlistItem = (id: string) => call('delete_personal_wishlist_item', { _id: id })

function productLink(given: string | null | undefined) {
  if (!given?.trim()) return null
  const link = safeExternalUrl(given)
  if (!link) throw new Error('Product link must be an http:// or https:// URL without embedded credentials.')
  return link
}

const withSafeLink = (item: PersonalWishlistItem): PersonalWishlistItem => ({
  ...item,
  product_url: safeExternalUrl(item.product_url),
})
