import type { Page } from '@playwright/test'

/** Opens a page and waits until it has come alive: what is pressed before that is lost. */
export async function openPage(page: Page, path: string) {
  await page.goto(path)
  // React marks an element as it takes it over from the server.
  await page.waitForFunction(() => {
    const main = document.querySelector('main')
    return main && Object.keys(main).some((key) => key.startsWith('__reactProps'))
  })
}
