export type WishlistItemKind = 'gift' | 'voucher'

type Options = Record<string, string> | null | undefined

/** The option that tells vouchers from gifts. It is never shown among the others. */
export const GIFT_FORMAT_OPTION = 'Gift format'

export const wishlistKindFromOptions = (options: Options): WishlistItemKind =>
  options?.[GIFT_FORMAT_OPTION] === 'Voucher' ? 'voucher' : 'gift'

export const wishlistItemKind = (item: { selected_options?: Options }) =>
  wishlistKindFromOptions(item.selected_options)

/** The options that people chose, as pairs of name and value. */
export const displayWishlistOptions = (options: Options) =>
  Object.entries(options ?? {}).filter(([name]) => name !== GIFT_FORMAT_OPTION)
