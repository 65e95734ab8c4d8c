/*
 * Shows the vendor's widget in a container of its own and resolves with the token passed to its
 * callback. The action is tested first, then the script is loaded, and only then is the container
 * added, so a refused action or a failed load leaves no container behind. Success, error, expiry
 * or sixty seconds, whichever comes first, decides the outcome.
 */
import { firstOutcome } from './first-outcome'
import { loadBotCheckScript } from './script'

/** Runs the vendor's check, which stays invisible unless the visitor has to do something. */
export async function runWidget(siteKey: string, action: string): Promise<string> {
  if (typeof window === 'undefined') throw new Error('Turnstile security check requires a browser')
  if (!/^[\w-]{1,32}$/.test(action)) throw new Error('Invalid Turnstile action')
  const vendor = await loadBotCheckScript()
  const container = addContainer(action)
  // Stays undefined if render throws, and then only the container has to go.
  let widget: string | undefined
  try {
    return await firstOutcome<string>(
      { within: 60_000, tooLate: 'Turnstile security check timed out' },
      (succeed, fail) => {
        // Uncaught, a throw in here would reject with the vendor's own error instead of this fixed
        // message.
        try {
          widget = vendor.render(container, {
            sitekey: siteKey,
            action,
            theme: 'auto',
            appearance: 'interaction-only',
            size: 'flexible',
            callback: succeed,
            'error-callback': () => fail('Turnstile security check failed'),
            'expired-callback': () => fail('Turnstile security check expired'),
          })
        } catch {
          fail('Turnstile security check could not start')
        }
      },
    )
  } finally {
    // An error thrown while cleaning up would replace the token or the failure already on its way
    // to the caller, so it is caught here.
    try {
      if (widget) vendor.remove(widget)
    } catch {
      // The container goes anyway.
    }
    container.remove()
  }
}

function addContainer(action: string) {
  const container = document.createElement('div')
  container.dataset.tovTurnstile = action
  container.setAttribute('role', 'group')
  container.setAttribute('aria-label', 'Security check')
  container.style.cssText =
    'position:fixed;bottom:16px;left:50%;transform:translateX(-50%);width:min(360px,calc(100vw - 32px));z-index:2147483647'
  document.body.append(container)
  return container
}
