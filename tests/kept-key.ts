import type { Page } from '@playwright/test'

/** The half of the key that a page sends itself. */
export const keptKey = (page: Page) =>
  page.evaluate(() => document.cookie.match(/tovera-key-\d+=([\w-]+)/)?.[1] ?? '')

/** What signing out does to a device, also without a network. */
export const forgetSignIn = (page: Page) =>
  page.evaluate(() => {
    const [name] = document.cookie.match(/tovera-key-\d+/) ?? []
    // biome-ignore lint/suspicious/noDocumentCookie: the other way isn't there in every browser
    document.cookie = `${name}=; Path=/; Max-Age=0`
    localStorage.removeItem('tov.sign-in.v1')
  })
