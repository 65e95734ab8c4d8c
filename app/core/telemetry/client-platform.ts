/*
 * Names the platform for event rows: the native shell's answer comes first, then an installed web
 * app, then the browser.
 */
import { getNativePlatform } from '../native/app-shell'

export function clientPlatform(): 'android' | 'ios' | 'pwa' | 'web' | 'unknown' {
  if (typeof window === 'undefined') return 'unknown'
  const installed =
    window.matchMedia('(display-mode: standalone)').matches ||
    ('standalone' in navigator && navigator.standalone === true)
  return getNativePlatform() ?? (installed ? 'pwa' : 'web')
}
