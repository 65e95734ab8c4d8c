/*
 * Browser tests of how something shared from outside the app becomes a gift or an event. It
 * arrives in three ways: through an address as a browser opens it, through the plugin of the phone
 * app, or through the clipboard. For the phone, `inPhoneApp` has to be called before the page
 * loads, and `shareAnother` then delivers further shares to the listener it set up. The results
 * are read from the page, from the stored items, and from `data-finished` on the root element.
 */
import type { Item } from '~/app/planning/records'
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { openPage } from './open-page'
import { ask, planFor } from './planned-gifts'
import { register } from './register'
import { stayGuest } from './stay-guest'
import { expect, type Page, test } from './test'

const link = 'https://shop.example/products/wool-scarf'
/**
 * The title is mere chatter, and the name stands in the text before the link. The tests expect
 * "Wool scarf" from it, without the title and the link.
 */
const fromBrowser = `/share-choice?source=web_share&title=Check+this+out!&text=${encodeURIComponent(`Wool scarf ${link}`)}`
const question = (page: Page) => page.getByRole('dialog', { name: 'Gift or Event?' })

/** A single blue dot. */
const picture =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=='

/**
 * As in the phone app. It was opened with this share; `data-finished` names what it was last told to forget. A shared
 * picture says what its share is called.
 */
const inPhoneApp = (page: Page, platform: 'android' | 'ios', share?: object) =>
  page.addInitScript(
    ({ platform, share, picture }) => {
      // This function runs in the page, where nothing of this module can be reached, so its values
      // are handed over as an argument. It runs again on each load, and so offers the first share
      // again as well.
      const ShareReceiver = {
        getInitialShare: async () => share,
        getSharedImageDataUrl: async () => ({ dataUrl: picture }),
        // The text is made from the id, so a test can tell which picture it was read from, and can
        // choose what the picture says through the id.
        recognizeSharedImageText: async ({ shareId = '' } = {}) => ({ text: `The ${shareId} from a shop` }),
        addListener: async (_event: string, take: (share: unknown) => void) => {
          // `remove` needs the very function that was added, so it is kept under a name.
          const hear = (event: Event) => event instanceof CustomEvent && take(event.detail)
          addEventListener('share', hear)
          return { remove: () => removeEventListener('share', hear) }
        },
        finishShareSession: async ({ shareId = '' } = {}) => {
          // Each call replaces the id before it, so the attribute tells the last share that was
          // finished, not all of them.
          document.documentElement.dataset.finished = shareId
          return { finished: true }
        },
      }
      globalThis.ToveraAppShell = { platform, native: true, plugins: { ShareReceiver } }
    },
    { platform, share, picture },
  )

/**
 * The event isn't stored: if the page doesn't listen yet, the share is lost.
 */
const shareAnother = (page: Page, share: object) =>
  page.evaluate((detail) => dispatchEvent(new CustomEvent('share', { detail })), share)

test('who plans events says whether a shared link is a gift or a day out', async ({ page }) => {
  await register(page, 'mistletoe and wine')
  await openPage(page, '/all-plans')
  await openPage(page, fromBrowser)
  await expect(question(page)).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await page.getByRole('button', { name: 'Not now' }).click()
  await expect(page).toHaveURL('/all-plans')
  // Going back doesn't bring the question up again, so "Not now" has left no entry for it in the
  // history.
  await page.goBack()
  await expect(page).toHaveURL('/all-plans')
  await expect(question(page)).toBeHidden()

  await openPage(page, fromBrowser)
  await page.getByRole('link', { name: /^Event/ }).click()
  // The pattern allows no question mark before `/my-events`, so it has to be in the path and not
  // in a parameter.
  await expect(page).toHaveURL(/^[^?]*\/my-events/)
  await expect(page.getByLabel('Event name')).toHaveValue('Wool scarf')
  await openPage(page, fromBrowser)
  await page.getByRole('link', { name: /^Gift/ }).click()
  await expect(page.getByLabel('Title', { exact: true })).toHaveValue('Wool scarf')
})

test('for guests every shared link is a gift, however much is said about it', async ({ page }) => {
  await stayGuest(page)
  // `fromBrowser` ends with its text, so the addition makes that text longer: 3000 times nine
  // characters are 27,000. The link now stands in the middle and still has to be left out of the
  // title. A second `source` follows, which must not matter.
  await openPage(page, `${fromBrowser}${'+and+more'.repeat(3000)}&source=my-toaster`)
  await expect(page.getByLabel('Title', { exact: true })).toHaveValue(/^Wool scarf and more/)
  await expect(question(page)).toBeHidden()
})

test('an Android phone opens the app with what was shared, and hands on what comes later', async ({
  page,
}) => {
  await register(page, 'chestnuts roasting')
  await inPhoneApp(page, 'android', { shareId: 'one', title: 'Wool scarf', text: link })
  await page.goto('/birthdays')
  await expect(question(page)).toBeVisible()
  // The second share arrives while the question about the first is open. Being a picture, it leads
  // straight to the import, without a question.
  await shareAnother(page, { shareId: 'two', title: 'Basket', streamUris: ['content://basket'] })
  await expect(page).toHaveURL(/\/import-gifts\?title=Basket&nativeShareKey=.*&source=android_share/)
})

test('pictures that are shared one after another stay each with its gift', async ({ page }) => {
  await planFor(page, 'Mum')
  // The title is a file name, which must not become the name of the gift: that comes from the text
  // in the picture.
  await inPhoneApp(page, 'android', { shareId: 'kite', title: 'IMG_0412.jpg', streamUris: ['content://1'] })
  await page.goto('/')
  const text = page.getByLabel('Gift details from screenshot')
  await expect(text).toHaveValue('The kite from a shop')
  await shareAnother(page, { shareId: 'drum', streamUris: ['content://2'] })
  // Waiting for the text before sharing the next thing makes sure that each picture has been read,
  // so the order of the shares is certain.
  await expect(text).toHaveValue('The drum from a shop')
  await shareAnother(page, { shareId: 'list', text: 'Socks £5' })
  await expect(page.getByLabel(/^Gift name/)).toHaveCount(3)
  await expect(text).toBeHidden()
  await page.getByRole('button', { name: 'Import selected gifts · 3' }).click()
  await expect(page.getByRole('heading', { name: 'Your import queue is empty' })).toBeVisible()
  // Sorted by name, so that the result doesn't depend on which gift was saved first.
  const gifts = await ask<Item[]>(page, '/tables/items', { action: 'read', order: [{ by: 'name' }] })
  expect(gifts.map(({ name }) => name)).toEqual(['Socks', 'The drum from a shop', 'The kite from a shop'])
  const [socks, ...pictured] = gifts.map(({ image }) => image)
  expect(socks).toBeNull()
  // The plugin hands out the same picture for both shares. Two different values therefore mean
  // that each gift has an image stored for itself; one used twice, or two missing ones, would give
  // a size of 1.
  expect(new Set(pictured).size).toBe(2)
})

test('a picture of a list goes with none of its gifts, as it would show the others', async ({ page }) => {
  await planFor(page, 'Mum')
  // The id becomes part of the recognized text, which then names two gifts for two people.
  await inPhoneApp(page, 'android', { shareId: 'scarf for Mum, watch for Dad', streamUris: ['content://1'] })
  await page.goto('/')
  await page.getByRole('button', { name: 'Use screenshot details' }).click()
  await page.getByRole('button', { name: 'Import selected gifts · 1' }).click()
  await expect(page.getByRole('heading', { name: 'Your import queue is empty' })).toBeVisible()
  await expect(page.getByText('The picture was not saved with them')).toBeVisible()
  const gifts = await ask<Item[]>(page, '/tables/items', { action: 'read' })
  // Compares the whole list, so it checks two things: one gift was saved, and it has no image.
  expect(gifts.map(({ image }) => image)).toEqual([null])
})

test('what is shared while another share is being saved stays, and nothing is saved twice', async ({
  page,
}) => {
  await stayGuest(page)
  await planFor(page, 'Mum')
  await inPhoneApp(page, 'android', { shareId: 'list', text: 'Socks £5' })
  await page.goto('/')
  const saving = '**/procedures/create_item_with_recipients_atomic'
  const importAll = page.getByRole('button', { name: 'Import selected gifts · 1' })
  // An empty function to begin with, since TypeScript doesn't see that the promise below assigns
  // it at once.
  let save = () => {}
  const shared = new Promise<void>((resolve) => {
    save = resolve
  })
  // Holds the first save until `save()` is called, which leaves time to share something else
  // meanwhile. `fallback` then passes the request on as if this route weren't there.
  await page.route(saving, (route) => shared.then(() => route.fallback()), { times: 1 })
  await importAll.click()
  await shareAnother(page, { shareId: 'drum', streamUris: ['content://2'] })
  const text = page.getByLabel('Gift details from screenshot')
  await expect(text).toHaveValue('The drum from a shop')
  save()
  // When the save ends, the socks alone are finished. Checking the text again after that shows
  // that the end of one share didn't clear away the other.
  await expect(page.locator('html')).toHaveAttribute('data-finished', 'list')
  await expect(text).toHaveValue('The drum from a shop')

  // It is saved with its picture, and only the answer gets lost.
  await page.getByRole('button', { name: 'Use screenshot details' }).click()
  await page.route(saving, loseAnswer, { times: 1 })
  // The items can't be read either, so the page has no way to find out that the gift was saved,
  // and has to report a failure.
  await page.route('**/tables/items', (route) => route.abort())
  await importAll.click()
  await expect(page.getByText("Couldn't import this gift.")).toBeVisible()
  await page.unroute('**/tables/items')
  // The second attempt meets a gift that already exists. The list below, with one drum, shows that
  // it wasn't added again.
  await importAll.click()
  await expect(page.getByRole('heading', { name: 'Your import queue is empty' })).toBeVisible()
  const gifts = await ask<Item[]>(page, '/tables/items', { action: 'read', order: [{ by: 'name' }] })
  expect(gifts.map(({ name }) => name)).toEqual(['Socks', 'The drum from a shop'])
})

test('the phone app starts with the lists of a member, not with signing in', async ({ page }) => {
  await register(page, 'in the bleak midwinter')
  // Called without a share, as when somebody opens the app by its icon.
  await inPhoneApp(page, 'android')
  await page.goto('/login')
  await expect(page).toHaveURL('/all-plans')
})

test('an iPhone forgets a share that nobody saved', async ({ page }) => {
  await stayGuest(page)
  await inPhoneApp(page, 'ios')
  await openPage(page, '/all-plans')
  const finished = page.locator('html')
  // A share sent before the page listens is lost, so it is sent again until the address changes.
  // The short timeout keeps each attempt brief.
  await expect(async () => {
    await shareAnother(page, { shareId: 'one', title: 'Wool scarf' })
    await expect(page).toHaveURL(/\/import-gifts\?title=Wool/, { timeout: 500 })
  }).toPass()
  // While the first share is still open it must not be forgotten. That happens when the second
  // takes its place.
  await expect(finished).not.toHaveAttribute('data-finished')
  await shareAnother(page, { shareId: 'two', title: 'Kite' })
  await expect(finished).toHaveAttribute('data-finished', 'one')
  // Both shares have added to the history, so it takes two steps to get out of the import. Leaving
  // it finishes the second share too.
  await page.goBack()
  await page.goBack()
  await expect(page).toHaveURL('/all-plans')
  await expect(finished).toHaveAttribute('data-finished', 'two')
})

test('a copied link is offered once', async ({ page, context }) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write'])
  await stayGuest(page)
  await openPage(page, '/all-plans')
  const copy = async (text: string) => {
    await page.evaluate((text) => navigator.clipboard.writeText(text), text)
    // The tab never loses the focus during the test, so the event is sent by hand, as if somebody
    // came back from copying elsewhere.
    await page.evaluate(() => dispatchEvent(new Event('focus')))
  }
  const prompt = page.getByRole('region', { name: 'Gift link detected' })
  await copy(`${link}?utm_source=x`)
  await page.reload()
  await expect(prompt).toContainText(link)
  expect(await barriers(page)).toEqual([])
  await prompt.getByRole('button', { name: 'Not now' }).click()
  await expect(prompt).toBeHidden()
  // The link just turned down is copied once more with a different ending, followed by a new one.
  // The prompt has to end up with the new one.
  await copy(`${link}#photos`)
  await copy('https://shop.example/kite')
  await expect(prompt).toContainText('kite')
  await prompt.getByRole('button', { name: 'Import gift' }).click()
  await expect(page).toHaveURL(/\/import-gifts\?url=.*kite.*&source=clipboard/)
  await expect(prompt).toBeHidden()
})
