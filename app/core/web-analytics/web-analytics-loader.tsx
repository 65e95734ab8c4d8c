import { useState } from 'react'
import { publicConfig } from '../configuration/public-config'
import { buildAnalyticsLoaderScript } from './loader-script'

/** Stands in every document, and fetches nothing until a visitor who agreed is on a public page. */
export function WebAnalyticsLoader({ nonce }: { nonce?: string }) {
  const { analyticsMeasurementId: id, analyticsScriptUrl: tag } = publicConfig()
  const [script] = useState(() => ({
    // The server's text is the one that runs.
    __html: import.meta.env.SSR && id && tag ? buildAnalyticsLoaderScript(id, tag) : '',
  }))
  if (!id || !tag) return null
  // biome-ignore lint/security/noDangerouslySetInnerHtml: our own script and settings, escaped
  return <script nonce={nonce} dangerouslySetInnerHTML={script} suppressHydrationWarning />
}
