/*
 * Opens the planning pages inside a read-only transaction, where Postgres refuses writes to
 * tables, so that a page which saves something while it loads fails here.
 */
import { expect, test } from 'vitest'
import { household } from '~/tests/household'

test('planning opens while nothing can be saved, as on a full disk', async () => {
  const { id, anna, mum } = await household()
  await anna.adds({ name: 'Old scarf', status: 'need_to_get', occasion_year: 2020 }, [mum])
  const reads = (question: string) =>
    anna.does(async (query) => {
      // It binds only the transaction it runs in, so it goes first.
      await query('set transaction read only')
      return query<{ answer: object }>(`select ${question} as answer`)
    })
  const [planning] = await reads('api.open_planning()')
  expect(planning?.answer).toMatchObject({ household: { id } })
  for (const page of [
    'list_needs_sorting',
    'get_household_data',
    'list_archive_summaries',
    'get_household_gift_claims',
  ])
    expect(await reads(`api.${page}('${id}')`)).toHaveLength(1)
})
