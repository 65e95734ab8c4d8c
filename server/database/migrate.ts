import { createHash } from 'node:crypto'
import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Database, Query } from './database'
import { countRights, ensureRoles } from './roles'

/**
 * Brings the database up to date: each numbered migration once, and the rules and procedures of
 * `access` and `api` as a whole whenever one of their files has changed, or a backup came back without the rights
 * that they gave.
 */
export async function migrate(database: Database, folder = 'db') {
  const migrations = await readScripts(join(folder, 'migrations'))
  const rules = [...(await readScripts(join(folder, 'access'))), ...(await readScripts(join(folder, 'api')))]
  const rulesText = fingerprintOf(rules.map((rule) => rule.name + rule.text).join('\n'))
  const rulesFingerprint = async (query: Query) => `${rulesText} ${await countRights(query)}`

  const look = async (query: Query) => {
    const applied = await readApplied(query)
    const waiting = migrations.filter((migration) => !applied.has(migration.name))
    refuseOtherHistory(applied, migrations)
    const isReady = waiting.length === 0 && applied.get(rulesName) === (await rulesFingerprint(query))
    return { applied, waiting, isReady }
  }
  // A server that joins others holds nobody up.
  if ((await database.asServer(look)).isReady) return

  await database.alone(async (query) => {
    await ensureRoles(query)
    const { applied, waiting, isReady } = await look(query)
    if (isReady) return

    await query.script(`
      create table if not exists applied_scripts (
        name text primary key,
        fingerprint text not null,
        applied_at timestamptz not null default now()
      )`)
    // Postgres refuses to change a column that a rule leans on, so migrations find none.
    if (applied.has(rulesName)) await query.script(removeRules)
    for (const migration of waiting) {
      await run(query, migration)
      await record(query, migration.name, fingerprintOf(migration.text))
    }
    await query.script('create schema if not exists access; create schema api')
    for (const rule of rules) await run(query, rule)
    await record(query, rulesName, await rulesFingerprint(query))
    if (waiting.length > 0) await query(renewHouseholds)
  })
}

const rulesName = 'rules'

/** Some databases were made with it. It cut long texts, so no other one is. */
const withdrawn = '0520-shorter-texts.sql'

interface Script {
  name: string
  text: string
}

async function readScripts(folder: string): Promise<Script[]> {
  const names = (await readdir(folder)).filter((name) => name.endsWith('.sql')).sort()
  return Promise.all(names.map(async (name) => ({ name, text: await readFile(join(folder, name), 'utf8') })))
}

async function readApplied(query: Query) {
  const [found] = await query<{ table: string | null }>(`select to_regclass('applied_scripts') as table`)
  if (!found?.table) return new Map<string, string>()
  const rows = await query<{ name: string; fingerprint: string }>(
    'select name, fingerprint from applied_scripts',
  ).catch((error) => {
    if (error.code !== '42501') throw error
    throw new Error(
      'The tables belong to another role. Restore the backup as the one that DATABASE_URL names.',
    )
  })
  return new Map(rows.map((row) => [row.name, row.fingerprint]))
}

function refuseOtherHistory(applied: Map<string, string>, migrations: Script[]) {
  const known = new Map(migrations.map((migration) => [migration.name, fingerprintOf(migration.text)]))
  for (const [name, fingerprint] of applied) {
    if (name === rulesName || name === withdrawn || known.get(name) === fingerprint) continue
    throw new Error(
      known.has(name)
        ? `${name} has changed since this database was made with it. Put it back and write a new migration.`
        : `This database was made by a newer Tovera, which added ${name}. Start that version.`,
    )
  }
}

async function run(query: Query, script: Script) {
  try {
    await query.script(script.text)
  } catch (cause) {
    throw new Error(`${script.name}: ${cause instanceof Error ? cause.message : cause}`, { cause })
  }
}

async function record(query: Query, name: string, fingerprint: string) {
  await query(
    `insert into applied_scripts (name, fingerprint) values ($1, $2)
     on conflict (name) do update set fingerprint = excluded.fingerprint, applied_at = now()`,
    [name, fingerprint],
  )
}

function fingerprintOf(text: string) {
  return createHash('sha256').update(text).digest('hex')
}

// Without rules, migrations change rows unnoticed. A changed household tells the devices of all its members to
// read it again.
const renewHouseholds = 'update households set updated_at = updated_at'

// Functions are dropped one by one and without `cascade`: a column that leans on one is refused, not emptied. Views
// hold nothing, but functions may answer their rows, so the whole list is written before anything goes. The latest
// go first: they may lean on earlier ones.
const removeRules = `
  drop schema api cascade;
  do $$
  declare removal text;
  begin
    foreach removal in array array(
      select format('drop policy %I on %I', policyname, tablename) from pg_policies where schemaname = 'public'
      union all
      -- See db/access/920-sound-values.sql. Rows that are older than such a rule could be changed in nothing.
      select format('alter table %s drop constraint %I', conrelid::regclass, conname)
      from pg_constraint where connamespace = 'public'::regnamespace and conname like '% is sound'
      union all
      select format('drop trigger %I on %s', tgname, tgrelid::regclass)
      from pg_trigger join pg_proc on pg_proc.oid = tgfoid and pronamespace = 'access'::regnamespace
      union all
      select format('drop view if exists access.%I cascade', viewname) from pg_views where schemaname = 'access'
      union all
      (select format('drop function if exists %s', oid::regprocedure)
        from pg_proc where pronamespace = 'access'::regnamespace order by oid desc))
    loop
      execute removal;
    end loop;
  end $$;
  revoke all on all tables in schema public from tovera_member, tovera_visitor;
`
