import { expect, type Page, test } from '@playwright/test'
import { barriers } from './accessibility'

const tab = (page: Page, name: string) =>
  page.getByRole('navigation', { name: 'Primary navigation' }).getByRole('button', { name })
const openEvents = (page: Page) => page.getByRole('button', { name: 'Open events list' })
const events = (page: Page) => page.getByRole('dialog', { name: 'Events navigation' })

test('Back closes the events first and leaves the page second', async ({ page }) => {
  await page.goto('/all-plans')
  await tab(page, 'Shops').click()
  await expect(page).toHaveURL('/shops')
  await openEvents(page).click()
  await expect(events(page)).toBeVisible()
  await page.goBack()
  await expect(events(page)).toBeHidden()
  await expect(page).toHaveURL('/shops')
  await page.goBack()
  await expect(page).toHaveURL('/all-plans')
})

test('a keyboard alone opens the events and leads to a planner in its colours', async ({ page }) => {
  await page.goto('/all-plans')
  await openEvents(page).press('Enter')
  await expect(events(page)).toContainText('No other events yet.')
  await page.keyboard.press('Escape')
  await expect(openEvents(page)).toBeFocused()

  await openEvents(page).press('Enter')
  await events(page).getByRole('link', { name: 'Birthdays' }).press('Enter')
  await expect(page).toHaveURL('/birthdays')
  await expect(events(page)).toBeHidden()
  await expect(page.locator('[data-planner-theme]')).toHaveAttribute('data-planner-theme', 'birthday')
  await tab(page, 'Plans').press('Enter')
  await expect(page).toHaveURL('/all-plans')
  await expect(page.locator('[data-planner-theme]')).toHaveAttribute('data-planner-theme', 'birthday')
})

test('Account opens where it was left', async ({ page }) => {
  await page.goto('/notification-settings')
  await expect(tab(page, 'Account')).toHaveAttribute('aria-current', 'page')
  await tab(page, 'Plans').click()
  await expect(tab(page, 'Plans')).toHaveAttribute('aria-current', 'page')
  await tab(page, 'Account').click()
  await expect(page).toHaveURL('/notification-settings')
  await tab(page, 'Account').click()
  await expect(page).toHaveURL('/settings')
})

test('the frame can be used by everyone, with and without the events', async ({ page }) => {
  await page.goto('/christmas')
  await expect(tab(page, 'Plans')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await openEvents(page).click()
  await expect(events(page)).toContainText('No other events yet.')
  expect(await barriers(page)).toEqual([])
})
