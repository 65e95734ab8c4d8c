import { z } from 'zod'
import { addressIn } from '~/app/core/navigation/web-address'
import { hostOfUrl } from '~/app/planning/shops/host-of'
import { countAttempt } from '~/server/auth/attempts'
import { networkOf } from '~/server/http/networks'
import { fetchPage, NotPublic, type OutsidePage } from '~/server/outside/fetch-page'
import { service } from '~/server/service'
import { onBehalfOf, takingTurns } from '~/server/turns'
import { createEmptyProductExtraction } from '../links/product-extraction'
import { canonicaliseProductUrl } from '../links/product-url'
import { guessProductNameFromUrl } from '../names/name-in-link'
import { nameByTitle } from '../names/page-title'
import { cleanShareTitle } from '../names/share-title'
import { readProduct } from '../reading-pages/read-product.server'
import { noDebug, type ProductExtractionRequest, type ProductExtractionResult } from './lookup-result'

const text = z.string().optional()
const texts = z.array(z.string()).optional()

export const productExtractionRequest = z.object({
  url: z.string(),
  sharedUrl: text,
  title: text,
  text,
  share: text,
  htmlText: text,
  subject: text,
  intentTitle: text,
  sharedImageUrl: text,
  urls: texts,
  clipTexts: texts,
  clipHtmlTexts: texts,
  clipUris: texts,
}) satisfies z.ZodType<ProductExtractionRequest>

/** Looks a link up for somebody, who can't ask without end. */
export async function lookUpProduct(
  asked: ProductExtractionRequest,
  request: Request,
  caller: { userId: string },
) {
  const tovera = await service()
  await countAttempt(request, tovera, 'product-page', caller.userId)
  // Anybody can be many guests.
  return onBehalfOf(networkOf(request), () =>
    inTurn(() => productBehind(asked, tovera.settings.TEST_SHOP_ORIGIN)),
  )
}

// Each holds a page of some megabytes, and a connection to a site that may be slow.
const inTurn = takingTurns(24)

/** In characters, of a link or of a share's words. A request holds two million, which would take seconds to tidy. */
const longest = 10_000

/**
 * What the page behind a link says of its product. Of what came along when it was shared, only the name counts: a page
 * without data of its product can confirm it, and no more.
 */
async function productBehind(
  { url, sharedUrl = url, title, text }: ProductExtractionRequest,
  testShop?: string,
): Promise<ProductExtractionResult> {
  const began = performance.now()
  const link = url.length > longest ? null : canonicaliseProductUrl(url.trim())
  const source = sharedUrl.slice(0, longest)
  let product = createEmptyProductExtraction(link ?? url.slice(0, longest), source)
  const end = (
    status: ProductExtractionResult['status'],
    found: Partial<ProductExtractionResult> = {},
    debug: Partial<ProductExtractionResult['debug']> = {},
  ): ProductExtractionResult => ({
    ...product,
    ok: status === 'success' || status === 'selection_required',
    status,
    error: null,
    message: messages[status] ?? null,
    ...found,
    debug: {
      ...noDebug(link ?? ''),
      sharedUrl: source,
      retailerRoute: 'page',
      ...debug,
      totalMs: Math.round(performance.now() - began),
    },
  })

  if (!link) return end('failed', { error: 'link_malformed' })
  let page: OutsidePage
  try {
    page = await fetchPage(link, { trusted: testShop })
  } catch (error) {
    return end('failed', { error: error instanceof NotPublic ? 'link_not_public' : 'page_unreachable' })
  }
  // Short links say nothing to people, and end some day.
  const resolved = canonicaliseProductUrl(page.address) ?? link
  if (hostOfUrl(resolved) !== hostOfUrl(link)) product = createEmptyProductExtraction(resolved, source)
  const debug = { resolvedUrl: page.address, directStatus: page.status }
  if (refusals.has(page.status)) {
    return end('blocked', { error: 'page_blocked' }, { ...debug, directBlocked: true })
  }
  // A product that is gone often leads to the shop's first page.
  const redirectIdentityLost = isFirstPage(page.address) && !isFirstPage(link)
  if (!page.text || redirectIdentityLost) {
    return end('failed', { error: 'page_unreadable' }, { ...debug, redirectIdentityLost })
  }

  const found = await readProduct({
    html: page.text,
    address: page.address,
    links: [resolved, link],
  }).catch((error: Error) => console.error('A shop page could not be read.', error.message))
  if (!found) return end('failed', { error: 'page_unreadable' }, debug)
  const retailerName = found.retailerName ?? product.retailerName
  const isDescribed = found.source === 'structured-data'
  if (!isDescribed && isCheck.test(found.name ?? '')) {
    return end('blocked', { error: 'page_blocked' }, { ...debug, directBlocked: true })
  }
  const known = {
    shared: cleanShareTitle(title?.slice(0, longest), text?.slice(0, longest)).replace(
      /^(gift idea|shared product)$/i,
      '',
    ),
    inLink: guessProductNameFromUrl(resolved) || guessProductNameFromUrl(link),
    shop: retailerName ?? '',
  }
  const about = { isPriced: found.price !== null, isForOne: found.extractionConfidence === 'medium' }
  const name = isDescribed ? found.name : nameByTitle(found.name ?? '', known, about)
  if (!name) return end('failed', { error: 'product_missing', retailerName }, debug)
  const status = found.needsUserSelection
    ? 'selection_required'
    : found.price === null
      ? 'partial'
      : 'success'
  return end(
    status,
    { ...found, name, retailerName },
    {
      ...debug,
      exactSources: found.source ? [found.source] : [],
      priceSource: found.price === null ? null : found.source,
    },
  )
}

const refusals = new Set([401, 403, 429, 503])
const isFirstPage = (link: string) => addressIn(link)?.pathname === '/'

/** Titles of pages that want to know whether a person is reading. */
const isCheck =
  /^(just a moment|attention required|access (is )?denied|robot (check|or human)|are you (a )?(human|robot)|pardon our interruption|security (check|verification)|verify(ing)? (you|that you)|please verify|captcha|bot (check|verification)|request blocked|403 forbidden)/i

const messages: Partial<Record<ProductExtractionResult['status'], string>> = {
  blocked: "This shop doesn't let us read its pages. The link is kept: please add the details yourself.",
  failed: "We couldn't read that page. The link is kept: please add the details yourself.",
}
