/*
 * Walks through the chores between buying and giving: wrapping, shopping, returns, the stash of
 * unassigned gifts and hiding places. Gifts are mostly set up through helpers rather than the
 * forms, and then the pages are worked like a person would, by mouse and keyboard. Much of it is
 * about two people at once: a gift is changed behind the page's back, and the page has to keep
 * that change, say so and offer a way on. Undo, keyboard focus and the state after a reload are
 * checked along the way.
 */
import { barriers } from './accessibility'
import { loseAnswer } from './lose-answer'
import { hearNothing, planFor } from './planned-gifts'
import { expect, type Page, test } from './test'

/**
 * A pattern is matched as it stands; `exact` only matters for plain strings.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true })
const row = (page: Page, name: string) => page.getByRole('article', { name })
const toast = (page: Page, text: string) => page.getByRole('listitem').filter({ hasText: text })
/**
 * Several messages can be up at the same time, so the button is looked for inside the one with
 * this text.
 */
const undo = (page: Page, text: string) => toast(page, text).getByRole('button', { name: 'Undo' }).click()

test('the wrapping pile is worked off, with a way back that a reload remembers', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum', 'Dad')
  await addBought('Teapot', { storage_location: 'Loft box' }, ['Mum'])
  await addBought('Mugs')
  await addBought('Scarf', {}, ['Dad'])
  // This gift and the next two must stay out of the pile: one hasn't arrived, one went back and
  // one needs no wrapping. That leaves three of the six.
  await addBought('Still in the post', { ordered: true })
  await addBought('Sent back', { tags: ['return_stage:returned'] })
  await addBought('Voucher', { tags: ['wrapping:not_required'] })

  // Birthdays were looked at last, and nothing waits there.
  await page.evaluate(() => localStorage.setItem('yulenest:planning-mode', 'birthday'))
  await page.goto('/wrapping-mode')
  await expect(heading(page, '3 gifts ready to wrap')).toBeVisible()
  await expect(row(page, 'Teapot')).toContainText('Loft box')
  await expect(row(page, 'Mugs')).toContainText('Mum & Dad')
  expect(await barriers(page)).toEqual([])

  // One gift is selected from the keyboard and one by mouse, and the batch is sent with Enter, so
  // both ways are covered.
  await page.getByRole('checkbox', { name: 'Select Teapot' }).press('Space')
  await page.getByRole('checkbox', { name: 'Select Mugs' }).check()
  await button(page, 'Mark 2 gifts wrapped').press('Enter')
  // The pressed button goes away with the batch, so focus has to land somewhere that tells what
  // happened.
  await expect(heading(page, 'That’s done for now')).toBeFocused()
  await expect(page.getByText('2 gifts are wrapped. The rest of the wrapping pile can wait')).toBeVisible()
  expect(await barriers(page)).toEqual([])
  await undo(page, '2 gifts marked as wrapped')
  await expect(heading(page, '3 gifts ready to wrap')).toBeFocused()
  // The reload shows that the undo was saved, and not just drawn on the page.
  await page.reload()
  await expect(heading(page, '3 gifts ready to wrap')).toBeVisible()

  await row(page, 'Scarf').getByRole('button', { name: 'Mark wrapped' }).click()
  await expect(toast(page, 'Marked as wrapped')).toContainText('Scarf')
  await button(page, 'Next useful thing').click()
  // The two that were undone don't count: only the scarf is left of this session.
  await expect(page.getByText('1 wrapped in this session.')).toBeVisible()
  await expect(row(page, 'Mugs').getByRole('button', { name: 'Mark wrapped' })).toBeFocused()
  await button(page, 'Select all').click()
  await button(page, 'Mark 2 gifts wrapped').click()
  // Right after the work the page congratulates; after the reload below it merely says that the
  // pile is empty.
  await expect(heading(page, 'You’re all caught up.')).toBeVisible()
  await page.reload()
  await expect(heading(page, 'Wrapping pile cleared')).toBeVisible()
})

test('a batch leaves alone what changed elsewhere, and its undo too', async ({ page }) => {
  const { addBought, changeElsewhere } = await planFor(page, 'Mum')
  for (const name of ['Teapot', 'Mugs', 'Scarf']) await addBought(name)
  // The page has to keep its old copy of the gifts. If it learned of the changes made below, there
  // would be no conflict to settle.
  await hearNothing(page)
  await page.goto('/wrapping-mode')
  await button(page, 'Select all').click()
  await changeElsewhere('Scarf', { notes: 'In the red paper' })
  // Teapot and Mugs are wrapped. Scarf got a note in the meantime, so it is refused and stays
  // selected.
  await button(page, 'Mark 3 gifts wrapped').click()
  await expect(toast(page, '1 gift is still selected to retry')).toContainText('Scarf')
  // With a single gift left there is nothing to pick from, so the checkboxes go while the button
  // for the batch remains.
  await expect(page.getByRole('checkbox')).toHaveCount(0)
  await expect(button(page, 'Mark 1 gift wrapped')).toBeVisible()

  await changeElsewhere('Mugs', { storage_location: 'Shed' })
  // The undo covers two gifts, but Mugs has been moved since, so only Teapot is unwrapped again.
  await undo(page, '2 gifts marked as wrapped')
  await expect(toast(page, '1 wrapping change undone')).toBeVisible()
  await expect(toast(page, '1 gift has changed since')).toContainText('Mugs')
  await page.reload()
  // Teapot, which was undone, and Scarf, which was never wrapped, make two. Mugs stays wrapped.
  await expect(heading(page, '2 gifts ready to wrap')).toBeVisible()
  await expect(row(page, 'Mugs')).toBeHidden()
})

test('somebody looks what the other plan still needs, and turns back at once', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await addBought('Teapot', { status: 'need_to_get' })
  // Birthdays are remembered as the last plan, but the only gift to buy is for Christmas. The page
  // has to open where there is something to do.
  await page.evaluate(() => localStorage.setItem('yulenest:planning-mode', 'birthday'))
  await page.goto('/shopping-trip')
  await expect(heading(page, 'Teapot')).toBeVisible()
  // That first switch is the page's own doing, and mustn't move the focus.
  await expect(page.locator('body')).toBeFocused()
  // A plan that somebody picks is kept even when it is empty; jumping back to Christmas would undo
  // their press.
  await button(page, /Birthdays$/).click()
  await expect(heading(page, 'Shopping list cleared')).toBeVisible()
  await expect(button(page, /Birthdays$/)).toBeFocused()
})

test('whoever buys one gift of many stays beside it, and can tell all of them apart', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  const village = 'Jigsaw of 1,000 pieces, a Cotswold village deep in the snow with its'
  // Ten gifts in all. The two long names differ only in their last words, which is where a
  // shortened name would be cut.
  const names = [
    `${village} church`,
    `${village} old mill`,
    ...Array.from('ABCDEFGH', (letter) => `Gift ${letter}`),
  ]
  for (const name of names) await addBought(name, { status: 'need_to_get', retailer_name: 'Pottery Shed' })
  await page.goto('/shopping-trip')
  const gifts = page.getByRole('article')
  await expect(gifts).toHaveCount(10)
  const markBought = (name: string) => row(page, name).getByRole('button', { name: 'Mark bought' })
  // Waits until the row is gone, as the focus only moves on after that.
  const buy = async (name: string) => {
    await markBought(name).click()
    await page.getByRole('dialog').getByRole('button', { name: 'Mark as bought' }).click()
    await expect(row(page, name)).toBeHidden()
  }
  // The order is read from the page, so the test doesn't depend on how gifts are sorted.
  const shown = await gifts.getByRole('heading').allTextContents()
  const [next = '', last = ''] = [shown[7], shown[9]]
  // After the seventh gift is bought, focus goes to the one that followed it.
  await buy(String(shown[6]))
  await expect(markBought(next)).toBeFocused()
  await expect(markBought(next)).toBeInViewport()
  // Nothing follows the last gift, so focus goes back to the one before it.
  await buy(last)
  await expect(markBought(String(shown[8]))).toBeFocused()

  for (const place of ['/shopping-trip', '/affordable-shopping?scope=christmas']) {
    await page.goto(place)
    const name = page.getByRole('link', { name: `${village} old mill`, exact: true })
    // The height by which the text overflows its link. Lines of the name that were cut off would
    // add to it.
    const hidden = await name.evaluate((link) => link.scrollHeight - link.clientHeight)
    // The ground for the finger is larger than the words.
    expect(hidden).toBeLessThan(15)
  }
})

test('a return goes from the shop to the money back, each step with a way back', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  // One return is long overdue and the other is decades away, so only Teapot needs attention now.
  await addBought('Teapot', { return_by: '2020-01-31' })
  await addBought('Scarf', { return_by: '2099-01-31' })
  await page.goto('/returns')
  await expect(heading(page, '1 return needs attention')).toBeVisible()
  await expect(row(page, 'Scarf')).toBeHidden()
  expect(await barriers(page)).toEqual([])

  // Each button with the stage it leads to and the money left for Mum. The £40 for Teapot come
  // back with the last step only, from £20 to £60: a refund that is merely pending isn't money
  // yet.
  const steps = [
    ['Mark returned', 'Returned', '£20 left'],
    ['Mark refund pending', 'Refund pending', '£20 left'],
    ['Mark refund received', 'Refunded', '£60 left'],
  ] as const
  for (const [action, stage, left] of steps) {
    await button(page, action).click()
    await expect(page.getByText(`Teapot is now ${stage.toLowerCase()}.`)).toBeVisible()
    // Pressing the same button again below is only possible if the undo really went back one
    // stage.
    await undo(page, stage)
    await button(page, action).click()
    await expectLeftForMum(page, left)
  }
  await expect(heading(page, 'Nothing needs return attention').first()).toBeVisible()
  // Teapot is refunded by now, so Scarf is the only one counted.
  await button(page, 'View all returnable items · 1').click()
  await expect(row(page, 'Scarf')).toBeVisible()
  await button(page, 'Refunded · 1').click()
  await button(page, 'Reopen return').click()
  await expect(page.getByText('Teapot is now return needed.')).toBeVisible()
  // Reopening the return takes the £40 away again.
  await expectLeftForMum(page, '£20 left')
})

test('what somebody else has just done counts as done, and no return goes a step further', async ({
  page,
}) => {
  const { addBought, changeElsewhere } = await planFor(page, 'Mum')
  for (const name of ['Teapot', 'Scarf']) await addBought(name, { return_by: '2020-01-31' })
  await hearNothing(page)
  const markReturned = (name: string) =>
    row(page, name).getByRole('button', { name: 'Mark returned' }).click()
  await page.goto('/returns')
  await expect(row(page, 'Teapot')).toBeVisible()
  // Somebody else has taken the very step that is about to be pressed here. The result is what was
  // wanted, so it is reported as done.
  await changeElsewhere('Teapot', { tags: ['return_stage:returned'] })
  await markReturned('Teapot')
  await expect(page.getByText('Teapot is now returned.')).toBeVisible()
  await button(page, 'Next useful thing').click()

  // Here the other person went one step beyond. Marking it as returned would set it back, so the
  // press is refused and the row shows the later stage.
  await changeElsewhere('Scarf', { tags: ['return_stage:refund_pending'] })
  await markReturned('Scarf')
  await expect(toast(page, "Couldn't update this return")).toContainText('This changed somewhere else first.')
  await expect(row(page, 'Scarf')).toContainText('Refund pending')
  // Teapot still offers its next step: the late press didn't push it on to a pending refund.
  await expect(row(page, 'Teapot')).toContainText('Mark refund pending')

  await addBought('Mugs')
  await page.goto('/wrapping-mode')
  await expect(row(page, 'Mugs')).toBeVisible()
  // The same holds for wrapping: already wrapped elsewhere counts as success.
  await changeElsewhere('Mugs', { wrapped: true, wrapped_date: '2020-12-01' })
  await row(page, 'Mugs').getByRole('button', { name: 'Mark wrapped' }).click()
  await expect(toast(page, 'Marked as wrapped')).toContainText('Mugs')
})

test('what was undone comes back, also when nobody hears that it was', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum')
  await addBought('Teapot', { return_by: '2020-01-31' })
  for (const [address, action] of [
    ['/wrapping-mode', 'Mark wrapped'],
    ['/returns', 'Mark returned'],
  ] as const) {
    await page.goto(address)
    await button(page, action).click()
    // The action has to be finished before the route below is set up. It works only once, and has
    // to hit the undo rather than the action itself.
    await button(page, 'Undo').waitFor()
    await page.route('**/procedures/update_item_with_recipients_checked', loseAnswer, { times: 1 })
    // Nor can the gift be looked at. Lists can be read.
    await page.route('**/tables/items', (route) =>
      route.request().postDataJSON().where.id ? route.abort() : route.continue(),
    )
    await button(page, 'Undo').click()
    await expect(toast(page, "Couldn't undo that")).toContainText('refresh to see whether')
    // The button is back because the list, read again, shows that the undo did go through.
    await expect(button(page, action)).toBeVisible()
  }
})

/** Looks at what is left to spend on Mum, and comes back. */
async function expectLeftForMum(page: Page, left: string) {
  await page.getByRole('link', { name: 'Done for now' }).click()
  await page.getByRole('link', { name: "Open Mum's Christmas gift list" }).click()
  await expect(page.getByText(left)).toBeVisible()
  // Two links were followed, so it takes two steps back to return to the page that was being
  // tested.
  await page.goBack()
  await page.goBack()
}

test('a gift from the stash becomes one gift for two people', async ({ page }) => {
  const { addBought } = await planFor(page, 'Mum', 'Dad')
  // This Teapot already belongs to Mum and Dad. The one added to the stash below has the same name
  // and clashes with it.
  await addBought('Teapot')
  await page.goto('/gift-stash')
  for (const name of ['Mugs', 'Teapot']) {
    await button(page, 'Add owned gift').click()
    await page.getByRole('dialog').getByLabel('Name').fill(name)
    await page.getByRole('dialog').getByRole('button', { name: 'Add', exact: true }).click()
    // In the second round the message about the first gift may still be up, hence the first of
    // them.
    await expect(toast(page, 'Added to stash').first()).toBeVisible()
    await expect(page.getByRole('dialog')).toBeHidden()
  }
  await expect(page.getByText('2 gifts are waiting to be assigned.')).toBeVisible()
  expect(await barriers(page)).toEqual([])

  await assignToBoth(page, 'Teapot')
  // Keeping the existing gift leaves the one in the stash unassigned, so both still wait there.
  await button(page, 'Use existing').click()
  await expect(toast(page, '“Teapot” was not changed')).toBeVisible()
  await expect(page.getByText('Assigned for')).toBeHidden()

  await assignToBoth(page, 'Mugs')
  await expect(toast(page, 'Assigned for Christmas')).toBeVisible()
  // Only Mugs has left the stash, two minus one. It shows up as a single gift with both names on
  // it, not as one for each person.
  await expect(page.getByText('1 gift is waiting to be assigned.')).toBeVisible()
  await expect(page.getByRole('link', { name: 'Mugs Mum & Dad · Bought · Not wrapped' })).toBeVisible()
})

async function assignToBoth(page: Page, name: string) {
  // The button to assign has the same name for each gift, so it is looked for within the item that
  // has the right heading.
  const gift = page.getByRole('listitem').filter({ has: page.getByRole('heading', { name }) })
  await gift.getByRole('button', { name: 'Assign to a person' }).click()
  await button(page, 'Mum').click()
  await button(page, 'Dad').click()
  await button(page, 'Assign Christmas gift').click()
}

test('a hiding place gets another name, and two become one', async ({ page }) => {
  const { addBought, changeElsewhere } = await planFor(page, 'Mum')
  // Three gifts lie in the loft and one in the shed, so the merged place has to end up with four.
  for (const name of ['Scarf', 'Mugs', 'Teapot']) await addBought(name, { storage_location: 'Loft' })
  await addBought('Candle', { storage_location: 'Shed' })
  await hearNothing(page)
  await page.goto('/gift-stash')
  await button(page, 'Rename Loft').click()
  const name = page.getByRole('dialog').getByLabel('Location name')
  // Spaces around the name and its capitals don't matter: this means the Shed that exists, and its
  // spelling is kept.
  await name.fill(' SHED ')
  // Changed while the dialog is open, so the rename works from an outdated copy of Mugs.
  await changeElsewhere('Mugs', { wrapped: true })
  await name.press('Enter')
  // One gift had moved before the clash with Mugs stopped the rest. The dialog stays open with the
  // typed name.
  await expect(name).toHaveAccessibleDescription(
    /1 of 3 gifts were updated before another change was detected/,
  )
  // The second press moves only the two that are still in the loft. The wrapping done elsewhere
  // survives, as the "1 wrapped" below shows.
  await button(page, 'Rename location').click()
  await expect(toast(page, '2 gifts moved to Shed')).toBeVisible()
  await expect(page.getByText('4 gifts · 1 wrapped')).toBeVisible()
  // The button that opened the dialog belonged to Loft, which no longer exists, so focus goes to
  // the place it was merged into.
  await expect(button(page, 'Rename Shed')).toBeFocused()
  await expect(button(page, 'Rename Loft')).toBeHidden()
})
