import type { Page } from '@playwright/test'

/** Opens a page and waits until it has come alive: what is pressed before that is lost. */
export async function openPage(page: Page, path: string) {
  await page.goto(path)
  await page.waitForFunction(() => {
    // React marks an element as it takes it over from the server, and answers presses once it is done with all.
    const main = document.querySelector('main')
    const isTaken = main && Object.keys(main).some((key) => key.startsWith('__reactProps'))
    return isTaken && !globalThis.__TOV_ALIVE__
  })
}
