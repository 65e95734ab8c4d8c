import type { Page } from '@playwright/test'

/** The half of the key that a page sends itself. */
export const keptKey = (page: Page) =>
  page.evaluate(() => document.cookie.match(/tovera-key-\d+=([\w-]+)/)?.[1] ?? '')

/**
 * What signing out does to a device, also without a network. A page that is just asking who is signed in, or hears of it
 * before the cookie is gone, would get the cookie again with the answer.
 */
export const forgetSignIn = (page: Page) =>
  page.evaluate(() => {
    const kept = 'tov.sign-in.v1'
    return navigator.locks.request(kept, async () => {
      const [name = ''] = document.cookie.match(/tovera-key-\d+/) ?? []
      await cookieStore.delete(name)
      localStorage.removeItem(kept)
    })
  })
