import { randomUUID } from 'node:crypto'
import { gunzipSync } from 'node:zlib'
import { beforeAll, expect, inject, test, vi } from 'vitest'
import type { TableRequest, Where } from '~/app/core/backend/request'
import { somebody, testDatabase } from '~/tests/database'
import { hashOf } from '../auth/keys'
import { openPostgresDatabase } from '../database/postgres'
import { answer } from '../http/answer'
import type { Service } from '../service'
import { readSettings } from '../settings'

let service: Service
let anna: Awaited<ReturnType<typeof signedIn>>
let home: string

beforeAll(async () => {
  service = { settings: readSettings({}), database: await testDatabase() }
  anna = await signedIn()
  home = await anna.calls('ensure_default_household')
})

test('a row is changed only while nobody else has changed it', async () => {
  const id = randomUUID()
  const [added] = await anna.asks('rooms', {
    action: 'insert',
    values: [{ id, household_id: home, name: 'Grandma', budget: 19.99 }],
  })
  expect(added).toMatchObject({ id, name: 'Grandma', budget: 19.99, archived: false, notes: null })

  // The embedded clock stops at milliseconds, a server's does not.
  const revision = '2026-01-02T03:04:05.678901+00:00'
  await asOwner(`
    alter table rooms disable trigger renew_revision;
    update rooms set updated_at = '${revision}' where id = '${id}';
    alter table rooms enable trigger renew_revision`)
  expect(await anna.asks('rooms', { action: 'read', columns: ['updated_at'], where: { id } })).toEqual([
    { updated_at: revision },
  ])
  const rename: TableRequest = {
    action: 'update',
    values: { name: 'Granny', notes: 'Likes "tea", {cake}\nand 🎁' },
    where: { id, updated_at: revision },
    returning: ['name', 'notes'],
  }
  expect(await anna.asks('rooms', rename)).toEqual([rename.values])
  expect(await anna.asks('rooms', rename)).toEqual([])
})

test('rows are found by every kind of condition, in the order and number asked for', async () => {
  const club = await signedIn()
  const household_id = await club.calls('ensure_default_household')
  const [ada, ben, moi, dee] = [randomUUID(), randomUUID(), randomUUID(), randomUUID()]
  const people = [
    { id: ada, name: 'Ada', budget: 10, notes: null, birth_year: 1990 },
    { id: ben, name: 'Ben', budget: 20, notes: 'tea', birth_year: 1980 },
    { id: moi, name: `C'est "moi", \\ {a}`, budget: 30, notes: 'jam', birth_year: null },
    { id: dee, name: 'Dee', budget: 40, notes: null, birth_year: 2000 },
  ].map((person) => ({ ...person, household_id }))
  await club.asks('rooms', { action: 'insert', values: people, returning: [] })

  const found = async (where: Where, more = {}) => {
    const order = [{ by: 'budget' }]
    const rows = await club.asks('rooms', {
      action: 'read',
      where: { household_id, ...where },
      order,
      ...more,
    })
    return rows.map((row: { name: string }) => row.name[0]).join('')
  }
  const strangers = Array.from({ length: 5_000 }, () => randomUUID())
  const cases: [Where, string, object?][] = [
    [{ name: `C'est "moi", \\ {a}` }, 'C'],
    [{ notes: null }, 'AD'],
    [{ notes: { not: null } }, 'BC'],
    [{ notes: { not: 'tea' } }, 'ACD'],
    [{ id: { in: [...strangers, ben, dee] } }, 'BD'],
    [{ id: { in: [] } }, ''],
    [{ budget: { above: 10, upTo: 30 } }, 'BC'],
    [{ budget: { from: 10, below: 30 } }, 'AB'],
    [{ archived: false, either: [{ notes: 'tea' }, { notes: null, budget: { from: 40 } }] }, 'BD'],
    [{ either: [] }, ''],
    [{}, 'DABC', { order: [{ by: 'birth_year', descending: true, nullsLast: true }] }],
    [{}, 'ADBC', { order: [{ by: 'notes', descending: true }, { by: 'name' }] }],
    [{}, 'BC', { offset: 1, limit: 2 }],
    [{}, '', { limit: 0 }],
  ]
  for (const [where, names, more] of cases) expect([where, await found(where, more)]).toEqual([where, names])
})

test('a gift comes with its people, the first one first', async () => {
  const [first, second, gift] = [randomUUID(), randomUUID(), randomUUID()]
  await asOwner(`
    insert into rooms (id, household_id, name) values ('${first}', '${home}', 'Zoe'), ('${second}', '${home}', 'Al');
    insert into items (id, household_id, name, price, tags) values ('${gift}', '${home}', 'Kite', 12.50, '{a,b}');
    insert into item_recipients (household_id, item_id, room_id, position, is_primary)
    values ('${home}', '${gift}', '${second}', 1, false), ('${home}', '${gift}', '${first}', 0, true)`)

  const where = { household_id: home, id: gift }
  const [kite] = await anna.asks('items', { action: 'read', where })
  expect(kite).toMatchObject({ name: 'Kite', price: 12.5, tags: ['a', 'b'] })
  expect(kite.item_recipients).toEqual([
    { room_id: first, is_primary: true },
    { room_id: second, is_primary: false },
  ])
  const remove: TableRequest = {
    action: 'delete',
    where: { ...where, updated_at: kite.updated_at },
    returning: ['id'],
  }
  expect(await anna.asks('items', remove)).toEqual([{ id: gift }])
})

test('a row that is there already is kept or updated, as the caller wishes', async () => {
  await asOwner(`
    create table public.cups (shelf int, place int, colour text, unique (shelf, place));
    create view api.cups with (security_invoker = true) as select * from public.cups;
    grant select, insert, update on public.cups, api.cups to tovera_member`)
  const put = (colour: string, existing?: 'keep' | 'update') =>
    anna.asks('cups', {
      action: 'insert',
      values: [{ shelf: 1, place: 2, colour }],
      returning: ['colour'],
      onConflict: existing && { columns: ['shelf', 'place'], existing },
    })
  expect(await put('red')).toEqual([{ colour: 'red' }])
  expect(await put('green', 'keep')).toEqual([])
  expect(await put('blue', 'update')).toEqual([{ colour: 'blue' }])
  expect(await put('white')).toMatchObject({ code: '23505' })
})

test('a procedure takes every kind of value, and defaults for what is left out', async () => {
  await asOwner(`
    create function api.echo(day date, ids uuid[], patch jsonb, big bigint default 9007199254740993) returns jsonb
    language sql as $$ select jsonb_build_object('day', day + 1, 'ids', ids, 'patch', patch, 'big', big) $$;
    create function api.names() returns setof text language sql as $$ select unnest(array['a', 'b']) $$;
    create function api.nothing() returns void language sql as $$ select $$`)
  const id = randomUUID()
  const named = { day: '2026-12-24', ids: [id], patch: { price: 0.1, notes: null } }
  const echo = await post('/procedures/echo', named, anna.headers)
  const text = await echo.text()
  expect(text).toContain('9007199254740993')
  expect(JSON.parse(text)).toMatchObject({ ...named, day: '2026-12-25' })
  expect(await anna.calls('names')).toEqual(['a', 'b'])
  expect(await anna.calls('nothing')).toBeNull()
  expect(await anna.calls('list_my_households')).toMatchObject([{ household_id: home, member_role: 'owner' }])
})

test('a long answer travels compressed to those who can read it', async () => {
  await asOwner(`create function api.long_text() returns text language sql as $$ select repeat('é', 9000) $$`)
  const response = await post('/procedures/long_text', {}, { ...anna.headers, 'accept-encoding': 'gzip, br' })
  expect(response.headers.get('content-encoding')).toBe('gzip')
  expect(JSON.parse(gunzipSync(await response.arrayBuffer()).toString())).toBe('é'.repeat(9000))
})

test('an error report needs no right to read reports', async () => {
  const report = {
    user_id: anna.id,
    error_type: 'Error',
    context: 'page',
    route: '/',
    fingerprint: 'tov-0123abcd',
    platform: 'web',
  }
  expect(
    await anna.asks('client_error_events', { action: 'insert', values: [report], returning: [] }),
  ).toEqual([])
  expect(await anna.asks('client_error_events', { action: 'insert', values: [report] })).toMatchObject({
    code: '42501',
  })
})

test('every refusal says what is wrong, and nothing about the inside', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  await asOwner(`
    create function api.lose_race() returns void language plpgsql as $$
    begin raise exception 'TOV_DATA_INTEGRITY_CONFLICT'; end $$;
    create function api.break_down() returns void language plpgsql as $$
    begin perform 'private' from no_such_table; end $$`)
  const read = (more: object) => ({ action: 'read', ...more })
  const room = { household_id: randomUUID(), name: 'Eve' }
  const gift = (values: object) => ({
    _household_id: home,
    _values: { name: 'Kite', ...values },
    _room_ids: [],
  })
  const long = 'x'.repeat(50_000)
  const nested = { colours: JSON.parse('['.repeat(2000) + ']'.repeat(2000)) }
  const cases: [path: string, body: unknown, status: number, code: string, message?: string][] = [
    ['/nowhere', {}, 404, 'address_unknown'],
    ['/tables/rooms', '{"action":', 400, 'request_malformed'],
    ['/tables/rooms', { action: 'drop' }, 400, 'request_malformed'],
    ['/tables/rooms', 'x'.repeat(22 * 1024 * 1024), 413, 'request_too_large'],
    ['/tables/users', read({}), 404, 'table_unknown'],
    ['/tables/constructor', read({}), 404, 'table_unknown'],
    ['/tables/rooms', read({ columns: ['id" from public.users --'] }), 400, 'column_unknown'],
    ['/tables/rooms', read({ where: { nme: 'Ada' } }), 400, 'column_unknown'],
    ['/tables/rooms', read({ where: { name: { like: 'A%' } } }), 400, 'request_malformed'],
    ['/tables/rooms', read({ where: { id: 'Ada' } }), 400, '22P02'],
    ['/tables/rooms', read({ where: { name: 'a\0b' } }), 400, '22021'],
    ['/tables/rooms', read({ limit: -1 }), 400, 'request_malformed'],
    [
      '/tables/rooms',
      read({ where: { either: Array(70_000).fill({ name: 'A' }) } }),
      413,
      'request_too_large',
    ],
    [
      '/tables/rooms',
      read({ where: { either: Array(99).fill({ name: 'A', id: home }) } }),
      400,
      'request_malformed',
    ],
    [
      '/tables/rooms',
      `{"where":${'{"either":['.repeat(5000)}${']}'.repeat(5000)}}`,
      413,
      'request_too_large',
    ],
    ['/tables/rooms', read({ columns: Array(300_000).fill(1) }), 413, 'request_too_large'],
    ['/tables/items', read({ where: { selected_options: '['.repeat(10_000) } }), 400, 'request_malformed'],
    ['/tables/items', read({ where: { tags: { above: '{}' } } }), 400, 'request_malformed'],
    [
      '/tables/rooms',
      { action: 'insert', values: [{ household_id: home, name: 'A', notes: long }] },
      413,
      'request_too_large',
    ],
    [
      '/tables/rooms',
      { action: 'insert', values: [{ household_id: home, name: 'A', budget: 1e99 }] },
      400,
      '23514',
    ],
    ['/procedures/create_item_with_recipients_atomic', gift({ price: 1e-99 }), 400, '23514'],
    ['/procedures/create_item_with_recipients_atomic', gift({ reminder_date: 'infinity' }), 400, '23514'],
    [
      '/procedures/create_item_with_recipients_atomic',
      gift({ selected_options: nested }),
      413,
      'request_too_large',
    ],
    ['/tables/analytics_events', { action: 'insert', values: [{}, {}] }, 400, 'request_malformed'],
    ['/tables/items', { action: 'delete', where: {} }, 400, 'request_malformed'],
    ['/tables/items', { action: 'delete', where: { id: {} } }, 400, 'request_malformed'],
    ['/tables/items', { action: 'delete', where: { either: [{}] } }, 400, 'request_malformed'],
    ['/tables/rooms', { action: 'update', where: { id: home }, values: {} }, 400, 'request_malformed'],
    ['/tables/rooms', { action: 'insert', values: [room, { name: 'Al' }] }, 400, 'request_malformed'],
    ['/tables/rooms', { action: 'insert', values: [room] }, 403, '42501'],
    ['/tables/items', { action: 'insert', values: [{ item_recipients: [] }] }, 403, '42501'],
    ['/procedures/pg_sleep', { seconds: 1 }, 404, 'procedure_unknown'],
    ['/procedures/get_planning_change_version', {}, 400, 'argument_missing'],
    ['/procedures/get_planning_change_version', { _household_id: home, x: 1 }, 400, 'argument_unknown'],
    ['/procedures/lose_race', {}, 409, 'P0001', 'TOV_DATA_INTEGRITY_CONFLICT'],
    ['/procedures/break_down', {}, 500, '42P01', 'Something went wrong on the server.'],
  ]
  for (const [path, body, status, code, message] of cases) {
    const response = await post(path, body, anna.headers)
    const refused = await response.json()
    expect([path, response.status, refused.code]).toEqual([path, status, code])
    if (message) expect(refused.message).toBe(message)
    expect(refused.message).not.toMatch(/select|api\.|relation|syntax|\n/)
  }
  expect(log).toHaveBeenCalledOnce()
  log.mockRestore()
})

test('a visitor without a sign-in is asked to sign in, before much is read', async () => {
  for (const body of [{ action: 'read' }, '['.repeat(200_000)]) {
    const response = await post('/tables/rooms', body)
    expect([response.status, (await response.json()).code]).toEqual([401, 'sign_in_needed'])
  }
})

test.skipIf(inject('postgres'))(
  'a read that takes long gives up, since nobody else is heard meanwhile',
  async () => {
    await asOwner(`
    create view api.endless as select a from generate_series(1, 100000) a, generate_series(1, 100000) b;
    grant select, delete on api.endless to tovera_member`)
    const log = vi.spyOn(console, 'error').mockImplementation(() => {})
    expect(await anna.asks('endless', { action: 'read', limit: 1, offset: 1e9 })).toMatchObject({
      code: '57014',
    })
    log.mockRestore()
  },
)

test.runIf(inject('postgres'))('a read ends when whoever asked is gone, a change is saved', async () => {
  await asOwner(`
    create table public.waits (id int);
    create function public.wait() returns trigger language plpgsql as $$ begin perform pg_sleep(1); return new; end $$;
    create trigger wait before insert on public.waits for each row execute function public.wait();
    create view api.waits as select id from public.waits;
    create view api.sleeps as select 1 as id from pg_sleep(60);
    grant select, insert on api.waits, api.sleeps to tovera_member`)
  const leave = new AbortController()
  const requests = [
    post('/tables/sleeps', { action: 'read' }, anna.headers, service, leave.signal),
    post('/tables/waits', { action: 'insert', values: [{ id: 1 }] }, anna.headers, service, leave.signal),
  ]
  const working = () =>
    service.database.asServer((query) =>
      query(
        `select from pg_stat_activity where query like '%api."sleeps"%' and pid <> pg_backend_pid() and state = 'active'`,
      ),
    )
  await vi.waitUntil(async () => (await working()).length === 1)
  leave.abort()
  expect((await Promise.all(requests)).map(({ status }) => status)).toEqual([499, 200])
  await vi.waitUntil(async () => (await working()).length === 0, 5000)
})

test.runIf(inject('postgres'))(
  'changes of several people never wait for each other in a circle',
  async () => {
    const ids = Array.from({ length: 20 }, () => randomUUID())
    await anna.asks('rooms', {
      action: 'insert',
      values: ids.map((id) => ({ id, household_id: home, name: 'A' })),
    })
    const changes = Array.from({ length: 200 }, (_, sort_order) =>
      anna.asks('rooms', {
        action: 'update',
        values: { sort_order },
        where: { id: { in: ids.filter(() => Math.random() < 0.5) } },
        returning: ['sort_order'],
      }),
    )
    for (const changed of await Promise.all(changes)) expect(changed).toBeInstanceOf(Array)
  },
)

test('a database that cannot be reached is a passing failure', async () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const gone = { ...service, database: openPostgresDatabase('postgres://nobody:secret@localhost:1/none') }
  const response = await post('/tables/rooms', { action: 'read' }, anna.headers, gone)
  expect([response.status, (await response.json()).code]).toEqual([503, '08006'])
  expect(log.mock.calls.join()).not.toContain('secret')
  log.mockRestore()
})

test.each([
  ['its own pages', 'http://localhost:3000', 200, null],
  ['the phone app', 'https://localhost', 200, 'https://localhost'],
  ['another website', 'https://example.com', 403, null],
  ['a page without an address', 'null', 403, null],
])('answers %s', async (_who, origin, status, allowed) => {
  const response = await post('/procedures/list_my_households', {}, { ...anna.headers, origin })
  expect(response.status).toBe(status)
  expect(response.headers.get('access-control-allow-origin')).toBe(allowed)
})

async function signedIn() {
  const person = await somebody()
  const [cookie, key] = [randomUUID(), randomUUID()]
  await service.database.asServer((query) =>
    query(
      `insert into sign_ins (user_id, cookie_hash, key_hash, expires_at) values ($1, $2, $3, now() + interval '1 day')`,
      [person.id, hashOf(cookie), hashOf(key)],
    ),
  )
  const headers = { cookie: `tovera-3000=${cookie}`, 'x-tovera-key': key }
  return {
    ...person,
    headers,
    asks: async (table: string, request: TableRequest) =>
      (await post(`/tables/${table}`, request, headers)).json(),
    calls: async (procedure: string, named = {}) =>
      (await post(`/procedures/${procedure}`, named, headers)).json(),
  }
}

function post(
  path: string,
  body: unknown,
  headers: Record<string, string> = {},
  at = service,
  signal?: AbortSignal,
) {
  const text = typeof body === 'string' ? body : JSON.stringify(body)
  const request = new Request(`http://localhost:3000/backend/v1${path}`, {
    method: 'POST',
    headers,
    body: text,
  })
  // Handed over at birth, it is forgotten with the next collection of garbage.
  if (signal) Object.defineProperty(request, 'signal', { value: signal })
  return answer(request, at)
}

const asOwner = (script: string) => service.database.asServer((query) => query.script(script))
