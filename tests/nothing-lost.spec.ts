/*
 * Tries to lose what somebody typed or picked, through taps, deletions elsewhere, damaged
 * pictures, a full list and failed loads, and checks that it is still there or that the page says
 * why not. The tests run as a guest, with people and gifts put into the plan by requests beside
 * the page, and go on through what the page shows. Pictures are drawn in the browser and handed to
 * the file inputs as bytes, so the tests need no image of their own.
 */
import { addPeopleElsewhere, ask, hearNothing, planFor } from './planned-gifts'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
const sheet = (page: Page) => page.getByRole('dialog')

test.beforeEach(({ page }) => stayGuest(page))

test('what is typed survives a tap beside it, and people who arrive from another device', async ({
  page,
}) => {
  await page.goto('/christmas')
  await sheet(page).getByLabel('Name').fill('Dad')
  const { addBought } = await addPeopleElsewhere(page, 'Mum')
  // Begun before the event, or a quick answer would be missed. The tap must come only once the
  // list with Mum has arrived.
  const arrived = page.waitForResponse('**/tables/rooms')
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')))
  await arrived
  await tapBeside(page)
  await expect(sheet(page).getByLabel('Name')).toHaveValue('Dad')
  await button(page, 'Add Dad').click()
  await expect(page.getByRole('heading', { name: /^Dad's on your list/ })).toBeVisible()
  await button(page, 'Close').click()

  await page.goto(`/gift/${await addBought('Teapot')}`)
  await button(page, 'Edit gift').click()
  await tapBeside(page)
  // Nothing was changed, so the tap closes the sheet. Once Notes is filled, neither a tap nor
  // Escape may do so, only Back.
  await expect(sheet(page)).toBeHidden()
  await button(page, 'Edit gift').click()
  await sheet(page).getByLabel('Notes').fill('The blue one')
  await tapBeside(page)
  await page.keyboard.press('Escape')
  await expect(sheet(page).getByLabel('Notes')).toHaveValue('The blue one')
  await page.goBack()
  await expect(sheet(page)).toBeHidden()
})

test('whoever gives a gift to somebody who was just deleted is told so', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await addBought('Candle', { is_stash: true }, [])
  // The page must not learn of the deletion below, or it would no longer offer Mum and the
  // server's refusal could not be seen.
  await hearNothing(page)
  await page.goto('/gift-stash')
  await page.getByRole('button', { name: /^Assign/ }).click()
  await button(page, 'Mum').click()
  const values = { archived: true, deletion_pending: true }
  await ask(page, '/tables/rooms', { action: 'update', values, where: { name: 'Mum' } })
  await sheet(page)
    .getByRole('button', { name: /^Assign/ })
    .click()
  await expect(sheet(page).getByRole('alert')).toContainText('This person was deleted.')
})

test('a damaged picture never takes the place of a good receipt', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await page.goto(`/gift/${await addBought('Teapot')}`)
  // Three times as high as it is wide, so a preview in full height could push the button out of
  // view.
  const picture = await draw(page, 600, 1800)
  await choose(page, 'Choose from gallery', picture)
  await expect(button(page, 'Save receipt')).toBeFocused()
  await expect(button(page, 'Save receipt')).toBeInViewport({ ratio: 1 })

  // Whoever looks something up first finds their choice again.
  await page.getByRole('link', { name: "Person's gifts" }).click()
  await expect(page.getByRole('heading', { name: 'Mum', exact: true })).toBeVisible()
  await page.goBack()
  await button(page, 'Save receipt').click()
  await expect(page.getByRole('img', { name: 'Receipt for Teapot' })).toBeVisible()

  // The first half begins like a JPEG and breaks off, the other has nothing of one. Both come
  // under the same name and type, so only reading them tells.
  for (const damaged of [picture.subarray(0, picture.length / 2), Buffer.from('No picture')]) {
    await choose(page, 'Choose from gallery', damaged)
    // The message from the first round can still be showing in the second, so there may be two.
    await expect(toast(page, 'That image is empty or could not be read.').first()).toBeVisible()
    await expect(button(page, 'Save receipt')).toBeHidden()
    await expect(page.getByRole('img', { name: 'Receipt for Teapot' })).toBeVisible()
  }
})

test('a list without room for more says so wherever something is added, and keeps what it holds', async ({
  page,
}) => {
  const { addBought } = await planFor(page, 'Mum')
  const gift = await addBought('Teapot')
  const household_id = await ask<string>(page, '/procedures/ensure_default_household')
  const people = Array.from({ length: 990 }, () => ({ household_id, name: 'Club', archived: true }))
  await ask(page, '/tables/rooms', { action: 'insert', values: people, returning: [] })
  // This sign takes four bytes in UTF-8, which makes 20,000 for the text and 140,000 for the seven
  // fields of Mum it goes into.
  const text = '🎁'.repeat(5_000)
  const tastes = { interests: text, favourite_colours: text, favourite_brands: text, shops_to_avoid: text }
  const values = { likes: text, dislikes: text, sizes: text, ...tastes }
  await ask(page, '/tables/rooms', { action: 'update', values, where: { name: 'Mum' }, returning: [] })
  const full = 'There is no room for more without an account.'

  await page.goto(`/gift/${gift}`)
  await choose(page, 'Choose from gallery', await draw(page, 300, 300))
  await button(page, 'Save receipt').click()
  await expect(page.getByText(full).first()).toBeVisible()
  await button(page, 'Edit gift').click()
  await sheet(page).getByLabel('Notes').fill('The blue one')
  // A receipt finds no room, but a short note on a gift that is already there is still kept.
  await button(page, 'Save changes').click()
  await expect(sheet(page)).toBeHidden()
  await expect(page.getByText('The blue one')).toHaveCount(1)

  await page.goto('/import-gifts')
  await page.getByLabel('Paste links, wishlist text or an email').fill('- Enamel mugs £18.50')
  await button(page, 'Add to import queue').click()
  await button(page, 'Import selected gifts · 1').click()
  await expect(page.getByText(full)).toBeVisible()
})

test('a gift photo is kept no larger than it is shown, without the place where it was taken', async ({
  page,
}) => {
  const { addBought } = await planFor(page, 'Mum')
  await page.goto(`/gift/${await addBought('Teapot')}`)
  await button(page, 'Edit gift').click()
  const photo = sheet(page).getByLabel('Photo from device')
  // Name and type say JPEG and the content doesn't. The content decides.
  await photo.setInputFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer: Buffer.from('ftypheic') })
  await expect(sheet(page).getByRole('alert')).toHaveText('That image is empty or could not be read.')
  // The place goes in as plain text among the bytes, so searching the stored picture for it shows
  // whether it was left out.
  const buffer = withPlace(await draw(page, 3000, 2000))
  await photo.setInputFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer })
  await button(page, 'Save changes').click()
  const shown = page.getByRole('img', { name: 'Teapot', exact: true })
  // Asked until the new picture has loaded, as the width is 0 before that. 3000 went in and 1200
  // has to come out.
  await expect.poll(() => shown.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(1200)
  const kept = await page.request.get(String(await shown.getAttribute('src')))
  expect((await kept.body()).includes('51.5N')).toBe(false)
})

test('a photo whose first load failed is tried again', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await page.goto(`/gift/${await addBought('Teapot')}`)
  await choose(page, 'Choose from gallery', await draw(page, 300, 300))
  await button(page, 'Save receipt').click()
  const receipt = page.getByRole('img', { name: 'Receipt for Teapot' })
  await expect(receipt).toBeVisible()
  // Set after the receipt was first seen, so only the reload meets it. The count goes 2, 1, 0: two
  // loads are cut off, and the third gets through without a press.
  let failures = 2
  await page.route('**/backend/v1/files/*', (route) => (failures-- > 0 ? route.abort() : route.continue()))
  await page.reload()
  await expect(page.getByRole('alert', { name: 'Receipt image unavailable' })).toBeVisible()
  await expect(receipt).toBeVisible()
})

test('Back does not lead to somebody who was deleted, and they get no new gifts', async ({ page }) => {
  await planFor(page, 'Mum', 'Dad')
  await page.goto('/christmas')
  await page.getByRole('link', { name: "Open Dad's Christmas gift list" }).click()
  const address = page.url()
  await button(page, 'Person options').click()
  await page.getByRole('menuitem', { name: 'Delete' }).click()
  await expect(toast(page, 'Dad moved to deleted.')).toBeVisible()
  await page.goBack()
  await expect(page.getByRole('heading', { name: /^Christmas \d+/ })).toBeVisible()
  await page.goto(address)
  // The name has to be there first. A page that is still loading has no button for adding gifts
  // either, and the check below would pass too early.
  await expect(page.getByRole('heading', { name: 'Dad', exact: true })).toBeVisible()
  await expect(page.getByRole('button', { name: /^Add (a )?gift$/ })).toHaveCount(0)
})

/** Where the page shows beside a dialog or above a sheet. */
/** Not at once: that would be the second half of a double press. */
async function tapBeside(page: Page) {
  await sheet(page).waitFor()
  await page.waitForTimeout(500)
  await page.mouse.click(3, 3)
}

/**
 * The chooser is waited for from before the press that opens it. The bytes go in as receipt.jpg
 * whatever they hold, which is how damaged ones get as far as being read.
 */
async function choose(page: Page, name: string, buffer: Buffer) {
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', { name }).click()
  await (await choosing).setFiles({ name: 'receipt.jpg', mimeType: 'image/jpeg', buffer })
}

/** A JPEG with much to see. */
async function draw(page: Page, width: number, height: number) {
  // The browser's side takes a single argument, so width and height go over as a pair. A canvas
  // can't come back, so the picture returns as text.
  const dataUrl = await page.evaluate(
    ([width, height]) => {
      const canvas = Object.assign(document.createElement('canvas'), { width, height })
      const context = canvas.getContext('2d')
      // Stripes 20 high, each 20 degrees further in hue: a height of 1800 gives 90 of them, and
      // the colours repeat after 18.
      for (let line = 0; context && line < height; line += 20) {
        context.fillStyle = `hsl(${line} 70% 60%)`
        context.fillRect(0, line, width, 20)
      }
      return canvas.toDataURL('image/jpeg')
    },
    [width, height] as const,
  )
  return Buffer.from(dataUrl.split(',')[1] ?? '', 'base64')
}

/** With a comment, as cameras add where they are. */
function withPlace(jpeg: Buffer) {
  const comment = Buffer.from('51.5N 0.1W')
  // The length counts its own two bytes, so 10 of text make 12. Only its lower byte is filled in,
  // so a comment may have 253 bytes at most.
  const head = Buffer.from([0xff, 0xfe, 0, comment.length + 2])
  // The comment goes right behind the two bytes that begin a JPEG, and the rest follows unchanged.
  return Buffer.concat([jpeg.subarray(0, 2), head, comment, jpeg.subarray(2)])
}
