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
        // It is missing where Tovera is served without encryption, as in a home network.
        void context.addInitScript(() => Reflect.deleteProperty(Crypto.prototype, 'randomUUID'))
      })
      await use(undefined)
      browser.removeAllListeners('context')
      expect(refused).toEqual([])
    },
    { auto: true },
  ],
})

/**
 * A closed sheet takes its entry out of the browser's history, which takes a moment: an address that is opened before
 * would be left again. Nobody types that fast.
 */
function leaveWhenSettled(page: Page) {
  const goto = page.goto.bind(page)
  page.goto = async (...address) => {
    await page.waitForFunction(isSettled, undefined, { timeout: 3_000 }).catch(() => {})
    return goto(...address)
  }
}

const isSettled = () =>
  !history.state?.__tovOverlayBackId ||
  !!document.querySelector('.dialog, .alert-dialog, .sheet, .menu, .popover')
