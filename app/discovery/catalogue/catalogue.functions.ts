/*
 * Lets the browser ask for a page of the catalogue, its shops and its gift feed, each passing
 * serverFnMiddleware before the work is handed to catalogue.server. Only the page takes input, and
 * it is checked field by field, with limits on lengths and numbers, before the handler sees it. A
 * value outside them, such as a cursor above 1,000,000, is refused.
 */
import { createServerFn } from '@tanstack/react-start'
import { z } from 'zod'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { GAMING_PLATFORMS } from '../categories/gaming-platforms'
import { hasSubcategories, type ShoppingCategory } from '../categories/subcategories'
import { ANIMALS } from '../people/animals'
import { catalogueShops, giftsOfAllShops, pageOfCatalogue } from './catalogue.server'
import { GIFT_SORTS, PRICE_BANDS } from './catalogue-gift'

/**
 * The type alone checks nothing at run time, so the id is tested with hasSubcategories. A category
 * without subcategories therefore doesn't pass as a filter; 'all', 'him' and 'her' are let in
 * separately.
 */
const category = z.custom<ShoppingCategory>((id) => typeof id === 'string' && hasSubcategories(id))

/** One page of the catalogue for a search and its filters. */
export const browseChristmasCataloguePage = createServerFn({ method: 'POST' })
  .middleware([serverFnMiddleware])
  .validator(
    z.object({
      search: z.string().max(100),
      filter: z.union([z.enum(['all', 'him', 'her']), category]),
      subcategory: z.string().regex(/^[a-z0-9-]{1,80}$/),
      platform: z.enum(['all', ...GAMING_PLATFORMS.map(({ id }) => id)]),
      category: z.string().max(200),
      priceBand: z.enum(PRICE_BANDS),
      giftSort: z.enum(GIFT_SORTS),
      shopId: z.string().regex(/^(all|\d{1,10})$/),
      bundlesOnly: z.boolean(),
      occasion: z.enum(['christmas', 'birthday']),
      childAge: z.int().min(0).max(17).nullish(),
      mayBeChild: z.boolean().optional(),
      animal: z.enum(ANIMALS).nullish(),
      cursor: z.int().min(0).max(1_000_000),
    }),
  )
  .handler(({ data }) => pageOfCatalogue(data))

/** All shops with gifts in the catalogue. */
export const getCatalogueShopOptions = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .handler(() => catalogueShops())

/** The best gifts of every shop. */
export const getChristmasGiftFeed = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .handler(() => giftsOfAllShops())
