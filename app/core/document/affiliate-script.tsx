import { type AnyRouteMatch, type ParsedLocation, redirect } from '@tanstack/react-router'
import { useState } from 'react'
import { publicConfig } from '../configuration/public-config'
import { usePage } from '../routes/page-facts'

/** The affiliate network's script, in documents whose address it may see. */
export function AffiliateScript() {
  const { address } = usePage()
  const [isWelcome] = useState(!!address)
  const { affiliateScriptUrl } = publicConfig()
  return isWelcome && affiliateScriptUrl && <script id="affiliate-script" defer src={affiliateScriptUrl} />
}

/** A script that has once run stays: only a fresh document opens a page whose address is a key without it. */
export function leaveOutsideScriptsBehind(page: AnyRouteMatch | undefined, { href }: ParsedLocation) {
  if (typeof document === 'undefined' || page?.staticData.address) return
  if (document.querySelector('#affiliate-script, [data-tov-google-analytics]'))
    throw redirect({ href, reloadDocument: true })
}
