/*
 * Judges by host, browser and frame whether a visit should be left out of analytics, and whether
 * the page is a preview. Both answers use `previewHosts`; `codePreviewHosts` count for the first
 * alone.
 */
import { publicConfig } from '../configuration/public-config'
import { isAndroidNative } from '../native/app-shell'
import { addressIn } from '../navigation/web-address'
import { belongsTo } from '../navigation/web-host'

interface AnalyticsExclusion {
  excluded: boolean
  reason: 'ssr' | 'automation' | 'internal-host' | 'embedded-preview' | 'local-dev' | ''
}

/** Whether a visit comes from somebody at work on the site, or from a machine. */
export function analyticsExclusion(): AnalyticsExclusion {
  const reason = exclusionReason()
  return { excluded: reason !== '', reason }
}

function exclusionReason() {
  if (typeof window === 'undefined') return 'ssr'
  const { previewHosts = [], codePreviewHosts = [] } = publicConfig()
  const host = window.location.hostname.toLowerCase()
  // The order decides which reason is given when several apply: an automated browser on
  // `localhost` is `automation`, not `local-dev`.
  if (navigator.webdriver || automationUserAgent.test(navigator.userAgent)) return 'automation'
  if (belongsTo(host, [...previewHosts, ...codePreviewHosts])) return 'internal-host'
  if (isFramed()) return 'embedded-preview'
  const local = ['localhost', '127.0.0.1', '0.0.0.0', '[::1]'].includes(host) || host.endsWith('.local')
  // A local host name inside the Android app is an ordinary visit and isn't excluded.
  return local && !isAndroidNative() ? 'local-dev' : ''
}

/** Whether the page is a preview build on the hosting platform, opened directly or in its editor. */
export function isPreviewHost() {
  if (typeof window === 'undefined') return false
  const { previewHosts = [] } = publicConfig()
  if (belongsTo(window.location.hostname, previewHosts)) return true
  // Inside a frame the referrer can name the page around it, which shows a preview even when the
  // page's own host isn't listed.
  return isFramed() && belongsTo(addressIn(document.referrer)?.hostname ?? '', previewHosts)
}

function isFramed() {
  try {
    return window.self !== window.top
  } catch {
    // If the browser refuses the comparison, the page counts as framed.
    return true
  }
}

const automationUserAgent =
  /headlesschrome|playwright|puppeteer|phantomjs|selenium|chrome-lighthouse|bot\b|crawler|spider|curl\/|wget\/|python-requests|node-fetch|axios\/|openai|chatgpt|gptbot|codex|github|actions\/|ci\b/i
