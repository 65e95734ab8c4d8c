import * as z from 'zod/mini'

const categories = [
  'beauty',
  'toys',
  'books',
  'games_tech',
  'jewellery',
  'home',
  'flowers',
  'experiences',
  'personalised',
  'hobbies',
  'food_hampers',
] as const

const schema = z.object({
  view: z.optional(z.enum(['gifts', 'offers'])),
  shop: z.optional(z.string()),
  retailer: z.optional(z.string()),
  category: z.optional(z.enum(categories)),
  audience: z.optional(z.enum(['him', 'her'])),
  voucherCategory: z.optional(z.enum(['codes', 'tech', 'gaming', ...categories])),
  browse: z.optional(z.enum(['categories', 'subcategories', 'results'])),
  subcategory: z.optional(z.string().check(z.regex(/^[a-z0-9-]{1,80}$/))),
})

export type OffersPageParams = z.infer<typeof schema> & { advent?: true }

/** One wrong value drops them all, so that the page never opens half filtered; only `advent` stands alone. */
export function offersPageParams(raw: Record<string, unknown>): OffersPageParams {
  const nothing = Object.fromEntries(Object.keys(schema.shape).map((name) => [name, undefined]))
  const given = schema.safeParse(raw).data ?? {}
  return {
    advent: raw.advent === true || raw.advent === '1' || undefined,
    ...nothing,
    ...given,
    shop: parseShopId(given.shop),
    retailer: parseRetailerParam(given.retailer),
  }
}

export const parseShopId = (text: unknown) =>
  typeof text === 'string' && /^[1-9]\d{0,9}$/.test(text) ? text : undefined

export function parseRetailerParam(text: unknown) {
  const name = typeof text === 'string' ? text.trim() : ''
  return name && name.length <= 100 ? name : undefined
}
