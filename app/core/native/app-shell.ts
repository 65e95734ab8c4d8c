import { publicConfig } from '../configuration/public-config'

/** What the Android and iPhone apps place on the page's global scope. */
export interface AppShell {
  platform: string
  native: boolean
  plugins: Record<string, unknown>
  /** Some plugins are there only once they were asked for. */
  registerPlugin?: (name: string) => unknown
}

declare global {
  var ToveraAppShell: Partial<AppShell> | undefined
}

export const appShell = () => (typeof window === 'undefined' ? undefined : globalThis.ToveraAppShell)

/** What the phone apps add to the browser, by name. */
export function shellPlugin(name: string) {
  const shell = appShell()
  return shell?.plugins?.[name] ?? shell?.registerPlugin?.(name)
}

/** The phone system whose app this page runs in, or null in a browser. */
export function getNativePlatform(): 'android' | 'ios' | null {
  const shell = appShell()
  return shell?.native && isPhone(shell.platform) ? shell.platform : null
}

export function isAndroidNative() {
  const shell = appShell()
  return shell?.platform === 'android' || (!!shell?.native && /android/i.test(navigator.userAgent))
}

/** The apps serve their pages from an origin on the phone, which no link may name. */
export function isNativeAppContext(pageOrigin: string, shell: Partial<AppShell> | undefined) {
  return (
    isPhone(shell?.platform) ||
    !!shell?.native ||
    pageOrigin === 'https://localhost' ||
    (pageOrigin !== '' && pageOrigin === publicConfig().iosAppOrigin)
  )
}

const isPhone = (platform: string | undefined) => platform === 'android' || platform === 'ios'
