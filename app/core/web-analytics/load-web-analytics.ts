/**
 * Counts page views with Google's tag, but only while consent is stored and the html element names
 * a public path. Page load, the consent and route events and storage changes all lead to refresh,
 * which decides anew whether to set up, count or withdraw. The variables at the top of the
 * function remember what this page load has already done.
 */
interface WebAnalyticsSettings {
  measurementId: string
  tagScriptUrl: string
  consentKey: string
  consentEvent: string
  routeEvent: string
}

declare global {
  interface Window {
    dataLayer?: unknown[]
    gtag?: (...command: unknown[]) => void
    [optOut: `ga-disable-${string}`]: boolean
  }
}

/** Runs in the document's head as text of its own, before the application: everything it uses is inside it. */
export function loadWebAnalytics(settings: WebAnalyticsSettings) {
  const { measurementId, tagScriptUrl, consentKey, consentEvent, routeEvent } = settings
  let isSetUp = false
  let isWithdrawn = false
  let lastPath = ''

  function refresh() {
    const path = document.documentElement.dataset.publicPath
    const isAllowed = hasConsent()
    // Google's tag sends nothing for this id while the flag is true, so a step to a page without a
    // public path silences a tag that is already loaded.
    window[`ga-disable-${measurementId}`] = !isAllowed || !path
    if (!isAllowed) return withdraw()
    if (!path || document.readyState === 'loading') return
    if (!isSetUp) setUp()
    // Consent and storage events also end up here on a page that has been counted.
    if (path === lastPath) return
    lastPath = path
    window.gtag?.('event', 'page_view', {
      page_location: location.origin + path,
      page_path: path,
      page_title: document.title,
    })
  }

  function hasConsent() {
    try {
      return localStorage.getItem(consentKey) === 'accepted'
    } catch {
      return false
    }
  }

  function setUp() {
    isSetUp = true
    window.dataLayer ??= []
    window.gtag ??= function gtag() {
      // biome-ignore lint/complexity/noArguments: the tag tells commands by this very object
      window.dataLayer?.push(arguments)
    }
    // Queued ahead of config, so that the tag knows the consent before it handles the id.
    window.gtag('consent', 'default', {
      analytics_storage: 'granted',
      ad_storage: 'denied',
      ad_user_data: 'denied',
      ad_personalization: 'denied',
    })
    window.gtag('js', new Date())
    window.gtag('config', measurementId, {
      send_page_view: false,
      allow_google_signals: false,
      allow_ad_personalization_signals: false,
    })
    const tag = document.createElement('script')
    const address = new URL(tagScriptUrl)
    address.searchParams.set('id', measurementId)
    tag.src = address.href
    tag.async = true
    tag.dataset.tovGoogleAnalytics = 'true'
    document.head.prepend(tag)
  }

  /** A script that has run can't be taken back: the page begins again without it. */
  function withdraw() {
    if (!isSetUp || isWithdrawn) return
    isWithdrawn = true
    window.gtag?.('consent', 'update', { analytics_storage: 'denied' })
    for (const cookie of document.cookie.split('; ')) {
      const name = cookie.split('=')[0] ?? ''
      if (!/^_ga(_|$)/.test(name)) continue
      // A cookie goes only under the domain it was set with, which document.cookie doesn't tell.
      for (const domain of ['', `; domain=${location.hostname}`, `; domain=.${location.hostname}`]) {
        // biome-ignore lint/suspicious/noDocumentCookie: the other way isn't there in every browser
        document.cookie = `${name}=; expires=Thu, 01 Jan 1970 00:00:00 GMT; path=/${domain}`
      }
    }
    location.reload()
  }

  addEventListener(consentEvent, refresh)
  addEventListener(routeEvent, refresh)
  // Tells of changes made in other tabs; the key is null when the whole storage was cleared.
  addEventListener('storage', ({ key }) => {
    if (key === consentKey || key === null) refresh()
  })
  // While the head is being read the title may still be missing, so the first look waits for the
  // document.
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', refresh)
  else refresh()
}
