import { readFile } from 'node:fs/promises'
import { expect, test } from 'vitest'
import { longestIn } from '~/app/ui/fields/limits'
import { asOwner, household } from '~/tests/household'

test('every text that people write has an end, the same as its field', async () => {
  const columns = await asOwner((query) =>
    query<{ name: string; longest: number | null }>(`
      select attname as name, (
        select substring(pg_get_constraintdef(oid) from 'char_length\\(.*\\) <= (\\d+)')::int
        from pg_constraint where conrelid = attrelid and conname = attname || ' is sound') as longest
      from pg_attribute
      where attrelid in ('rooms'::regclass, 'items'::regclass, 'received_gifts'::regclass, 'traditions'::regclass)
        and atttypid = 'text'::regtype`),
  )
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
  await expect(anna.adds(values, [mum])).rejects.toMatchObject({ code: '23514' })
})

test('what was stored before there were limits is cut, and can be changed again', async () => {
  const { id, mum } = await household()
  const [migration, rules] = await Promise.all(
    ['migrations/0520-shorter-texts.sql', 'access/920-sound-values.sql'].map((file) =>
      readFile(`db/${file}`, 'utf8'),
    ),
  )
  const done = new Error('undone')
  const attempt = asOwner(async (query) => {
    await query.script(`
      do $$
      declare place record;
      begin
        for place in select conrelid::regclass as in_table, conname as name from pg_constraint where conname like '% is sound'
        loop
          execute format('alter table %s drop constraint %I', place.in_table, place.name);
        end loop;
      end $$`)
    await query(
      `update rooms set name = repeat(' ', 600) || 'Mum', notes = repeat('é', 20000) where id = $1`,
      [mum],
    )
    await query(
      `insert into items (household_id, name, tags, selected_options, reminder_date)
       select $1, 'Scarf', array_agg('tag ' || place), jsonb_build_object('Size', repeat('x', 9000)), '0027-12-01'
       from generate_series(1, 2000) place`,
      [id],
    )
    await query(
      `insert into upcoming_occasions (household_id, name, occasion_date) values ($1, 'Party', '0027-06-01')`,
      [id],
    )
    await query.script(migration ?? '')
    await query.script(rules ?? '')
    expect(
      await query(
        `update rooms set sort_order = 2 where id = $1 returning name, char_length(notes) as notes`,
        [mum],
      ),
    ).toEqual([{ name: 'Mum', notes: 5000 }])
    expect(
      await query(
        `update items set quantity = 2 where household_id = $1
         returning cardinality(tags) as tags, tags[100] as last, selected_options, reminder_date`,
        [id],
      ),
    ).toEqual([{ tags: 100, last: 'tag 100', selected_options: {}, reminder_date: '2027-12-01' }])
    expect(
      await query(
        `update upcoming_occasions set name = 'Party!' where household_id = $1 returning occasion_date`,
        [id],
      ),
    ).toEqual([{ occasion_date: '2027-06-01' }])
    throw done
  })
  await expect(attempt).rejects.toBe(done)
})
