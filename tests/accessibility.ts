import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type { AxeResults } from 'axe-core'

declare const axe: { run(): Promise<AxeResults> }

const judge = readFileSync(createRequire(import.meta.url).resolve('axe-core'), 'utf8')

/** What stands in the way of people who use this page with a keyboard, a screen reader or enlarged text. */
export async function barriers(page: Page) {
  // Nothing is judged halfway through its appearance.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.evaluate(judge)
  const { violations } = await page.evaluate(() => axe.run())
  const found = violations.flatMap(({ id, nodes }) => nodes.map(({ target }) => `${id}: ${target}`))
  const { width, height } = page.viewportSize() ?? { width: 1280, height: 800 }
  await page.setViewportSize({ width: 320, height })
  const sideways = await page.evaluate(() => {
    const { scrollWidth, clientWidth } = document.documentElement
    return scrollWidth > clientWidth
  })
  await page.setViewportSize({ width, height })
  return sideways ? [...found, 'scrolls sideways at 320 px'] : found
}
