import { type ParsedLocation, redirect, useLocation } from '@tanstack/react-router'
import { useState } from 'react'
import { publicConfig } from '../configuration/public-config'

/** The affiliate network's script, in documents that it may see. */
export function AffiliateScript() {
  const { pathname } = useLocation()
  const [isWelcome] = useState(!confidential.test(pathname))
  const { affiliateScriptUrl } = publicConfig()
  return isWelcome && affiliateScriptUrl && <script id="affiliate-script" defer src={affiliateScriptUrl} />
}

/** A script that has once run stays: only a fresh document opens a confidential page without it. */
export function leaveOutsideScriptsBehind({ pathname, href }: ParsedLocation) {
  if (typeof document === 'undefined' || !confidential.test(pathname)) return
  if (document.querySelector('#affiliate-script, [data-tov-google-analytics]'))
    throw redirect({ href, reloadDocument: true })
}

/** Pages whose address is a key, or where people sign in. */
const confidential =
  /^\/(share|[a-z]+-invite|join-household|newsletter|login|register|start|forgot-password|reset-password|auth|\.lovable|oauth)(\/|$)/i
