/*
 * Plays both sides of joining a household. The owner's page makes a link for an address, and a
 * page with its own cookies and storage opens it, registers and ends as co-planner.
 */
import { openPage } from './open-page'
import { fillInRegistration } from './register'
import { stayGuest } from './stay-guest'
import { type Browser, expect, type Page } from './test'

export async function anotherDevice(browser: Browser) {
  const page = await (await browser.newContext()).newPage()
  await stayGuest(page)
  return page
}

/** Invites somebody from the household page, and answers the way to it. */
export async function invite(owner: Page, email: string) {
  // Typed in capitals with spaces around it, while the region below is looked up by the address as
  // passed, so the page has to tidy it.
  await owner.getByLabel('Co-planner email address').fill(` ${email.toUpperCase()} `)
  await owner.getByRole('button', { name: 'Create link', exact: true }).click()
  const made = owner.getByRole('region', { name: `Join household link for ${email}` })
  await expect(made.getByRole('heading')).toBeFocused()
  // Gives an empty string when the text holds no link.
  const [link = ''] = (await made.innerText()).match(/\/join-household\/[0-9a-f]{64}/) ?? []
  return link
}

export async function joinAsNewcomer(page: Page, link: string, email: string, password: string) {
  await openPage(page, link)
  await page.getByRole('link', { name: 'Create account to join' }).click()
  await fillInRegistration(page, email, password)
  // Three pages load on the way there.
  await expect(page).toHaveURL('/household', { timeout: 60_000 })
  await expect(page.getByRole('heading', { name: "You're a co-planner" })).toBeVisible()
}
