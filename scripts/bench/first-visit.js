import { chromium } from '@playwright/test'
import { findChromium } from '../chromium.js'
import { median } from './times-of.js'

/** A slow phone on the road. */
const phone = { processor: 4, latency: 150, bytesPerSecond: 1_600_000 / 8 }

/** @typedef {Awaited<ReturnType<typeof import('./household.js').newHousehold>>['owner']} Somebody */

/**
 * @typedef {object} Page
 * @property {string} address
 * @property {string} shown what people wait for, as a selector
 * @property {Somebody} [somebody] who is signed in
 */

/**
 * How long each of these pages takes to show something on a phone that has never seen it, and how much the whole visit
 * loads. They take turns, so that a busy machine slows all alike.
 * @template {string} Name
 * @param {number} rounds @param {Record<Name, Page>} pages
 */
export async function firstVisits(rounds, pages) {
  /** @type {[string, Page][]} */
  const named = Object.entries(pages)
  /** @type {{ name: string, visit: Awaited<ReturnType<typeof firstVisit>> }[]} */
  const visits = []
  for (let round = 0; round < rounds; round++)
    for (const [name, page] of named) visits.push({ name, visit: await firstVisit(page) })
  /** @param {string} of @param {'seconds' | 'requests' | 'bytes'} figure */
  const usual = (of, figure) =>
    median(visits.filter(({ name }) => name === of).map(({ visit }) => visit[figure]))
  const figures = named.map(([name]) => [
    name,
    { seconds: usual(name, 'seconds'), requests: usual(name, 'requests'), bytes: usual(name, 'bytes') },
  ])
  return /** @type {Record<Name, { seconds: number, requests: number, bytes: number }>} */ (
    Object.fromEntries(figures)
  )
}

/** @param {Page} page */
async function firstVisit({ address, shown, somebody }) {
  const browser = await chromium.launch({
    executablePath: findChromium(),
    // Whoever watches a page with these tools has Chromium read all scripts a second time, to know their lines. Visitors
    // don't, and this notes the lines the first time.
    args: ['--js-flags=--no-enable-lazy-source-positions'],
  })
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, isMobile: true })
  if (somebody) await signIn(context, address, somebody)
  await context.addInitScript(watch, shown)
  const page = await context.newPage()
  const loaded = await slowDown(page)

  await page.goto(address, { waitUntil: 'commit' })
  // Whoever asks the page all the time slows it down.
  const shownAfter = await page.waitForFunction(() => Reflect.get(window, 'shownAfter'), null, {
    polling: 1000,
  })
  // What is loaded ahead comes when the page has been quiet for a while.
  while (Date.now() - loaded.lastAt < 3000) await page.waitForTimeout(500)
  const visit = { ...loaded, seconds: (await shownAfter.jsonValue()) / 1000 }
  await browser.close()
  return visit
}

/**
 * @param {import('@playwright/test').BrowserContext} context @param {string} address
 * @param {Somebody} somebody
 */
export async function signIn(context, address, { cookie, ...kept }) {
  await context.addCookies([{ name: `tovera-${new URL(address).port}`, value: cookie, url: address }])
  await context.addInitScript((text) => localStorage.setItem('tov.sign-in.v1', text), JSON.stringify(kept))
}

/** Makes the page's device and network slow, and counts what it loads. @param {import('@playwright/test').Page} page */
async function slowDown(page) {
  const developer = await page.context().newCDPSession(page)
  const loaded = { requests: 0, bytes: 0, lastAt: Date.now() }
  developer.on('Network.requestWillBeSent', () => {
    loaded.lastAt = Date.now()
  })
  developer.on('Network.loadingFinished', ({ encodedDataLength }) => {
    // What is in the browser's cache is reported too, but doesn't travel.
    if (encodedDataLength > 0) loaded.requests++
    loaded.bytes += encodedDataLength
  })
  await developer.send('Network.enable')
  await developer.send('Network.emulateNetworkConditions', {
    offline: false,
    latency: phone.latency,
    downloadThroughput: phone.bytesPerSecond,
    uploadThroughput: phone.bytesPerSecond,
  })
  await developer.send('Emulation.setCPUThrottlingRate', { rate: phone.processor })
  return loaded
}

/** Runs in the page. @param {string} shown */
function watch(shown) {
  const waiting = new MutationObserver(() => {
    if (!document.querySelector(shown)) return
    waiting.disconnect()
    // It is there, and on the screen with the next frame.
    requestAnimationFrame(() => setTimeout(() => Object.assign(window, { shownAfter: performance.now() })))
  })
  waiting.observe(document, { childList: true, subtree: true })
}
