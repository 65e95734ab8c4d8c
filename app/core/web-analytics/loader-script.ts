import { routeChangedEvent } from '../document/route-change'
import { ANALYTICS_CONSENT_EVENT, ANALYTICS_CONSENT_KEY } from '../telemetry/analytics/consent'
import { loadWebAnalytics } from './load-web-analytics'

/** The text of a script that counts views of the public pages, for visitors who agreed. It needs no other code. */
export function buildAnalyticsLoaderScript(measurementId: string, tagScriptUrl: string) {
  const settings = {
    measurementId,
    tagScriptUrl,
    consentKey: ANALYTICS_CONSENT_KEY,
    consentEvent: ANALYTICS_CONSENT_EVENT,
    routeEvent: routeChangedEvent,
  }
  // No value may end the script it stands in.
  return `(${loadWebAnalytics})(${JSON.stringify(settings).replaceAll('<', '\\u003c')})`
}
