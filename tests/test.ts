import { test as base, expect } from '@playwright/test'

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
