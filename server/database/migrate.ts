import { createHash } from 'node:crypto'
import { readdir, readFile } from 'node:fs/promises'
import { join } from 'node:path'
import type { Database, Query } from './database'

/** Held shared by every request, exclusively while rules change: nobody meets half of them. */
export const rulesLock = 7_031_955

/**
 * Brings the database up to date: each numbered migration once, and the rules and procedures of
 * `access` and `api` as a whole whenever one of their files has changed.
 */
export async function migrate(database: Database, folder = 'db') {
  const migrations = await readScripts(join(folder, 'migrations'))
  const rules = [...(await readScripts(join(folder, 'access'))), ...(await readScripts(join(folder, 'api')))]

  await database.transaction(async (query) => {
    await query('select pg_advisory_xact_lock($1)', [rulesLock])
    await query.script(`
      create table if not exists applied_scripts (
        name text primary key,
        fingerprint text not null,
        applied_at timestamptz not null default now()
      )`)
    const applied = new Map(
      (await query<Applied>('select name, fingerprint from applied_scripts')).map((row) => [
        row.name,
        row.fingerprint,
      ]),
    )

    const waiting = migrations.filter((migration) => !applied.has(migration.name))
    for (const migration of waiting) await apply(query, migration)

    const fingerprint = fingerprintOf(rules.map((rule) => rule.name + rule.text).join('\n'))
    if (waiting.length === 0 && applied.get('rules') === fingerprint) return
    await query.script(removeRules)
    for (const rule of rules) await run(query, rule)
    await record(query, 'rules', fingerprint)
  })
}

interface Applied {
  name: string
  fingerprint: string
}

interface Script {
  name: string
  text: string
}

async function readScripts(folder: string): Promise<Script[]> {
  const names = (await readdir(folder)).filter((name) => name.endsWith('.sql')).sort()
  return Promise.all(names.map(async (name) => ({ name, text: await readFile(join(folder, name), 'utf8') })))
}

async function apply(query: Query, migration: Script) {
  await run(query, migration)
  await record(query, migration.name, fingerprintOf(migration.text))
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

// Policies and triggers stand on functions of `access`, so they go with it.
const removeRules = `
  drop schema if exists api cascade;
  drop schema if exists access cascade;
  do $$
  declare policy record;
  begin
    for policy in select policyname, tablename from pg_policies where schemaname = 'public' loop
      execute format('drop policy %I on public.%I', policy.policyname, policy.tablename);
    end loop;
  end $$;
  revoke all on all tables in schema public from tovera_member, tovera_visitor;
  create schema access;
  create schema api;
`
