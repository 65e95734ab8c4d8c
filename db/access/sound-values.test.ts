/*
 * Checks the limits on what people write: that the database and the form fields agree on them,
 * that values beyond them are refused, and that longer texts from before may stay.
 * `access.keep_long_texts()` lets the set-up store such texts, while Anna's own calls meet the
 * limits.
 */
import { expect, test } from 'vitest'
import { longestIn } from '~/app/ui/fields/limits'
import { asOwner, household } from '~/tests/household'

test('every text that people write has an end, the same as its field', async () => {
  // Reads each column's limit as the number in its table's `refuse_long_text` trigger; a column
  // the trigger doesn't check comes out as null.
  const columns = await asOwner((query) =>
    query<{ name: string; longest: number | null }>(`
      select attname as name, (
        select substring(pg_get_triggerdef(oid) from 'char_length\\(new\\.' || attname || '\\) > (\\d+)')::int
        from pg_trigger where tgrelid = attrelid and tgname = 'refuse_long_text') as longest
      from pg_attribute
      where attrelid in ('rooms'::regclass, 'items'::regclass, 'received_gifts'::regclass, 'traditions'::regclass)
        and atttypid = 'text'::regtype`),
  )
  // Without this, a query that found no columns would compare two empty lists and pass.
  expect(columns.length).toBeGreaterThan(40)
  expect(columns).toEqual(columns.map(({ name }) => ({ name, longest: longestIn(name) })))
})

test.each([
  ['a name', { name: 'x'.repeat(501) }],
  ['a note', { notes: 'x'.repeat(5001) }],
  ['a row of tags', { tags: Array(101).fill('x') }],
  ['one endless tag', { tags: ['x'.repeat(20_001)] }],
  ['an endless choice', { selected_options: { Size: 'x'.repeat(5000) } }],
  ['a year of two digits', { reminder_date: '0027-12-01' }],
])('%s is refused', async (_what, values) => {
  const { anna, mum } = await household()
  // 23514 is PostgreSQL's code for a check violation, so a refusal for some other reason fails the
  // test.
  await expect(anna.adds(values, [mum])).rejects.toMatchObject({ code: '23514' })
})

test('a text from before there were limits keeps its length, and can be changed as long as it does not grow', async () => {
  const { id, anna, mum } = await household()
  await asOwner(async (query) => {
    await query('select access.keep_long_texts()')
    await query(`update rooms set notes = repeat('é', 13000) where id = $1`, [mum])
    await query(
      `insert into items (household_id, name, added_by_user_id, tags, selected_options)
       select $1, 'Scarf', $2, array_agg('tag ' || place), jsonb_build_object('Size', repeat('x', 9000))
       from generate_series(1, 2000) place`,
      [id, anna.id],
    )
  })
  const change = (values: string) =>
    anna.does((query) =>
      query(`update api.rooms set ${values} where id = $1 returning name, char_length(notes) as length`, [
        mum,
      ]),
    )
  expect(await change(`name = 'Mummy'`)).toEqual([{ name: 'Mummy', length: 13_000 }])
  expect(await change(`notes = repeat('e', 12000)`)).toEqual([{ name: 'Mummy', length: 12_000 }])
  // Growth is measured against what is stored now: 13,000 could go down to 12,000, and after that
  // 12,001 is too much, though it is less than the first length.
  await expect(change(`notes = repeat('e', 12001)`)).rejects.toMatchObject({ code: '23514' })
  const gift = await anna.does((query) =>
    query(
      `update items set quantity = 2 where household_id = $1
       returning cardinality(tags) as tags, char_length(selected_options ->> 'Size') as size`,
      [id],
    ),
  )
  expect(gift).toEqual([{ tags: 2000, size: 9000 }])
})

test('a gift with a long note from before can be planned again, and take the place of one with more notes', async () => {
  const { id, anna, mum } = await household()
  const notes = 'Tea '.repeat(3_000)
  await asOwner(async (query) => {
    await query('select access.keep_long_texts()')
    await query(
      `insert into items (household_id, name, notes, added_by_user_id) values ($1, 'Tea', $2, $3)`,
      [id, notes, anna.id],
    )
  })
  const again = await anna.adds({ name: 'Tea for Mum', notes }, [mum])
  expect(again.notes).toBe(notes)
  const joined = `${notes}\n\nThe green one`
  // The joined note takes this gift from 12,000 characters to 12,015, which a change may do here.
  // A new gift may repeat the old note exactly, but not with one character more.
  expect(await anna.changes(again, { notes: joined })).toMatchObject({ notes: joined })
  await expect(anna.adds({ notes: `${notes}!` }, [mum])).rejects.toMatchObject({ code: '23514' })
})
