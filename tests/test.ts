import { test as base, expect, type Page } from '@playwright/test'

export * from '@playwright/test'

/** What a page tries to load or run against our own content policy fails the test, in every browser it opens. */
export const test = base.extend<{ contentPolicy: undefined }>({
  contentPolicy: [
    async ({ browser }, use) => {
      const refused: string[] = []
      browser.on('context', (context) => {
        context.on('console', (message) => {
          if (message.text().includes('Content Security Policy')) refused.push(message.text())
        })
        context.on('page', leaveWhenSettled)
        context.on('page', keepRoutes)
        // It is missing where Tovera is served without encryption, as in a home network.
        void context.addInitScript(() => Reflect.deleteProperty(Crypto.prototype, 'randomUUID'))
        void context.addInitScript(leaveSharp)
      })
      await use(undefined)
      browser.removeAllListeners('context')
      expect(refused).toEqual([])
    },
    { auto: true },
  ],
})

/** Without a graphics card, the blur beneath a sheet takes as long as all else that is drawn. */
function leaveSharp() {
  const style = new CSSStyleSheet()
  style.replaceSync('.backdrop { backdrop-filter: none !important }')
  document.adoptedStyleSheets.push(style)
}

/**
 * A closed sheet takes its entry out of the browser's history, which takes a moment: an address that is opened before
 * would be left again, and Back would lead to where that entry leads. Nobody is that fast.
 */
function leaveWhenSettled(page: Page) {
  const { goto, goBack, reload } = page
  const settled = () => page.waitForFunction(isSettled, undefined, { timeout: 3_000 }).catch(() => {})
  page.goto = async (...address) => {
    await settled()
    return goto.apply(page, address)
  }
  page.goBack = async (options) => {
    await settled()
    return goBack.call(page, options)
  }
  page.reload = async (options) => {
    await settled()
    return reload.call(page, options)
  }
}

/** A route that ends can lose requests that are just on their way. So it stays, and lets the later ones pass. */
function keepRoutes(page: Page) {
  const route = page.route.bind(page)
  const kept: { address: string; left: number }[] = []
  page.route = (address, handle, { times = Number.POSITIVE_INFINITY } = {}) => {
    const own = { address: String(address), left: times }
    kept.push(own)
    return route(address, (found, request) => {
      own.left -= 1
      return own.left >= 0 ? handle(found, request) : found.fallback()
    })
  }
  page.unroute = async (address) => {
    for (const own of kept) if (own.address === String(address)) own.left = 0
  }
}

function isSettled() {
  // What is being saved closes its sheet at any moment.
  if (document.querySelector('.panel-close:disabled')) return false
  const entry = history.state?.__tovOverlayBackId
  const panels =
    '.dialog, .alert-dialog, .sheet, .menu, .popover, .quick-add, .plan-share-panel:not([hidden])'
  if (!document.querySelector(panels)) return !entry
  // It may just take the place of another, whose entry goes first.
  const seen: { entry?: string; since?: number } = Object(Reflect.get(window, 'seenEntry'))
  if (seen.since !== undefined && seen.entry === entry) return performance.now() - seen.since > 150
  Reflect.set(window, 'seenEntry', { entry, since: performance.now() })
  return false
}
