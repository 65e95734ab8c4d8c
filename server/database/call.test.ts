/*
 * Checks how `call` turns a named object into a statement and its rows into one value. The test
 * creates three functions inside a transaction, asks them through `call` with its types loosened,
 * and ends by throwing, so that the rollback takes the functions away again.
 */
import { randomUUID } from 'node:crypto'
import { expect, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { call } from './call'
import type { Query } from './database'

// Functions of its own, which no contract knows.
const ask = call as (query: Query, name: string, named?: object) => Promise<unknown>

test('a function takes its arguments by name, and gives its value or its only row', async () => {
  const database = await testDatabase()
  const ids = [randomUUID(), randomUUID()]
  const done = new Error('Taken back')
  const asking = database.asServer(async (query) => {
    await query.script(`
      create function access.echo(_word text default 'none', _ids uuid[] default '{}', _more jsonb default null)
      returns json language sql as $$ select json_build_array(_word, _ids, _more) $$;
      create function access.count_up(_to integer) returns table (place integer, at timestamptz)
      language sql as $$ select place, timestamptz '2026-12-24 08:00:00.123456Z' from generate_series(1, _to) place $$;
      create function access.nothing() returns void language sql as 'select'`)

    expect(await ask(query, 'access.echo')).toEqual(['none', [], null])
    expect(await ask(query, 'access.echo', { _more: { a: [1] }, _ids: ids, _word: undefined })).toEqual([
      'none',
      ids,
      { a: [1] },
    ])
    expect(await ask(query, 'access.nothing')).toBeNull()
    // `generate_series(1, 0)` yields no row, so `row` is undefined and the answer falls back to
    // null.
    expect(await ask(query, 'access.count_up', { _to: 0 })).toBeNull()
    const row = { place: 1, at: '2026-12-24T08:00:00.123456+00:00' }
    expect(await ask(query, 'access.count_up', { _to: 1 })).toEqual(row)
    await expect(ask(query, 'access.count_up', { _to: 2 })).rejects.toThrow('more than one row')

    // Names can come from outside, with an object that holds more than was asked for.
    const unasked = { "_word\" => 'pwned') answer --": 'x' }
    // With its quote doubled, the whole key stays one argument name, which no `echo` has: 42883
    // says that there is no such function. The failed statement aborts the transaction, so nothing
    // more can be asked after it.
    await expect(ask(query, 'access.echo', unasked)).rejects.toMatchObject({ code: '42883' })
    throw done
  })
  await expect(asking).rejects.toBe(done)
})
