import { defineConfig } from '@playwright/test'
import { findChromium } from './scripts/chromium.js'

// The server has to know this shop before it starts. Every process of one run reads the same port.
process.env.TEST_SHOP_PORT ??= String(20_000 + (process.pid % 10_000))
process.env.TEST_SHOP_ORIGIN = `http://localhost:${process.env.TEST_SHOP_PORT}`

/** Journeys through the built application, each on a phone and on a desktop. */
export default defineConfig({
  testDir: 'tests',
  testMatch: '**/*.spec.ts',
  forbidOnly: Boolean(process.env.CI),
  // What passes only the second time is reported as flaky: a fault to find, not a reason to hold back others.
  retries: process.env.CI ? 1 : 0,
  // Half of the processors, as usual, leaves the others idle: browsers wait a lot.
  workers: '75%',
  // A busy machine is slow, not wrong. A single step that takes a minute is stuck.
  timeout: 300_000,
  expect: { timeout: 15_000, toPass: { timeout: 60_000 } },
  use: {
    actionTimeout: 60_000,
    navigationTimeout: 60_000,
    baseURL: process.env.TOVERA_ADDRESS,
    launchOptions: { executablePath: findChromium() },
    // Pictures of every moment take a quarter of all work. Ask for them with `--trace on`.
    trace: { mode: process.env.CI ? 'on-first-retry' : 'retain-on-failure', screenshots: false },
    // A page load that both a test and a service worker answer can get lost. Tests about the worker allow it.
    serviceWorkers: 'block',
  },
  projects: [
    { name: 'phone', use: { viewport: { width: 390, height: 844 }, hasTouch: true, isMobile: true } },
    // For somebody who wants less to move, which also takes a machine without a graphics card half the work.
    {
      name: 'desktop',
      // It counts what a phone is spared.
      testIgnore: '**/slow-phone.spec.ts',
      use: { viewport: { width: 1280, height: 800 }, contextOptions: { reducedMotion: 'reduce' } },
    },
  ],
  webServer: [
    {
      command: 'node scripts/start.js',
      env: {
        PORT: '0',
        DATA_DIR: 'test-results/data',
        AFFILIATE_SCRIPT_URL: 'http://affiliate.localhost/script.js',
        TEST_SHOP_ORIGIN: process.env.TEST_SHOP_ORIGIN,
        // Offered, but never reached.
        GOOGLE_CLIENT_ID: 'tovera',
        GOOGLE_ISSUER: 'http://localhost:1',
        MICROSOFT_CLIENT_ID: 'tovera',
        MICROSOFT_ISSUER: 'http://localhost:1',
      },
      wait: { stdout: /(?<tovera_address>http:\/\/\S+)/ },
      // It builds first.
      timeout: 300_000,
      gracefulShutdown: { signal: 'SIGTERM', timeout: 10_000 },
    },
    {
      command: 'node tests/test-shop.js',
      env: { PORT: process.env.TEST_SHOP_PORT },
      wait: { stdout: /open/ },
    },
    // The shared controls, on a page that never ships.
    {
      command: 'vite build tests/controls && vite preview tests/controls --port 0 --bypass-lock',
      env: { FORCE_COLOR: '0' },
      wait: { stdout: /(?<controls_address>http:\/\/\S+)/ },
      timeout: 300_000,
    },
  ],
})
