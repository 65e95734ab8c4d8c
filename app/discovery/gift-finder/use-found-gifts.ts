/*
 * Saves gifts that were found, picked from the catalogue or typed in by hand to somebody's list
 * for one occasion, and remembers what was saved. Catalogue gifts are first turned into products,
 * and all three ways end in `add`, which sets the occasion and year and reports the outcome in a
 * toast. The links saved so far keep the same product from being added twice, and only one product
 * is saved at a time.
 */
import { useState } from 'react'
import type { ItemFormPayload } from '~/app/planning/gift-form/item-form-payload'
import { birthdayObstacle } from '~/app/planning/people/birthday'
import { getPlanningYearFor } from '~/app/planning/plans/occasion-fields'
import type { PlanningMode } from '~/app/planning/plans/planning-mode'
import type { Item, ItemValues, Room } from '~/app/planning/records'
import { useGiftSaving } from '~/app/planning/saving/use-gift-saving'
import type { PlanningView } from '~/app/planning/use-planning'
import { toast } from '~/app/ui/notices/toast'
import type { CatalogueGift } from '../catalogue/catalogue-gift'
import type { RecommendationProduct } from '../products/recommendation-product'
import { useStateFor } from './use-state-for'

type FoundGiftStatus = 'inspiration' | 'need_to_get'

/**
 * Kept per person and occasion, because a product on one list may still be wanted on another.
 */
interface Saved {
  /** The product pages that are on the person's list now. */
  links: ReadonlySet<string>
  last: SavedGift | null
}

/** Where a gift is now, which may have been there before. */
export interface SavedGift extends Pick<Item, 'status' | 'occasion'> {
  title: string
  wasThere: boolean
}

const nothingSaved: Saved = { links: new Set(), last: null }

export function savedWords({ status, wasThere }: Pick<SavedGift, 'status' | 'wasThere'>) {
  // Comes first, because a gift that was there may have any status, "bought" included, while the
  // line below tells only two apart.
  if (wasThere) return `Already under ${LIST_NAMES[status]}`
  return status === 'need_to_get' ? 'Added to To Buy' : 'Gift idea saved 🎁'
}

const LIST_NAMES = { inspiration: 'Ideas', need_to_get: 'To Buy', bought: 'Bought' }

/** Puts what was found on a person's list. */
export function useFoundGifts(planning: PlanningView, person: Room | null, occasion: PlanningMode) {
  const gifts = useGiftSaving(planning.householdId)
  const [saved, change] = useStateFor(`${person?.id} ${occasion}`, nothingSaved)
  // Names the product and the status being saved, as `link:status`; empty while nothing is. That
  // tells which button of which product is busy.
  const [savingKey, setSavingKey] = useState('')
  const year = getPlanningYearFor({ occasion, room: person, activeChristmasYear: planning.activeYear })

  const add = (values: ItemValues & { name: string }, people: string[], link?: string) => {
    // Works from the item handed back, not from what was asked: a gift saved as an idea may
    // already stand under To Buy, and the words must name that list.
    const done = ({ name, status, occasion }: Item, isListed: boolean) => {
      // It may also have come from the stash.
      const wasThere = isListed || status === 'bought'
      const last = { title: name, status, occasion, wasThere }
      if (wasThere) toast.info(savedWords(last))
      else toast.success(savedWords(last))
      // Builds a new set, since a set changed in place would be the same object to React. Gifts
      // typed by hand have no link and only replace `last`.
      change(({ links }) => ({ links: link ? new Set([...links, link]) : links, last }))
    }
    // Spread after the values, so this occasion and year win over any that the values bring along.
    const plan = { occasion, occasion_year: year, gift_year: year }
    return gifts.add({ ...values, ...plan }, people, done, { failed: "Couldn't add that gift" })
  }

  async function saveProduct(product: RecommendationProduct, status: FoundGiftStatus) {
    const link = product.destinationUrl
    // Checked before anything is sent: somebody to save for, no other product on its way, and a
    // page that isn't on the list yet.
    if (!person || savingKey || saved.links.has(link)) return
    const obstacle = occasion === 'birthday' && birthdayObstacle(person)
    if (obstacle) return void toast.error(obstacle)
    setSavingKey(`${link}:${status}`)
    await add(
      {
        name: product.title,
        price: product.price,
        status,
        retailer_name: product.retailer,
        retailer_url: product.url,
        source_url: link,
        image: product.image || null,
        images: product.image ? [product.image] : [],
        brand: product.brand,
        tags: ['recommended'],
      },
      [person.id],
      link,
    )
    setSavingKey('')
  }

  return {
    saved,
    savingKey,
    saveProduct,
    saveCatalogueGift: (gift: CatalogueGift, status: FoundGiftStatus) => saveProduct(productOf(gift), status),
    // People picked in the form count first. With none picked the gift goes to the current person,
    // and without one the list stays empty.
    saveManualGift: ({ values, roomIds }: ItemFormPayload) =>
      add(values, roomIds.length > 0 || !person ? roomIds : [person.id]),
  }
}

/**
 * `destinationUrl` is the gift's own page, and `saveProduct` tells by it whether the gift is
 * saved. Fields like `score` or `epc` are filled only to complete the type, as saving doesn't read
 * them.
 */
const productOf = (gift: CatalogueGift): RecommendationProduct => ({
  title: gift.title,
  brand: null,
  retailer: gift.retailer,
  price: gift.price,
  currency: 'GBP',
  image: gift.image,
  url: gift.url,
  destinationUrl: gift.url,
  isAffiliate: true,
  advertiserId: gift.advertiserId,
  advertiserName: gift.retailer,
  approvalRate: null,
  epc: null,
  source: 'verified-catalog',
  productId: gift.productId ?? null,
  searchTokens: [],
  score: 0,
})
