import { publicConfig } from '../configuration/public-config'
import { appShell, isNativeAppContext } from '../native/app-shell'

/** Where mailed links and sign-ins with a provider come back to. */
export function authRedirectOrigin() {
  const page = pageOrigin()
  return !page || isNativeAppContext(page, appShell()) ? publicConfig().publicOrigin : page
}

/** The start of links that are shown to other people. */
export function getPublicAppOrigin() {
  const { publicOrigin, publicAppOrigin } = publicConfig()
  const page = pageOrigin()
  if (isNativeAppContext(page, appShell())) return publicOrigin
  return [publicAppOrigin, page].map(tidy).find(isWebOrigin) ?? publicOrigin
}

const pageOrigin = () => (typeof window === 'undefined' ? '' : window.location.origin)
const tidy = (origin = '') => origin.trim().replace(/\/$/, '')
const isWebOrigin = (origin: string) => /^https?:\/\/[^/]+$/i.test(origin)
