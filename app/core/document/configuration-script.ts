/** Hands the public settings to the browser, before any other script runs. */
export function configurationScript() {
  const settings = JSON.stringify(globalThis.__TOV_PUBLIC_CONFIG__ ?? {})
  // No value may end the script it stands in.
  const safely = settings.replaceAll('<', '\\u003c')
  return `window.__TOV_PUBLIC_CONFIG__=Object.assign(window.__TOV_PUBLIC_CONFIG__||{},${safely})`
}
