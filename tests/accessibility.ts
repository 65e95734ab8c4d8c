import { readFileSync } from 'node:fs'
import { createRequire } from 'node:module'
import type { Page } from '@playwright/test'
import type { AxeResults, RunOptions } from 'axe-core'

declare const axe: { run(options: RunOptions): Promise<AxeResults> }

const judge = readFileSync(createRequire(import.meta.url).resolve('axe-core'), 'utf8')

/** What stands in the way of people who use this page with a keyboard, a screen reader or enlarged text. */
export async function barriers(page: Page) {
  // Nothing is judged halfway through its appearance.
  await page.emulateMedia({ reducedMotion: 'reduce' })
  await page.evaluate(judge)
  const { violations } = await page.evaluate(() => axe.run({ resultTypes: ['violations'] }))
  const found = violations.flatMap(({ id, nodes }) => nodes.map(({ target }) => `${id}: ${target}`))
  const { width, height } = page.viewportSize() ?? { width: 1280, height: 800 }
  await page.setViewportSize({ width: 320, height })
  const narrow = await wordsOutside(page)
  await page.setViewportSize({ width, height })
  const large = await inLargeText(page, () => wordsOutside(page))
  return [
    ...found,
    ...narrow.map((what) => `${what} at 320 px`),
    ...large.map((what) => `${what} in text of twice the size`),
  ]
}

/** As people see a page who have set their browser to text of twice the size. */
async function inLargeText<Answer>(page: Page, look: () => Promise<Answer>) {
  const browser = await page.context().newCDPSession(page)
  const setText = (standard: number) => browser.send('Page.setFontSizes', { fontSizes: { standard } })
  await setText(32)
  const answer = await look()
  await setText(16)
  await browser.detach()
  return answer
}

/** The page where it scrolls sideways, controls whose words don't fit into them, and fields without room to type. */
const wordsOutside = (page: Page) =>
  page.evaluate(() => {
    const { scrollWidth, clientWidth } = document.documentElement
    const controls = [...document.querySelectorAll<HTMLElement>('button, a, summary, h1, h2, h3')]
    const cutsOff = ({ scrollWidth, clientWidth, scrollHeight, clientHeight, tagName }: HTMLElement) =>
      scrollWidth > clientWidth + 1 || (tagName === 'BUTTON' && scrollHeight > clientHeight + 12)
    const tooNarrow = controls.filter((control) => control.clientWidth > 1 && cutsOff(control))
    const fields = [...document.querySelectorAll('input:not([type="checkbox"], [type="radio"]), textarea')]
    const tooSmall = fields.filter(
      (field) =>
        field.clientWidth > 1 && field.clientWidth < 4 * parseFloat(getComputedStyle(field).fontSize),
    )
    return [
      ...(scrollWidth > clientWidth ? ['scrolls sideways'] : []),
      ...tooNarrow.map((control) => `“${control.textContent}” doesn't fit`),
      ...tooSmall.map((field) => `no room in ${field.ariaLabel ?? field.id}`),
    ]
  })

/** What lies over the middle of the control that has the focus. */
export const whatHidesFocus = (page: Page) =>
  page.evaluate(() => {
    const focused = document.activeElement
    const box = focused?.getBoundingClientRect()
    if (!focused || !box) return 'nothing has the focus'
    const seen = document.elementFromPoint(box.x + box.width / 2, box.y + box.height / 2)
    return focused.contains(seen) ? null : `${focused.outerHTML} behind ${seen?.outerHTML}`
  })
