/** The settings every browser gets with the document. None of them is a secret. */
export interface PublicRuntimeConfig {
  /** Where the backend answers. */
  backendUrl: string
  /** The fixed origin of the public site, without a trailing slash. */
  publicOrigin: string
  /** The start of links shown to other people, where it differs from the page's own origin. */
  publicAppOrigin?: string
  wwwOrigin?: string
  iosAppOrigin?: string
  /** With whom people can sign in instead of with a password. */
  signInProviders?: ('google' | 'microsoft')[]
  turnstileEnabled?: boolean
  turnstileSiteKey?: string
  /** Used on the public site alone, when no site key is set. */
  turnstileDefaultSiteKey?: string
  turnstileScriptUrl?: string
  affiliateScriptUrl?: string
  /** Page views of the public pages are counted where both of these are set. */
  analyticsMeasurementId?: string
  analyticsScriptUrl?: string
  /** Where the affiliate network's links lead through; ours through the first. */
  affiliateHosts?: string[]
  /** Who we are in the affiliate network. */
  affiliatePublisherId?: string
  /** The home page of the novelty shop that is featured before Christmas. */
  noveltyShopUrl?: string
  /** The hosts of shops, by their number in the affiliate network, whose offers need a closer look. */
  shopHosts?: Record<string, string>
  /** The code that the toy shop advertises for its sale. */
  toySaleCode?: string
  /** What the murder mystery shop announces for Black Friday. */
  blackFridayUrl?: string
  /** The shop that pays for a banner, and where that leads. */
  sponsoredShop?: { name: string; banner: string; link: string }
  /** Where a search engine's links to products lead through. They may have lost the chosen size. */
  searchShareHost?: string
  /** Who tells the bank holidays, where that isn't our own server. */
  bankHolidayOrigin?: string
  /** Where people can support the service with money. */
  contributionUrl?: string
  /** Where people can write to whoever runs the service. */
  operatorEmail?: string
  /** Where the regulator takes complaints about privacy. */
  complaintsUrl?: string
  /** Whether a language model outside helps to find gifts. */
  asksLanguageModel?: boolean
  /** Whether other applications may ask people for access to their plans. */
  connectsApps?: boolean
  /** Whether the Android app can be downloaded here. */
  androidApp?: boolean
  previewHosts?: string[]
  codePreviewHosts?: string[]
}

declare global {
  var __TOV_PUBLIC_CONFIG__: Partial<PublicRuntimeConfig> | undefined
}

/** The server sets the same global as it starts, so both sides read their settings here. */
export function publicConfig(): PublicRuntimeConfig {
  const origin = typeof location === 'undefined' ? 'http://localhost:3000' : location.origin
  return { backendUrl: '/backend/v1', publicOrigin: origin, ...globalThis.__TOV_PUBLIC_CONFIG__ }
}
