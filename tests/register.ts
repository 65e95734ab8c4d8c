import { randomUUID } from 'node:crypto'
import { openPage } from './open-page'
import { linksMailedTo } from './outbox'
import { expect, type Page } from './test'

export const newAddress = () => `${randomUUID()}@example.test`

/** Makes an account with a password; a guest on this page keeps theirs. */
export async function register(page: Page, password: string) {
  const email = newAddress()
  await openPage(page, '/register')
  await fillInRegistration(page, email, password)
  await expect(page).toHaveURL('/christmas')
  return email
}

/** Asks for an account on the open page, and opens the link that comes by mail. */
export async function fillInRegistration(page: Page, email: string, password: string) {
  await page.getByRole('button', { name: 'Prefer to create your password now?' }).click()
  await page.getByLabel('Email address').fill(email)
  await page.getByLabel('Password', { exact: true }).fill(password)
  await page.getByRole('button', { name: 'Create account' }).click()
  const [link = ''] = await linksMailedTo(email, { DATA_DIR: 'test-results/data' })
  await page.goto(link)
  await page.getByRole('button', { name: /^Yes, open my/ }).click()
}
