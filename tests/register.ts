import { randomUUID } from 'node:crypto'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { expect, type Page } from './test'

/** Makes an account with a password; a guest on this page keeps theirs. */
export async function register(page: Page, password: string) {
  const email = `${randomUUID()}@example.test`
  await openPage(page, '/register')
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await page.getByLabel('Email address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Create account' }).click()
  const [link = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })
  await page.goto(link)
  await page.getByRole('button', { name: /^Yes, open my/ }).click()
  await expect(page).toHaveURL('/christmas')
  return email
}
