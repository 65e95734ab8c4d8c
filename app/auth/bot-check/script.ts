/*
 * Puts the vendor's script on the page and resolves with the object it sets on the window. Callers
 * that come during a load share its promise. Once that settles it is forgotten: after a success
 * the window itself answers, and after a failure the next caller starts another attempt.
 */
import { publicConfig } from '~/app/core/configuration/public-config'
import { firstOutcome } from './first-outcome'

/** What the vendor's script puts on the window. */
interface BotCheckVendor {
  render(container: HTMLElement, options: Record<string, unknown>): string
  remove(widget: string): void
}

declare global {
  interface Window {
    turnstile?: BotCheckVendor
  }
}

/** The vendor's browser interface, loaded once for a page. */
export async function loadBotCheckScript(): Promise<BotCheckVendor> {
  if (typeof window === 'undefined') throw new Error('Turnstile is only available in the browser')
  if (window.turnstile) return window.turnstile
  loading ??= load().finally(() => {
    loading = undefined
  })
  return loading
}

let loading: Promise<BotCheckVendor> | undefined

const load = () =>
  firstOutcome<BotCheckVendor>(
    { within: 15_000, tooLate: 'Turnstile security check timed out while loading' },
    (succeed, fail) => {
      // A timeout leaves the element in place, as its script may still arrive, and the next
      // attempt listens to it instead of adding a second. Had it loaded in between,
      // window.turnstile would have answered before this point.
      const script = document.getElementById('tov-turnstile-api') ?? addScript()
      // A load event doesn't prove that the script did its work, so the object itself is looked
      // for.
      const loaded = () =>
        window.turnstile
          ? succeed(window.turnstile)
          : fail('Turnstile loaded without exposing its browser API')
      script.addEventListener('load', loaded, { once: true })
      const failed = () => {
        // It never tries again. The next check brings another.
        script.remove()
        fail('Turnstile security check could not load')
      }
      script.addEventListener('error', failed, { once: true })
    },
  )

function addScript() {
  const script = document.createElement('script')
  Object.assign(script, {
    id: 'tov-turnstile-api',
    src: publicConfig().turnstileScriptUrl,
    async: true,
    defer: true,
  })
  document.head.append(script)
  return script
}
