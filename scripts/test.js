/*
 * Prepares the machine, then runs the checks and the browser journeys in turn. Each step prints
 * for the reader and also writes a JSON report, from which the last line adds up one total.
 */
import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'
import { findChromium } from './chromium.js'
import { installFromDebian } from './debian.js'
import { fail } from './fail.js'
import { install } from './install.js'
import { findPostgres } from './postgres.js'

install()
if (process.env.CI && !findChromium()?.endsWith('headless-shell'))
  installFromDebian('chromium-headless-shell')
if (!findChromium() && !installFromDebian('chromium')) {
  fail('The browser tests need Chromium. Install it, or say where it is: CHROMIUM=/path/to/chromium npm test')
}
if (process.env.CI && !findPostgres() && !installFromDebian('postgresql')) {
  fail('Here the database tests also need a PostgreSQL server. Install it.')
}

run('npm run check -- --reporter=default --reporter=json --outputFile.json=test-results/check.json')
/**
 * Read only after run() has returned, so a report left by an earlier run is never counted for a
 * failed one.
 */
const checked = report('test-results/check.json')
run('playwright test --reporter=list,json', { PLAYWRIGHT_JSON_OUTPUT_FILE: 'test-results/journeys.json' })
const { stats } = report('test-results/journeys.json')

if (stats.flaky > 0) console.log(`\nOnly at the second try: ${stats.flaky}. Find out why.`)
// Any failure has ended the process before this, hence the fixed 0. Playwright counts flaky tests
// apart from expected ones: 40 expected and 1 flaky add 41.
console.log(`\nTests: ${checked.numPassedTests + stats.expected + stats.flaky} passed, 0 failed`)

/**
 * Runs one step, and ends here when it fails.
 * @param {string} command
 * @param {Record<string, string>} [more] what it finds in its environment besides
 */
function run(command, more) {
  const { status } = spawnSync(command, {
    shell: true,
    stdio: ['ignore', 'inherit', 'inherit'],
    env: { ...process.env, ...more },
  })
  // A step killed by a signal has the status null and fails too. The split drops the flags: "npm
  // run check -- --reporter=default" is named as "npm run check".
  if (status !== 0) fail(`This failed: ${command.split(' -')[0]}`)
}

/** @param {string} path */
function report(path) {
  return JSON.parse(readFileSync(path, 'utf8'))
}
