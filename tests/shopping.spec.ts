/*
 * Plays shopping on a server started afresh for each test, with one household filled directly
 * through the database. The filling hands back both accounts and the household id, which stay on
 * the server object as `filled`, and `device` reads them from there to open a signed-in page of
 * its own for Anna or Ben. The tests then press and read as people do, while routes on one page
 * cut or spoil single calls. Products have to be imported before the plan is written, as the price
 * watch takes its baseline from them.
 */
import type { Database } from '~/server/database/database'
import { importProducts } from '~/server/products/import-products'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { startOwnServer } from './own-server'
import { addAccount, signIn } from './prepared-account'
import { type Browser, expect, type Page, test } from './test'

const shop = 'https://tumblewick-toys.example'

let server: Awaited<ReturnType<typeof startShop>>
// Each test buys gifts, so a shared server would leave the next one with a shorter list.
test.beforeEach(async () => {
  server = await startShop()
})
test.afterEach(() => server.end())

/** Anna and Ben buy for Mum and Dad. Anna has watched the castle since it cost £5 more. */
const startShop = () =>
  startOwnServer(async (database) => {
    // Without the products, the join that adds the price watch would find no row and add nothing,
    // with no error to show for it.
    await importProducts(database, ['server/products/sample/products.csv'])
    return plan(database)
  })

const plan = (database: Database) =>
  database.asServer(async (query) => {
    const [anna, ben] = [
      await addAccount(query, 'anna@example.test'),
      await addAccount(query, 'ben@example.test'),
    ]
    // The `true` keeps this setting to the current transaction, so the next call has to run in the
    // same one to see whom the household is for.
    await query(`select set_config('tovera.user_id', $1, true)`, [anna.id])
    const [{ id: household } = { id: '' }] = await query<{ id: string }>(
      'select api.ensure_default_household() as id',
    )
    await query(
      `insert into household_members (household_id, user_id, role, status) values ($1, $2, 'co_planner', 'active')`,
      [household, ben.id],
    )
    await query(`insert into rooms (household_id, name, sort_order) values ($1, 'Mum', 1), ($1, 'Dad', 2)`, [
      household,
    ])
    // The columns are name, person, price, quantity, retailer and link. The Castle is typed in at
    // £40 but its linked product costs £34.99, the Scarf has a shop but no link, and the last gift
    // has neither price nor shop.
    const gifts = [
      ['Castle', 'Mum', 40, 1, 'Tumblewick Toys', `${shop}/castle-building-set-with-drawbridge-340-bricks`],
      ['Puzzle', 'Dad', 20, 2, 'Tumblewick Toys', `${shop}/puzzle-of-the-british-isles-500-pieces`],
      ['Scarf', 'Mum', 15, 1, 'Hollins & Wren', null],
      ['Something for the garden', 'Dad', null, 1, null, null],
    ]
    for (const [name, person, price, quantity, retailer, link] of gifts) {
      // One statement adds the gift and ties it to its person. Both selects can come back empty
      // without failing: a household with no row in `christmas_settings` gets no gift, and a name
      // that matches no room leaves the gift without a recipient.
      await query(
        `with gift as (
           insert into items (household_id, name, price, quantity, status, retailer_name, source_url, occasion, occasion_year)
           select $1, $2, $4, $5, 'need_to_get', $6, $7, 'christmas', active_year
           from christmas_settings where household_id = $1 returning id)
         insert into item_recipients (household_id, item_id, room_id, position, is_primary)
         select $1, gift.id, rooms.id, 0, true from gift join rooms on household_id = $1 and name = $3`,
        [household, name, person, price, quantity, retailer, link],
      )
    }
    // The link must equal the product's page exactly for the join to match. At £34.99 the baseline
    // becomes £39.99, the two figures that the savings test expects.
    await query(
      `insert into price_watches (user_id, item_id, product_id, baseline_price)
       select $1, items.id, products.id, products.price + 5
       from items join products on products.page = items.source_url where items.name = 'Castle'`,
      [anna.id],
    )
    return { anna, ben, household }
  })

async function device(browser: Browser, who: 'anna' | 'ben', path: string) {
  const { viewport } = test.info().project.use
  // A context of its own keeps each person's storage and session apart. The base address lets the
  // short paths in `goto` lead to this test's server, and the viewport is that of the project
  // being run.
  const context = await browser.newContext({ baseURL: server.address, viewport })
  const { household, [who]: member } = server.filled
  await signIn(context, server.address, member)
  // Each has a list of their own too.
  await context.addInitScript(
    (choice) => localStorage.setItem('tovera:active-household:v1', choice),
    `${member.id} ${household}`,
  )
  // The page is opened last because the session and the chosen household must be in place before
  // its first script runs.
  const page = await context.newPage()
  await page.goto(path)
  return page
}

const row = (page: Page, name: string) => page.getByRole('article', { name })
/**
 * Names match by part and without regard to case, so a short gift or button name will do as long
 * as no other one on the page contains it.
 */
const press = (page: Page, gift: string, button: string) =>
  row(page, gift).getByRole('button', { name: button }).click()
const sheet = (page: Page) => page.getByRole('dialog', { name: 'Mark as bought' })

test('two people shop at once on poor lines, and nothing is bought twice', async ({ browser }) => {
  // Both lists are open before anybody presses, so each still offers the Castle to its reader.
  const [anna, ben] = await Promise.all([
    device(browser, 'anna', '/shopping-trip'),
    device(browser, 'ben', '/shopping-trip'),
  ])
  const shops = anna
    .getByRole('region', { name: 'Shop-by-shop checklist' })
    .getByRole('heading', { level: 3 })
  await expect(shops.first()).toHaveText('Tumblewick Toys')
  expect(await barriers(anna)).toEqual([])

  await test.step('of two who take a gift at the same moment one gets it, and the other is told', async () => {
    await Promise.all([anna, ben].map((page) => press(page, 'Castle', 'I’m buying this')))
    // Each page is watched for either outcome, and the first to appear counts. The one who is told
    // must also see the Castle leave the list, or that branch never finishes.
    const ends = [anna, ben].map((page) =>
      Promise.race([
        row(page, 'Castle')
          .getByText('You’re buying this')
          .waitFor()
          .then(() => 'buys it'),
        page
          .getByText('Someone else is already buying this gift.')
          .waitFor()
          .then(() => row(page, 'Castle').waitFor({ state: 'detached' }))
          .then(() => 'is told'),
      ]),
    )
    // Either of them may win, so the results are sorted first. Two winners would give "buys it"
    // twice and fail here.
    expect((await Promise.all(ends)).sort()).toEqual(['buys it', 'is told'])
  })

  await test.step('a press that got lost says so, and can be repeated', async () => {
    // An aborted request never reaches the server, so the Scarf is still free when Ben presses
    // again.
    await ben.route('**/claim_household_gift', (route) => route.abort())
    await press(ben, 'Scarf', 'I’m buying this')
    await expect(
      ben.getByText('Check your connection, then refresh to see whether the change was saved'),
    ).toBeVisible()
    await ben.unrouteAll()
    await press(ben, 'Scarf', 'I’m buying this')
    await expect(row(ben, 'Scarf')).toContainText('You’re buying this')
  })

  await test.step('a purchase whose answer got lost counts, once', async () => {
    await press(ben, 'Scarf', 'Mark bought')
    await ben.route('**/update_item_with_recipients_checked', loseAnswer)
    await sheet(ben).getByRole('button', { name: 'Mark as bought' }).click()
    await expect(sheet(ben)).toBeHidden()
    await expect(row(ben, 'Scarf')).toBeHidden()
    // Ben's own page could hide the row by itself. Anna's list, loaded anew, shows what the server
    // has kept.
    await anna.reload()
    // Waiting for the Puzzle proves that the list has loaded. On a page still empty, the check
    // that the Scarf is hidden would pass too early.
    await expect(row(anna, 'Puzzle')).toBeVisible()
    await expect(row(anna, 'Scarf')).toBeHidden()
  })

  await test.step('on paper there is nothing to press', async () => {
    // The button has to be seen on screen first, or finding none in print would prove nothing.
    await expect(anna.getByRole('button', { name: 'Print' })).toBeVisible()
    await anna.emulateMedia({ media: 'print' })
    await expect(anna.getByRole('button')).toHaveCount(0)
    await expect(anna.getByRole('heading', { name: 'Puzzle' })).toBeVisible()
  })
})

test('the cheapest gift comes first, and after each one may stop', async ({ browser }) => {
  const page = await device(browser, 'ben', '/affordable-shopping?scope=christmas')
  const gifts = page.getByRole('article')
  // There is no space after the price because the texts of neighbouring elements are read as one.
  await expect(row(page, 'Castle')).toContainText('£34.99Latest checked price')
  // A list of texts checks number and order together. The Castle is placed by its checked £34.99,
  // and the gift without a price comes last.
  await expect(gifts.getByRole('heading')).toHaveText([
    'Scarf',
    'Puzzle',
    'Castle',
    'Something for the garden',
  ])
  expect(await barriers(page)).toEqual([])
  // The apostrophe is straight on this page and curly on the shopping trip, and the name has to
  // match what the page uses.
  await press(page, 'Scarf', "I'm buying this")
  await press(page, 'Scarf', 'Mark bought')
  await sheet(page).getByRole('button', { name: 'Mark as bought' }).click()
  // The sheet that held the focus is gone, so the focus must land on the new heading for those who
  // use a keyboard or a screen reader.
  await expect(page.getByRole('heading', { name: 'That’s done for now' })).toBeFocused()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Next useful thing' }).click()
  // Four gifts less the Scarf leave three.
  await expect(gifts).toHaveCount(3)
  await press(page, 'Castle', "I'm buying this")
  await press(page, 'Castle', 'Mark bought')
  await expect(sheet(page).getByLabel('Price (£)')).toHaveValue('34.99')
})

test('somebody sees that a watched gift got cheaper, until it is bought', async ({ browser }) => {
  const page = await device(browser, 'anna', '/savings')
  // A locator is looked up anew at each use, so this one still works after the test has left the
  // page and come back.
  const castle = page.getByRole('article').filter({ hasText: 'Castle' })
  await expect(castle).toContainText('£5 lower · now £34.99')
  expect(await barriers(page)).toEqual([])
  await castle.getByRole('button', { name: "I don't like shopping at Tumblewick Toys" }).click()
  await expect(castle).toContainText('£5 lower than your £39.99 baseline')
  await page.getByRole('button', { name: 'Shop here again' }).click()
  await expect(castle).toContainText('Verified lower price')

  await castle.getByRole('link', { name: 'Castle' }).click()
  const check = page.getByRole('region', { name: 'Price check' })
  await check.getByRole('button', { name: 'Stop Price Watch' }).click()
  // "Stop Price Watch" contains this name too, hence the exact match. Watching again starts from
  // today's price, so both figures are now £34.99 and the £5 drop is gone.
  await check.getByRole('button', { name: 'Price Watch', exact: true }).click()
  await expect(check).toContainText('Now £34.99 · £34.99 when you started watching.')
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Mark as bought' }).click()
  await expect(sheet(page).getByLabel('Price (£)')).toHaveValue('34.99')
  // The price already filled in was awaited above, so it cannot arrive late and replace the 30.
  // The saving is then £34.99 less £30, which is £4.99.
  await sheet(page).getByLabel('Price (£)').fill('30')
  await expect(sheet(page)).toContainText('£4.99 tracked saving at this purchase price')
  await sheet(page).getByRole('button', { name: 'Mark as bought' }).click()
  await expect(check).toBeHidden()
  await expect(sheet(page)).toBeHidden()
  await page.goto('/savings')
  await expect(castle).toContainText('Bought')
  await expect(page.getByText('No price drops to show right now.')).toBeVisible()
})
