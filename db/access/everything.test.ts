/*
 * Fills a household with everything() and names the tables that are still empty. The search for
 * traces of a deleted account relies on this: in a table without rows it would find nothing,
 * whatever the deletion forgot.
 */
import { expect, test } from 'vitest'
import { everything, tableNames } from '~/tests/everything'
import { asOwner } from '~/tests/household'

test('the household with everything in it has a row in every table', async () => {
  await everything()
  const empty = await asOwner(async (query) => {
    const without = []
    for (const table of await tableNames(query))
      if ((await query(`select from ${table} limit 1`)).length === 0) without.push(table)
    return without
  })
  expect(empty, 'Add a row of the new table in tests/everything.ts').toEqual([])
})
