import { existsSync } from 'node:fs'
import { join, resolve } from 'node:path'
import type { Service } from '../service'
import type { Database, Query } from './database'
import { noteMove } from './moved-folder'
import { openDatabase } from './open-database'

/** Brings everything from the database in the folder to the PostgreSQL server of the settings, and leaves the folder. */
export async function moveToServer(_words: string[], { settings, database }: Service) {
  const { DATABASE_URL, DATA_DIR } = settings
  if (!DATABASE_URL)
    throw new Error('Say where to: DATABASE_URL=postgres://tovera:password@db.example/tovera npm run move')
  if (!existsSync(join(DATA_DIR, 'database')))
    throw new Error(`There is no database in ${resolve(DATA_DIR)}.`)
  const source = await openDatabase({ DATA_DIR })
  try {
    await copyEverything(source, database)
    await noteMove(DATA_DIR, DATABASE_URL)
    return `Everything in ${resolve(DATA_DIR)} is on the PostgreSQL server too. From now on, start Tovera with this DATABASE_URL: put it into .env, so that every start finds it.`
  } finally {
    await source.close()
  }
}

/** Copies all rows as they are into a database without any. Both are up to date. */
export const copyEverything = (source: Database, target: Database) =>
  source.asServer((read) =>
    target.alone(async (write) => {
      const tables = await write<Table>(tablesToCopy)
      // The settings wrote these as the target was opened.
      await write('delete from my_event_accounts')
      await insistOnEmpty(write, tables)
      // What triggers would note, such as the moment of a change, is copied too.
      for (const { name } of tables) await write.script(`alter table ${name} disable trigger user`)
      const links = await write<{ table: string; name: string }>(strictLinks)
      const makeLinks = (how: string) =>
        write.script(
          links.map(({ table, name }) => `alter table ${table} alter constraint ${name} ${how}`).join(';'),
        )
      await makeLinks('deferrable initially deferred')
      for (const table of tables) await copyRows(read, write, table)
      await write.script('set constraints all immediate')
      await makeLinks('not deferrable')
      for (const { name } of tables) await write.script(`alter table ${name} enable trigger user`)
    }),
  )

interface Table {
  name: string
  /** In the order of the target: that of the source may be another. */
  columns: string
  /** Without those that the database works out by itself. */
  given: string
  counted: string | null
}

const tablesToCopy = `
  select attrelid::regclass::text as name,
    string_agg(quote_ident(attname), ', ' order by attnum) as columns,
    string_agg(quote_ident(attname), ', ' order by attnum) filter (where attgenerated = '') as given,
    min(attname) filter (where attidentity <> '') as counted
  from pg_attribute
  join pg_class on pg_class.oid = attrelid
  where relnamespace = 'public'::regnamespace and relkind = 'r' and relname <> 'applied_scripts'
    and attnum > 0 and not attisdropped
  group by attrelid`

const strictLinks = `
  select conrelid::regclass::text as table, quote_ident(conname) as name
  from pg_constraint
  where contype = 'f' and not condeferrable and connamespace = 'public'::regnamespace`

async function insistOnEmpty(write: Query, tables: Table[]) {
  const rows = tables.map(({ name }) => `exists (select from ${name})`).join(' or ')
  const [found] = await write<{ rows: boolean }>(`select ${rows} as rows`)
  if (found?.rows)
    throw new Error('The database on the PostgreSQL server is in use already. Move into a new, empty one.')
}

async function copyRows(read: Query, write: Query, { name, columns, given, counted }: Table) {
  const [largest] = await read<{ size: number }>(`select max(pg_column_size(${name})) as size from ${name}`)
  if (!largest?.size) return
  const some = Math.min(1_000, Math.ceil(4_000_000 / largest.size))
  await read.script(`declare copied cursor for select row(${columns})::text as line from ${name}`)
  for (;;) {
    const rows = await read<{ line: string }>(`fetch ${some} from copied`)
    if (rows.length === 0) break
    await write(
      `insert into ${name} (${given}) overriding system value select ${given} from unnest($1::${name}[])`,
      [rows.map(({ line }) => line)],
    )
  }
  await read.script('close copied')
  if (!counted) return
  const sequence = `pg_get_serial_sequence('${name}', '${counted}')`
  const [last] = await read<{ id: string }>(`select pg_sequence_last_value(${sequence}::regclass) as id`)
  await write(`select setval(${sequence}, $1)`, [last?.id])
}
