import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { chromium } from '@playwright/test'
import { findChromium } from '../chromium.js'
import { load } from './catalogue.js'
import { signIn } from './first-visit.js'
import { newHousehold } from './household.js'
import { offersFeed } from './offers-feed.js'
import { median } from './times-of.js'

/** @typedef {import('@playwright/test').Page} Page */

/**
 * The longest that a phone, four times slower than this machine, answers nothing while people use long lists, in
 * milliseconds. The bare page lists 60 of 20,000 names, and filters them.
 * @param {Awaited<ReturnType<typeof import('./builds.js').buildTovera>>} tovera
 * @param {{ address: string, emptyAddress: string, folder: string }} places
 */
export async function longestPauses({ service }, { address, emptyAddress, folder }) {
  const { database } = await service()
  const feed = join(folder, 'offers.csv')
  writeFileSync(feed, offersFeed())
  const { importOffers } = await load('../../server/products/import-offers.ts')
  await importOffers(database, [feed])
  const { owner: planner } = await newHousehold(database, { people: 60, gifts: 2_000 })
  const { owner: shopper } = await newHousehold(database, { people: 60, gifts: 700 })
  const { owner: collector } = await newHousehold(database, { people: 60, gifts: 20_000 })
  const browser = await chromium.launch({ executablePath: findChromium() })

  /** @param {string} at @param {import('./first-visit.js').Somebody} [somebody] */
  const phoneAt = async (at, somebody) => {
    const context = await browser.newContext({ viewport: { width: 390, height: 844 }, isMobile: true })
    if (somebody) await signIn(context, at, somebody)
    const page = await context.newPage()
    await page.goto(at)
    return page
  }
  /** Opens it a second time: a first visit is measured elsewhere. @param {string} shown */
  const opens = (shown) => async (/** @type {Page} */ page) => {
    await page.reload()
    await page.locator(shown).first().waitFor()
    // The rest of a long list follows.
    await page.waitForTimeout(3_000)
  }
  /** @param {string} text */
  const types = (text) => async (/** @type {Page} */ page) => {
    const box = page.locator('input[type=search]').first()
    await box.fill('')
    await box.pressSequentially(text, { delay: 150 })
    await page.waitForTimeout(1_000)
  }

  /** @param {Page} page @param {string} shown @param {(page: Page) => Promise<void>} happens */
  const pause = async (page, shown, happens) => {
    await page.locator(shown).first().waitFor({ timeout: 120_000 })
    const pauses = []
    for (let round = 0; round < 5; round++) pauses.push(await longestTask(page, () => happens(page)))
    await page.close()
    return median(pauses)
  }
  const names = `${emptyAddress}list`
  const pauses = {
    christmas: await pause(
      await phoneAt(`${address}christmas`, planner),
      '.person-tags',
      opens('.person-tags'),
    ),
    trip: await pause(await phoneAt(`${address}shopping-trip`, shopper), 'article', opens('article')),
    offers: await pause(
      await phoneAt(`${address}offers?view=offers&browse=results`, planner),
      'article',
      opens('article'),
    ),
    names: await pause(await phoneAt(names), 'p', opens('p')),
    search: await pause(
      await phoneAt(`${address}search`, collector),
      'input[type=search]',
      types('gift 12345'),
    ),
    offerSearch: await pause(
      await phoneAt(`${address}offers?view=offers&browse=results`, planner),
      'article',
      types('phone case 12'),
    ),
    nameSearch: await pause(await phoneAt(names), 'p', types('Gift 12345')),
  }
  await browser.close()
  return pauses
}

/**
 * @typedef {object} TraceEvent
 * @property {string} name
 * @property {string} ph
 * @property {number} pid
 * @property {number} tid
 * @property {number} ts
 * @property {number} [dur]
 * @property {number} [tdur] what the processor spent on it: other work on this machine doesn't count
 * @property {{ name?: string }} args
 */

/** @param {Page} page @param {() => Promise<unknown>} happens */
async function longestTask(page, happens) {
  const browser = page.context().browser()
  await browser?.startTracing(page, { categories: ['toplevel'] })
  await happens()
  /** @type {TraceEvent[]} */
  const events = JSON.parse(`${await browser?.stopTracing()}`).traceEvents
  const main = events.filter(({ args }) => args.name === 'CrRendererMain')
  const work = events.filter(
    ({ ph, pid, tid }) => ph === 'X' && main.some((thread) => thread.pid === pid && thread.tid === tid),
  )
  // Whoever measures reaches into the page by messages.
  const messages = work.filter(({ name }) => name === 'Receive mojo message')
  const tasks = work.filter(
    (task) => task.name.endsWith('RunTask') && !messages.some((message) => isWithin(message, task)),
  )
  return Math.max(0, ...tasks.map(({ tdur = 0 }) => (tdur / 1000) * 4))
}

/** @param {TraceEvent} event @param {TraceEvent} task */
const isWithin = (event, task) =>
  event.ts >= task.ts && event.ts + (event.dur ?? 0) <= task.ts + (task.dur ?? 0)
