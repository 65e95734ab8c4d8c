import { asCaller } from '~/server/database/as-caller'
import { refusal } from '~/server/http/refusal'
import { service } from '~/server/service'
import { lookUpProduct } from './look-up-product.server'
import type { ProductExtractionResult } from './lookup-result'

interface Enrichment {
  itemId: string
  sourceUrl: string
  selections: Record<string, string>
  /** Somebody removed the shop's picture, or it doesn't load: the gift goes without. */
  isPictureRefused?: boolean
}

/** Looks a saved gift's link up, and fills what is still empty when the answer comes. */
export async function enrichGift(
  { itemId, sourceUrl, selections, isPictureRefused = false }: Enrichment,
  request: Request,
  caller: { userId: string },
) {
  const { database } = await service()
  const [gift] = await asCaller(database, caller.userId, (query) =>
    query('select from items where id = $1', [itemId]),
  )
  if (!gift) throw refusal('42501')
  const product = await lookUpProduct({ url: sourceUrl }, request, caller).catch(() => null)
  await asCaller(database, caller.userId, (query) =>
    query(fill, [itemId, JSON.stringify(detailsOf(product, selections)), isPictureRefused]),
  )
}

/** What a lookup says of the version that somebody chose, in the columns of a gift. */
function detailsOf(product: ProductExtractionResult | null, selections: Record<string, string>) {
  const fitting = product?.variantOffers.filter(({ options }) =>
    Object.entries(options).every(([name, value]) => selections[name] === value),
  )
  const version = fitting?.length === 1 ? fitting[0] : undefined
  const { price, currency } = version ?? product ?? {}
  const images = version?.images.length ? version.images : product?.images
  const options = { ...product?.selectedOptions, ...selections }
  const isFailed = !product || product.status === 'failed'
  return {
    name: product?.name,
    price: currency === 'GBP' ? price : null,
    price_ex_vat: product?.priceExVat ?? false,
    retailer_name: product?.retailerName,
    brand: product?.brand,
    description: product?.description,
    images: images ?? [],
    selected_options: Object.keys(options).length > 0 ? options : null,
    enrichment_status: isFailed ? 'failed' : 'partial',
    enrichment_error: product?.message ?? null,
  }
}

/**
 * In one statement, so that nothing typed meanwhile is lost. What a bought gift cost only its buyer knows. A gift that
 * has its price needs no further look, whatever its shop says.
 */
const fill = `
  update items set
    name = case when items.name in ('Gift idea', 'Shared product') then coalesce(found.name, items.name)
      else items.name end,
    price = case when items.status = 'bought' then items.price else coalesce(items.price, found.price) end,
    price_ex_vat = case when items.price is null then found.price_ex_vat else items.price_ex_vat end,
    retailer_name = coalesce(nullif(items.retailer_name, ''), found.retailer_name),
    brand = coalesce(nullif(items.brand, ''), found.brand),
    description = coalesce(nullif(items.description, ''), found.description),
    image = case when $3 then items.image else coalesce(nullif(items.image, ''), items.images[1], found.images[1]) end,
    images = case when $3 or coalesce(items.image, items.images[1]) is not null then items.images
      else found.images end,
    selected_options = coalesce(items.selected_options, found.selected_options),
    enrichment_status = case when coalesce(items.price, found.price) is null then found.enrichment_status end,
    enrichment_error = case when coalesce(items.price, found.price) is null then found.enrichment_error end
  from jsonb_populate_record(null::items, $2) found
  where items.id = $1`
