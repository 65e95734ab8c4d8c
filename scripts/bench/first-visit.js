import { chromium } from '@playwright/test'
import { findChromium } from '../chromium.js'

/** A slow phone on the road. */
const phone = { processor: 4, latency: 150, bytesPerSecond: 1_600_000 / 8 }

/**
 * How long Christmas takes to show something on a phone that has never seen it, and how much the whole visit loads.
 * @param {string} address
 * @param {string} shown as a selector
 * @param {Awaited<ReturnType<typeof import('./household.js').newHousehold>>['owner']} [somebody] who is signed in
 */
export async function firstVisit(address, shown, somebody) {
  const browser = await chromium.launch({ executablePath: findChromium() })
  const context = await browser.newContext({ viewport: { width: 390, height: 844 }, isMobile: true })
  if (somebody) await signIn(context, address, somebody)
  await context.addInitScript(watch, shown)
  const page = await context.newPage()
  const loaded = await slowDown(page)

  await page.goto(`${address}christmas`, { waitUntil: 'commit' })
  const seconds = await page.waitForFunction(() => Reflect.get(window, 'shownAfter') / 1000)
  await page.waitForLoadState('networkidle')
  // What is loaded ahead comes when the page has been quiet for a while.
  await page.waitForTimeout(3000)
  const visit = {
    ...loaded,
    seconds: await seconds.jsonValue(),
    shifted: await page.evaluate(() => Reflect.get(window, 'shifted')),
  }
  await browser.close()
  return visit
}

/**
 * @param {import('@playwright/test').BrowserContext} context @param {string} address
 * @param {Awaited<ReturnType<typeof import('./household.js').newHousehold>>['owner']} somebody
 */
async function signIn(context, address, { cookie, ...kept }) {
  await context.addCookies([{ name: `tovera-${new URL(address).port}`, value: cookie, url: address }])
  await context.addInitScript((text) => localStorage.setItem('tov.sign-in.v1', text), JSON.stringify(kept))
}

/** Makes the page's device and network slow, and counts what it loads. @param {import('@playwright/test').Page} page */
async function slowDown(page) {
  const developer = await page.context().newCDPSession(page)
  const loaded = { requests: 0, bytes: 0 }
  const scripts = new Set()
  developer.on('Network.requestWillBeSent', ({ request: { url } }) => {
    // An import finds in the browser's cache what was fetched for it.
    if (!url.startsWith('data:') && !scripts.has(url)) loaded.requests++
    if (url.endsWith('.js')) scripts.add(url)
  })
  developer.on('Network.loadingFinished', ({ encodedDataLength }) => {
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
  const seen = Object.assign(window, { shifted: 0, shownAfter: 0 })
  new PerformanceObserver((list) => {
    for (const entry of list.getEntries()) seen.shifted += Reflect.get(entry, 'value')
  }).observe({ type: 'layout-shift', buffered: true })
  const look = () => {
    if (!document.querySelector(shown)) return requestAnimationFrame(look)
    // It is there, and on the screen with the next frame.
    requestAnimationFrame(() => setTimeout(() => (seen.shownAfter = performance.now())))
  }
  look()
}
