import { expect, test } from '@playwright/test'
import { barriers } from './accessibility'

/** Every page we have. A new one joins with a line here. */
const pages = ['/login']

for (const path of pages) {
  test(`${path} can be used by everyone`, async ({ page }) => {
    await page.goto(path)
    await expect(page.getByRole('heading', { level: 1 })).toBeVisible()
    expect(await barriers(page)).toEqual([])
  })
}
