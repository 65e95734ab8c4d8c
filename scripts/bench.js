/*
 * Measures the built application beside the barest way to do the same, and prints both figures,
 * their ratio and what is promised for it. It builds the application and an empty one, fills a
 * database through the application's own service, takes the measurements one after another and
 * sets them out in a table. Nothing here fails when a promise is missed: whoever runs it compares
 * the columns. All of it works in a temporary folder and in dist/bench, which are removed at the
 * end.
 */
import { mkdtempSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

const data = mkdtempSync(join(tmpdir(), 'tovera-bench-'))
// The environment has to be complete before the modules below load. Static imports would run ahead
// of these lines, so the modules are imported with await instead.
process.env.NODE_ENV = 'production'
process.env.DATA_DIR = data
// A PostgreSQL server is measured only where it is named for this: it gets 20,000 gifts.
process.env.DATABASE_URL = process.env.BENCH_DATABASE_URL ?? ''

const { buildEmpty, buildTovera } = await import('./bench/builds.js')
const { catalogue } = await import('./bench/catalogue.js')
const { firstScripts } = await import('./bench/first-scripts.js')
const { firstVisits } = await import('./bench/first-visit.js')
const { giftReads } = await import('./bench/gift-reads.js')
const { newHousehold } = await import('./bench/household.js')
const { longestPauses } = await import('./bench/longest-pauses.js')
const { sharedPlan } = await import('./bench/shared-plan.js')
const { timesOf } = await import('./bench/times-of.js')

const tovera = await buildTovera('dist/bench/tovera')
const empty = await buildEmpty('dist/bench/empty')

/**
 * A small household for the page visits, whose owner is signed in for them. The 20,000 gifts come
 * later, in a household of their own.
 */
const { owner } = await newHousehold((await tovera.service()).database, { people: 8, gifts: 40 })
const address = await tovera.open()
const emptyAddress = await empty.open()
/**
 * Five visits to each page, of which the median counts. The empty application's christmas page is
 * drawn by the browser too, so it pays for the same kind of start; it needs nobody signed in.
 */
const visits = await firstVisits(5, {
  christmas: { address: `${address}christmas`, shown: '.person-tags', somebody: owner },
  home: { address: `${address}all-plans`, shown: '.plan-cards', somebody: owner },
  empty: { address: `${emptyAddress}christmas`, shown: 'p' },
})
const pauses = await longestPauses(tovera, { address, emptyAddress, folder: data })

/**
 * Fills the same database with the large household, so it runs after the visits.
 */
const reads = await giftReads(tovera)
/**
 * Each call gets the application's way first and the bare one second, and gives back their times
 * in that order, in milliseconds.
 */
const [page, barePage] = await timesOf(100, reads.page, reads.barePage)
const [allPages, bareRows] = await timesOf(20, reads.allPages, reads.bareRows, 1_000)
const [poll, barePoll] = await timesOf(500, reads.poll, reads.barePoll)
const plan = await sharedPlan(tovera, { gifts: 200, collaborators: 20 })
const [refresh, bareRefresh] = await timesOf(10, plan.refresh, plan.bareRefresh, 1_000)
/**
 * The products are written to a file in the temporary folder and imported from there, before
 * either search is timed.
 */
const shops = await catalogue(tovera, { products: 50_000, folder: data })
const [search, bareSearch] = await timesOf(50, shops.search, shops.bareSearch)
const [filter, bareFilter] = await timesOf(50, shops.filter, shops.bareFilter)
/**
 * Reading the text waits for the whole page, not just for its first bytes. An answer other than
 * 200 throws, so an error page is never timed as a fast one.
 */
const signInPage = async () => (await tovera.answer('/login')).text()
const emptyPage = async () => (await empty.answer('/')).text()
const [signIn, bareSignIn] = await timesOf(1000, signInPage, emptyPage)

// In the words of the README, and in its order.
console.table([
  {
    measured: 'a page of 500 gifts out of 20,000, as one of its planners',
    ...compare(page, barePage, milliseconds),
    promised: 'at most 1.5',
  },
  {
    measured: '5,000 gifts, as a page asks for them',
    ...compare(allPages, bareRows, milliseconds),
    promised: 'at most 4',
  },
  {
    measured: 'asking whether anything changed',
    ...compare(poll, barePoll, milliseconds),
    promised: 'at most 1.5',
  },
  {
    measured: '20 people look again at a shared plan of 200 gifts',
    ...compare(refresh, bareRefresh, milliseconds),
    promised: 'at most 1.5 s',
  },
  {
    measured: 'a search in 50,000 products of shops',
    ...compare(search, bareSearch, milliseconds),
    promised: 'at most 100 ms',
  },
  {
    measured: 'the toys for £10 to £25 among them',
    ...compare(filter, bareFilter, milliseconds),
    promised: 'at most 100 ms',
  },
  {
    measured: 'sign-in pages rendered each second',
    ...compare(1000 / signIn, 1000 / bareSignIn, (rate) => rate.toFixed()),
    promised: 'at least 0.5',
  },
  {
    measured: 'Christmas on a slow phone that has never seen it',
    ...compare(visits.christmas.seconds, visits.empty.seconds, seconds),
    promised: 'at most 2 s',
  },
  {
    measured: 'home on such a phone',
    ...compare(visits.home.seconds, visits.empty.seconds, seconds),
    promised: 'at most 2.5 s',
  },
  {
    measured: "a slow phone's longest pause as Christmas opens with 60 people and 2,000 gifts",
    ...compare(pauses.christmas, pauses.names, milliseconds),
    promised: 'at most 200 ms',
  },
  {
    measured: 'the same for a shopping trip with 700 gifts to buy',
    ...compare(pauses.trip, pauses.names, milliseconds),
    promised: 'at most 200 ms',
  },
  {
    measured: 'the same for 20,000 offers',
    ...compare(pauses.offers, pauses.names, milliseconds),
    promised: 'at most 200 ms',
  },
  {
    measured: 'its longest pause while typing a search in 20,000 gifts',
    ...compare(pauses.search, pauses.nameSearch, milliseconds),
    promised: 'at most 200 ms',
  },
  {
    measured: 'the same in 20,000 offers',
    ...compare(pauses.offerSearch, pauses.nameSearch, milliseconds),
    promised: 'at most 200 ms',
  },
  {
    measured: 'requests of the visit to Christmas, other pages loaded ahead',
    ...compare(visits.christmas.requests, visits.empty.requests, String),
    promised: 'at most 40',
  },
  {
    measured: 'what it loads',
    ...compare(visits.christmas.bytes, visits.empty.bytes, kilobytes),
    promised: '',
  },
  {
    measured: 'JavaScript that the sign-in page loads first',
    ...compare(await firstScripts(tovera.read, '/login'), await firstScripts(empty.read, '/'), kilobytes),
    promised: 'at most 1.5',
  },
])

rmSync(data, { recursive: true })
rmSync('dist/bench', { recursive: true })
// The servers opened for the browser are still listening and would keep the process alive.
process.exit()

/** @param {number} time */
function milliseconds(time) {
  return `${time.toFixed(1)} ms`
}

/** @param {number} time */
function seconds(time) {
  return `${time.toFixed(1)} s`
}

/** @param {number} bytes */
function kilobytes(bytes) {
  // Thousands of bytes, not 1,024: 153,600 bytes become 154 kB.
  return `${(bytes / 1000).toFixed()} kB`
}

/** @param {number} tovera @param {number} bare @param {(figure: number) => string} written */
function compare(tovera, bare, written) {
  // The ratio comes from the unrounded figures, and Number drops trailing zeros: 3 ms beside 2 ms
  // gives 1.5. For times and sizes less is better. Sign-ins are passed as rates, so there more is
  // better: 4 ms beside 2 ms are 250 and 500 pages a second, a ratio of 0.5.
  return { Tovera: written(tovera), bare: written(bare), ratio: Number((tovera / bare).toFixed(2)) }
}
