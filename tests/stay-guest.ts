import type { Page } from '@playwright/test'

/** Says "Not now" whenever the page asks a guest for an account. */
export const stayGuest = (page: Page) =>
  page.addLocatorHandler(page.getByRole('dialog', { name: /^Keep your gift lists safe/ }), () =>
    page.getByRole('button', { name: 'Not now' }).click(),
  )
