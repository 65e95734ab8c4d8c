import type { ProductExtraction } from '../links/product-extraction'

/** A link to look up, with whatever came along when it was shared. */
export interface ProductExtractionRequest {
  url: string
  sharedUrl?: string
  title?: string
  text?: string
  share?: string
  htmlText?: string
  subject?: string
  intentTitle?: string
  sharedImageUrl?: string
  urls?: string[]
  clipTexts?: string[]
  clipHtmlTexts?: string[]
  clipUris?: string[]
}

export interface ProductExtractionResult extends ProductExtraction {
  ok: boolean
  /** `selection_required`: a size, colour or version must be chosen. `blocked`: the shop lets no reader in. */
  status: 'success' | 'selection_required' | 'failed' | 'blocked' | 'partial'
  error: string | null
  /** A sentence for people. */
  message: string | null
  debug: ProductExtractionDebug
}

/** How the answer was found. Other readers than our own are not asked yet, so what tells of them stays empty. */
interface ProductExtractionDebug {
  candidateUrls: string[]
  sharedUrl: string | null
  resolvedUrl: string | null
  redirectIdentityLost: boolean
  directStatus: number | null
  directBlocked: boolean
  productRecordHit: boolean
  productRecordDetailsFresh: boolean
  productRecordPriceFresh: boolean
  retailerRoute: string
  retailerProfileHit: boolean
  exactSources: string[]
  jinaUsed: boolean
  jinaStatus: number | null
  browserlessUsed: boolean
  browserlessStatus: number | null
  earlyStop: string | null
  priceSource: string | null
  totalMs: number
}

export const noDebug = (link: string): ProductExtractionDebug => ({
  candidateUrls: link ? [link] : [],
  sharedUrl: link || null,
  resolvedUrl: null,
  redirectIdentityLost: false,
  directStatus: null,
  directBlocked: false,
  productRecordHit: false,
  productRecordDetailsFresh: false,
  productRecordPriceFresh: false,
  retailerRoute: '',
  retailerProfileHit: false,
  exactSources: [],
  jinaUsed: false,
  jinaStatus: null,
  browserlessUsed: false,
  browserlessStatus: null,
  earlyStop: null,
  priceSource: null,
  totalMs: 0,
})
