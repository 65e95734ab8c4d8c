import type { Page } from '@playwright/test'

/**
 * As a guest who said "Not now" when asked for an account in this tab. Asked in the middle of a journey, people press
 * once more what they had just pressed.
 */
export const stayGuest = (page: Page) =>
  page.addInitScript(() => {
    const read = Storage.prototype.getItem
    Storage.prototype.getItem = function (name) {
      return name.startsWith('tov.guest.savePrompt.dismissed.v1') ? '1' : read.call(this, name)
    }
  })
