/*
 * Prepares and changes plans through the backend, without clicking through the forms. All of it
 * runs as whoever is signed in on the given page, since ask sends its requests from inside that
 * page with its key. planFor opens the site first and then does what addPeopleElsewhere does; the
 * functions that returns keep the household and the people it inserted.
 */
import type { Page } from '@playwright/test'
import type { ChristmasSettings, Item, ItemValues, Room } from '~/app/planning/records'
import { keptKey } from './kept-key'

/** Starts somebody new with these people, each with £100. Also changes gifts as another device would. */
export async function planFor(page: Page, ...names: string[]) {
  await page.goto('/christmas')
  await page.getByRole('dialog').waitFor()
  return addPeopleElsewhere(page, ...names)
}

/** The same for somebody whose page is open. */
export async function addPeopleElsewhere(page: Page, ...names: string[]) {
  const householdId = await ask<string>(page, '/procedures/ensure_default_household')
  // The position in the call becomes the order on the list: the first name gets 0, the second 1.
  const values = names.map((name, sort_order) => ({
    household_id: householdId,
    name,
    sort_order,
    budget: 100,
  }))
  const insert = { action: 'insert', values, returning: ['id', 'name'] }
  // Without names nothing is inserted, and a gift added later is for nobody.
  const rooms = names.length > 0 ? await ask<Room[]>(page, '/tables/rooms', insert) : []
  const [settings] = await ask<ChristmasSettings[]>(page, '/tables/christmas_settings', { action: 'read' })
  const plan = { occasion: 'christmas', occasion_year: settings?.active_year }
  return {
    year: Number(settings?.active_year),
    // What about holds wins over the defaults, the Christmas plan included. People are found by
    // name among those added in this call, and other names are passed over silently.
    addBought: (name: string, about: ItemValues = {}, people = names) =>
      ask<string>(page, '/procedures/create_item_with_recipients_atomic', {
        _household_id: householdId,
        _values: { name, status: 'bought', price: 40, actual_price: 40, ...plan, ...about },
        _room_ids: rooms.filter((room) => people.includes(room.name)).map((room) => room.id),
      }),
    deleteElsewhere: (name: string) =>
      ask(page, '/tables/items', { action: 'delete', where: { household_id: householdId, name } }),
    changeElsewhere: async (name: string, patch: ItemValues) => {
      const where = { household_id: householdId, name }
      // The gift is read first because the update states which version it expects, by updated_at.
      // Of several gifts with this name the first one counts.
      const [gift] = await ask<Item[]>(page, '/tables/items', { action: 'read', where })
      await ask(page, '/procedures/update_item_with_recipients_checked', {
        _item_id: gift?.id,
        _patch: patch,
        _room_ids: null,
        _expected_updated_at: gift?.updated_at,
      })
    },
  }
}

/** A page asks every half minute whether others changed something. On a slow machine that would be too soon. */
export const hearNothing = (page: Page) =>
  page.route('**/procedures/get_planning_change_version', (route) => route.fulfill({ json: 1 }))

/** Asks the backend as the person on this page. */
export const ask = async <Answer>(page: Page, path: string, body: object = {}): Promise<Answer> =>
  page.evaluate(
    async ([path, body, key]) => {
      const headers = { 'content-type': 'application/json', 'x-tovera-key': key }
      const response = await fetch(`/backend/v1${path}`, { method: 'POST', headers, body })
      // A refusal rejects with the server's own words, which tests can match.
      if (!response.ok) throw new Error(await response.text())
      return response.json()
    },
    [path, JSON.stringify(body), await keptKey(page)] as const,
  )
