/*
 * Registers a member, checks that the preview shows a dollar amount and has no accessibility
 * barriers, then follows the link there back to the Christmas plan.
 */
import { barriers } from './accessibility'
import { openPage } from './open-page'
import { register } from './register'
import { expect, test } from './test'

test('a member previews US formats, and goes back to the plan of this device', async ({ page }) => {
  await register(page, 'tinsel and holly')
  await openPage(page, '/international-pilot')
  await expect(page.getByRole('heading', { name: 'US presentation preview' })).toBeVisible()
  await expect(page.getByText('$12.50')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('link', { name: 'Return to Christmas' }).click()
  await expect(page).toHaveURL('/christmas')
})
