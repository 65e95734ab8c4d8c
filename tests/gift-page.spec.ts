/*
 * Works through a single gift's own page, from idea to given, with its receipt, its reservation
 * and its end. A test stores the gift first, opens its page by the returned id and checks
 * messages, focus and what a reload brings back. Receipts are pictures drawn in a spare tab, and
 * the requests that ask for their addresses are recorded so that other visitors can repeat them.
 * Aborted requests, lost answers and deletions elsewhere check that the page tells "gone",
 * "failed" and "saved" apart.
 */
import { barriers } from './accessibility'
import { keptKey } from './kept-key'
import { loseAnswer } from './lose-answer'
import { hearNothing, planFor } from './planned-gifts'
import { expect, type Page, type Request, test } from './test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * Finds every message with this text, so a text that can show twice needs `first()`.
 */
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const receiptOf = (page: Page, gift: string) => page.getByRole('img', { name: `Receipt for ${gift}` })

test('a gift goes from idea to given', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  // Carries a price of 45 but nothing paid yet. The 42 is entered when it is bought.
  const id = await addBought('Teapot', { status: 'inspiration', actual_price: null, price: 45 })
  await page.goto(`/gift/${id}`)
  // An idea can't be given; it has to be bought first.
  await expect(button(page, 'Mark as given')).toBeDisabled()
  expect(await barriers(page)).toEqual([])

  // The steps are taken with Enter and Space, to show that the page works without a mouse.
  await button(page, 'Mark as bought').press('Enter')
  // The dialog's own button has the same name as the one that opened it, so the fields and the
  // confirmation are looked up inside the dialog.
  const buying = page.getByRole('dialog', { name: 'Mark as bought' })
  await buying.getByLabel('Price (£)').fill('42')
  await buying.getByLabel('Ordered online').check()
  await buying.getByLabel('Where are you hiding it?').fill('Loft box')
  // So far ahead that the return date won't lie in the past when the test runs.
  await buying.getByLabel('Return by').fill('2099-01-14')
  await buying.getByRole('button', { name: 'Mark as bought' }).click()
  await expect(toast(page, 'Marked as bought')).toBeVisible()
  await expect(page.getByText('Return by 14 Jan 2099')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await expect(page.getByText('Ordered: done')).toBeVisible()
  for (const step of ['Delivered', 'Wrapped']) await button(page, step).press('Space')
  await expect(toast(page, 'Wrapped marked')).toBeVisible()
  const toasts = page.getByRole('region', { name: /Notifications/ }).getByRole('listitem')
  // Buying, Delivered and Wrapped each bring a message, yet one remains. The short limit asks for
  // replacement; with a long one, messages that merely ran out could pass as well.
  await expect(toasts, 'the last step takes the place of those before').toHaveCount(1, { timeout: 2000 })
  await expect(button(page, 'Delivered')).toHaveAttribute('aria-pressed', 'true')
  await expect(page.getByText('Hidden / stored: Loft box')).toBeVisible()
  await button(page, 'Mark as given').press('Enter')
  await expect(toast(page, 'Gift marked as Given')).toBeVisible()
  // The button just pressed gives way to its opposite. Focus has to move there, or somebody on a
  // keyboard would lose their place.
  await expect(button(page, 'Mark as not given')).toBeFocused()
  await page.getByLabel('Reaction for Teapot').selectOption('Loved it')
  await expect(toast(page, 'Reaction saved')).toBeVisible()
  await page.reload()
  // "Loved it" is the label, and `loved` is the value behind it.
  await expect(page.getByLabel('Reaction for Teapot')).toHaveValue('loved')
  // The hiding place was shown while the gift lay there. Once it is given, the line is gone.
  await expect(page.getByText('Hidden / stored')).toBeHidden()
  expect(await barriers(page)).toEqual([])

  await page.getByRole('link', { name: "Person's gifts" }).click()
  await expect(page.getByRole('heading', { name: 'Mum', exact: true })).toBeVisible()
})

test('a receipt is kept, read, replaced and removed, and its file goes with it', async ({ page }) => {
  // Stands in for the app's text recognition with a fixed text, so the picture's content doesn't
  // matter here. It has to be added before the page is opened, since it only takes effect on
  // loading.
  await page.addInitScript(() => {
    const text = 'POTTERY SHED\n18/12/2026\nTeapot £42.00\nTOTAL £42.00'
    const ShareReceiver = { recognizeImageDataUrl: async () => ({ text }) }
    Object.assign(window, { ToveraAppShell: { plugins: { ShareReceiver } } })
  })
  const { addBought } = await planFor(page, 'Mum')
  await page.goto(`/gift/${await addBought('Teapot')}`)
  const addresses = []
  // The first round saves a receipt and the second replaces it. Two colours make two different
  // files, and both addresses are kept for comparison.
  for (const colour of ['white', 'silver']) {
    await chooseReceipt(page, colour)
    await button(page, 'Save receipt').press('Enter')
    // In the second round the message of the first may still be there, hence `first()`.
    await expect(toast(page, 'Receipt saved').first()).toBeVisible()
    await expect(page.getByRole('heading', { name: 'Receipt', exact: true })).toBeFocused()
    await expect(receiptOf(page, 'Teapot')).toBeVisible()
    addresses.push(await receiptOf(page, 'Teapot').getAttribute('src'))
  }
  const [first = '', second = ''] = addresses.map(String)
  // Asks for the file directly, so the answer doesn't depend on what the page still shows.
  const statusOf = async (address: string) => (await page.request.get(address)).status()
  // The old file may go a little after the new one is saved, so this is asked repeatedly until it
  // is gone.
  await expect.poll(() => statusOf(first)).toBe(404)
  expect(await statusOf(second)).toBe(200)

  await button(page, 'Read receipt details').click()
  // The price that was read is only an offer: it isn't taken over unless somebody ticks it.
  await expect(page.getByLabel('Use as gift price')).not.toBeChecked()
  expect(await barriers(page)).toEqual([])
  await button(page, 'Save selected details').click()
  await expect(toast(page, 'Receipt details confirmed')).toBeVisible()
  await page.getByText('More gift details').click()
  await expect(page.getByText('POTTERY SHED')).toBeVisible()

  await button(page, 'Remove receipt').click()
  await expect(toast(page, 'Receipt removed')).toBeVisible()
  await expect.poll(() => statusOf(second)).toBe(404)
  await page.reload()
  await expect(page.getByText('Add receipt photo')).toBeVisible()
})

test('a saved receipt is not called lost because an answer was', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await page.goto(`/gift/${await addBought('Teapot')}`)
  await chooseReceipt(page, 'white')
  // Without a limit on the number of times, each call to this procedure loses its answer, also
  // when it is repeated. The page has to learn in another way that the receipt is there.
  await page.route('**/procedures/update_item_with_recipients_checked', loseAnswer)
  await button(page, 'Save receipt').click()
  await expect(toast(page, 'Receipt saved')).toBeVisible()
  await expect(receiptOf(page, 'Teapot')).toBeVisible()
})

test('nobody else gets to a photo or a receipt', async ({ page, browser, request }) => {
  const { addBought, changeElsewhere } = await planFor(page, 'Mum')
  const id = await addBought('Teapot')
  await page.goto(`/gift/${id}`)
  const questions: Request[] = []
  page.on('request', (request) => {
    // Keeps just the calls that mention a stored photo. Listening starts before a receipt exists,
    // so the first one recorded is about this receipt.
    if (/_serverFn/.test(request.url()) && /(gift|receipt)-photo:/.test(request.postData() ?? ''))
      questions.push(request)
  })
  await chooseReceipt(page, 'white')
  await button(page, 'Save receipt').click()
  await expect(receiptOf(page, 'Teapot')).toBeVisible()
  // The reference sits in JSON, possibly as an escaped string, so the path ends at a quote or a
  // backslash: `receipt-photo:a/b\"` gives `a/b`.
  const [, path] = questions[0]?.postData()?.match(/receipt-photo:([^"\\]+)/) ?? []
  // Points the gift's picture at the same file. After the reload the page asks for both kinds, and
  // both questions are on record.
  await changeElsewhere('Teapot', { image: `gift-photo:${path}` })
  await page.reload()
  await expect(page.getByRole('img', { name: 'Teapot', exact: true })).toBeVisible()

  const address = new URL(String(await receiptOf(page, 'Teapot').getAttribute('src')), page.url())
  // A new context shares no cookies or storage with the page, so this visitor is somebody else.
  // The gift's page shows them nothing.
  const stranger = await (await browser.newContext({ baseURL: address.origin })).newPage()
  await stranger.goto(`/gift/${id}`)
  await expect(stranger.getByRole('heading', { name: "This gift isn't here anymore" })).toBeVisible()
  const signedOut = await (await browser.newContext({ baseURL: address.origin })).newPage()
  await signedOut.goto('/login')
  for (const kind of ['gift', 'receipt']) {
    const question = questions.find((asked) => asked.postData()?.includes(`${kind}-photo:`))
    // The owner asks first: it proves that the repeated question still works, so that the refusals
    // below mean something.
    expect(await askAgain(page, question)).toContain(address.pathname)
    // The path is compared without its query, so an address that differs only in its parameters
    // would be noticed too.
    expect(await askAgain(stranger, question)).not.toContain(address.pathname)
    expect(await askAgain(signedOut, question)).toContain('Sign in first.')
  }

  // This request carries none of the page's cookies, so the 200 rests on the address alone. With
  // another `until`, the same path answers 404.
  expect((await request.get(address.href)).status()).toBe(200)
  address.searchParams.set('until', '1')
  expect((await request.get(address.href)).status()).toBe(404)
})

test('an edit given up for a similar gift is not called saved', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await addBought('Enamel mugs')
  await page.goto(`/gift/${await addBought('Teapot')}`)
  await button(page, 'Edit gift').click()
  await page.getByRole('dialog').getByLabel('Name').fill('Enamel mugs')
  await button(page, 'Save changes').click()
  // The new name matches a gift that is already there. Choosing that one gives up the edit, so
  // Teapot keeps its name and the dialog says so.
  await button(page, 'Use existing').click()
  await expect(page.getByRole('dialog').getByRole('alert').first()).toContainText('“Teapot” was not changed')
  // What was typed stays in the form, so it can be changed and saved again.
  await expect(page.getByRole('dialog').getByLabel('Name')).toHaveValue('Enamel mugs')
  await button(page, 'Cancel').click()
  await expect(page.getByRole('heading', { name: 'Teapot' })).toBeVisible()
  await expect(toast(page, 'Gift updated')).toBeHidden()

  await button(page, 'Delete gift').click()
  // The question repeats the button's name, so the second press is looked up in the alert dialog.
  await page.getByRole('alertdialog').getByRole('button', { name: 'Delete gift' }).click()
  await expect(toast(page, 'Gift deleted')).toBeVisible()
  await expect(page.getByRole('heading', { name: 'Mum', exact: true })).toBeVisible()
})

test('the way to the shop opens once somebody says that they buy the gift', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  const id = await addBought('Teapot', { status: 'need_to_get', source_url: 'https://shop.test/teapot' })
  // Shared by both routes below: claiming adds to it, and the next read returns what it holds by
  // then.
  const claims: object[] = []
  // The same claim seen from either side; `is_mine` alone tells whether this person or somebody
  // else buys the gift.
  const by = (is_mine: boolean) => ({ item_id: id, claimed_at: '2026-12-01', can_release: true, is_mine })
  await page.route('**/procedures/get_household_gift_claims', (route) =>
    route.fulfill({ json: { coordination_enabled: true, claims } }),
  )
  await page.route('**/procedures/claim_household_gift', (route) => {
    claims.push(by(true))
    return route.fulfill({ json: { coordination_enabled: true, claimed: true } })
  })
  const shop = page.getByRole('link', { name: 'Open product page' })

  await page.goto(`/gift/${id}`)
  await expect(page.getByText('Reserve before you shop')).toBeVisible()
  // The link is kept back until the gift is reserved, so that two people don't buy the same thing
  // unawares.
  await expect(shop).toBeHidden()
  await button(page, 'I’m buying this').click()
  await expect(toast(page, 'Gift reserved for you')).toBeVisible()
  await expect(shop).toHaveAttribute('href', 'https://shop.test/teapot')

  // Swaps the claim in place for somebody else's, because the route goes on reading this same
  // array. The page learns of it on the reload.
  claims.splice(0, 1, by(false))
  await page.reload()
  await expect(page.getByText('Someone else is buying this gift')).toBeVisible()
  await expect(shop).toBeHidden()
  // It stands above the purchase too, also where there is no shop to go to.
  await expect(page.getByText('Someone else is buying this', { exact: true })).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('link', { name: "Person's gifts" }).click()
  await expect(button(page, 'View details for Teapot, £40, Someone else is buying this')).toBeVisible()
})

test('a gift that was deleted elsewhere is gone, not in trouble', async ({ page }) => {
  const { addBought, deleteElsewhere } = await planFor(page, 'Mum')
  await hearNothing(page)
  await page.goto(`/gift/${await addBought('Teapot')}`)
  // The gift has to be on screen before it is deleted elsewhere; otherwise the page would open on
  // the missing gift and the press below would have no button.
  await expect(button(page, 'Wrapped')).toBeVisible()
  await deleteElsewhere('Teapot')
  await button(page, 'Wrapped').click()
  await expect(toast(page, "This gift isn't here anymore")).toBeVisible()
  await expect(page.getByRole('heading', { name: "This gift isn't here anymore" })).toBeVisible()
})

test('a gift that could not be read is not called gone', async ({ page }) => {
  await planFor(page, 'Mum')
  // Cuts off only the reads that mention this id, so the rest of the page loads as usual.
  await page.route('**/tables/items', (route) =>
    route.request().postData()?.includes('nobody') ? route.abort() : route.continue(),
  )
  await page.goto('/gift/nobody')
  await expect(page.getByRole('alert')).toContainText('Your saved gifts have not been removed.')
  await page.unroute('**/tables/items')
  // The request gets through this time and finds no such gift. Only now may the page say that it
  // isn't here.
  await button(page, 'Try again').click()
  await expect(page.getByRole('heading', { name: "This gift isn't here anymore" })).toBeVisible()
})

/** Chooses a picture drawn for this. */
async function chooseReceipt(page: Page, colour: string) {
  // Drawn in a tab of its own, so the gift's page isn't disturbed, and closed before the choosing
  // starts.
  const picture = await page.context().newPage()
  await picture.setContent(`<body style="background: ${colour}">TOTAL £42.00`)
  const buffer = await picture.screenshot({ clip: { x: 0, y: 0, width: 200, height: 300 } })
  await picture.close()
  // Waits for the file chooser before the click that opens it, or the event could be missed.
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: 'Choose from gallery' }).click()
  await (await choosing).setFiles({ name: 'receipt.png', mimeType: 'image/png', buffer })
  // Returns once the preview shows, so callers can press "Save receipt" at once.
  await expect(page.getByRole('img', { name: 'Selected receipt preview' })).toBeVisible()
}

/** Sends the same question to the server, as the person on this page. */
const askAgain = async (page: Page, question: Request | undefined) =>
  page.evaluate(
    async ([url, type, body, key]) => {
      // This runs in the browser, where the test's variables don't exist, so the values come in as
      // arguments. Body and content type are those of the recorded question, while the key is the
      // one kept by this page. That way only the asker changes.
      const headers = { 'content-type': type, 'x-tsr-serverfn': 'true', 'x-tovera-key': key }
      return (await fetch(url, { method: 'POST', headers, body })).text()
    },
    [
      question?.url() ?? '',
      question?.headers()['content-type'] ?? '',
      question?.postData() ?? '',
      await keptKey(page),
    ] as const,
  )
