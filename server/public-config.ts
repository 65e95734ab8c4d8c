import { existsSync } from 'node:fs'
import type { PublicRuntimeConfig } from '~/app/core/configuration/public-config'
import { backendPath } from './http/backend-path'
import type { Settings } from './settings'

/** The settings that every browser gets. */
export function publicConfigOf(settings: Settings): PublicRuntimeConfig {
  return {
    backendUrl: backendPath,
    publicOrigin: settings.PUBLIC_ORIGIN ?? `http://localhost:${settings.PORT}`,
    publicAppOrigin: settings.PUBLIC_APP_ORIGIN,
    wwwOrigin: settings.WWW_ORIGIN,
    iosAppOrigin: settings.IOS_APP_ORIGIN,
    signInProviders: [
      ...(settings.GOOGLE_CLIENT_ID ? ['google' as const] : []),
      ...(settings.MICROSOFT_CLIENT_ID ? ['microsoft' as const] : []),
    ],
    turnstileEnabled: true,
    turnstileDefaultSiteKey: settings.TURNSTILE_SITE_KEY,
    turnstileScriptUrl: settings.TURNSTILE_SCRIPT_URL,
    affiliateScriptUrl: settings.AFFILIATE_SCRIPT_URL,
    analyticsMeasurementId: settings.ANALYTICS_MEASUREMENT_ID,
    analyticsScriptUrl: settings.ANALYTICS_SCRIPT_URL,
    affiliateHosts: settings.AFFILIATE_HOSTS,
    affiliatePublisherId: settings.AFFILIATE_PUBLISHER_ID,
    noveltyShopUrl: settings.NOVELTY_SHOP_URL,
    shopHosts: settings.SHOP_HOSTS,
    toySaleCode: settings.TOY_SALE_CODE,
    blackFridayUrl: settings.BLACK_FRIDAY_URL,
    sponsoredShop: sponsoredShopOf(settings),
    searchShareHost: settings.SEARCH_SHARE_HOST,
    bankHolidayOrigin: settings.BANK_HOLIDAY_ORIGIN,
    contributionUrl: settings.CONTRIBUTION_URL,
    operatorEmail: settings.OPERATOR_EMAIL,
    complaintsUrl: settings.COMPLAINTS_URL,
    asksLanguageModel: Boolean(settings.GIFT_IDEAS_URL),
    connectsApps: settings.CONNECTED_APPS.length > 0,
    androidApp: existsSync('public/downloads/Tovera.apk'),
    previewHosts: settings.PREVIEW_HOSTS,
    codePreviewHosts: settings.CODE_PREVIEW_HOSTS,
  }
}

/** Advertised only with all that belongs to it. */
function sponsoredShopOf(settings: Settings) {
  const { SPONSORED_SHOP_NAME: name, SPONSORED_SHOP_BANNER: banner, SPONSORED_SHOP_LINK: link } = settings
  return name && banner && link ? { name, banner, link } : undefined
}
