/*
 * Builds TypeScript declarations from the database's own catalogue and compares them with the
 * generated file that is kept in the app. Views and procedures come from catalogueOf, while the
 * functions are those whose names the source code mentions, looked up in pg_proc. inJson turns
 * database types into TypeScript for all three parts. Entries are sorted, so the same database
 * gives the same text.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import type { Database } from '../database/database'
import { type Columns, catalogueOf } from './catalogue'

test.skipIf(inject('postgres'))('TypeScript knows views, procedures and functions as they are', async () => {
  const database = await testDatabase()
  const { tables, procedures } = await catalogueOf(database)
  const contract = `// Written by \`npm run contract\` from db/api and db/access. Never change it by hand: after a merge, write it anew.

/** The columns of each view, and what becomes of their values in JSON. */
export interface Views {
${inOrder(tables, ([name, columns]) => `  ${name}: {\n${inOrder(columns, ([column, type]) => `    ${column}: ${inJson(type)}`)}\n  }`)}
}

/** What each procedure is called with. */
export interface Arguments {
${inOrder(procedures, ([name, { arguments: named, required }]) => `  ${name}: ${argumentsOf(named, required)}`)}
}

/** The functions that the server itself calls, with what they answer. */
export interface Functions {
${(await functionsCalled(database)).map(signatureOf).join('\n')}
}
`
  // A difference fails with this message, unless Vitest runs in its update mode and writes the
  // file anew.
  await expect(
    contract,
    'What TypeScript knows of the database has changed: npm run contract',
  ).toMatchFileSnapshot('../../app/core/backend/contract.gen.ts')
})

/**
 * Compares by character codes, not by the rules of a language, so the order is the same on every
 * machine.
 */
const inOrder = <Entry>(entries: Map<string, Entry>, line: (entry: [string, Entry]) => string) =>
  [...entries]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(line)
    .join('\n')

interface DatabaseFunction {
  name: string
  /** What it takes, then the columns of what it answers, if it answers rows. */
  names: string[]
  types: string[]
  taken: number
  optional: number
  answers: string
}

/** The database has many more, for itself. */
async function functionsCalled(database: Database) {
  const root = join(import.meta.dirname, '../..')
  // Finds names that fill a whole single-quoted string, such as 'api.some_name'; one inside a
  // longer query isn't found. A module without such names adds null, which matches nothing in the
  // query below.
  const called = ['app', 'server'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .filter((module) => /(?<!\.test)\.ts$/.test(module))
      .flatMap((module) =>
        readFileSync(join(root, folder, module), 'utf8').match(/(?<=')(access|api)\.\w+(?=')/g),
      ),
  )
  return database.asServer((query) =>
    query<DatabaseFunction>(
      `select called as name, coalesce(proargnames, '{}') as names, pronargs as taken, pronargdefaults as optional,
         array(
           select case typtype when 'c' then 'json' else format_type(type, null) end
           from unnest(coalesce(proallargtypes, proargtypes)) with ordinality given (type, place)
           join pg_type on pg_type.oid = type
           order by place) as types,
         case typtype when 'c' then 'json' else format_type(prorettype, null) end as answers
       from pg_proc
       join pg_type on pg_type.oid = prorettype
       cross join concat(pronamespace::regnamespace, '.', proname) called
       where called = any ($1)
       order by called collate "C"`,
      [called],
    ),
  )
}

function signatureOf({ name, names, types, taken, optional, answers }: DatabaseFunction) {
  // The first names, as many as taken, are arguments, and the rest are columns of the answer.
  // Optional arguments come last: with 3 taken and 1 optional, the first two are required and the
  // third gets a question mark.
  const typed = names.map((each, place): [string, string] => [each, types[place] ?? ''])
  const named = argumentsOf(new Map(typed.slice(0, taken)), names.slice(0, taken - optional))
  const columns = typed.slice(taken).map(([column, type]) => `${column}: ${inJson(type)} | null`)
  const answer =
    columns.length > 0 ? `{ ${columns.join('; ')} }` : answers === 'void' ? 'null' : inJson(answers)
  return `  '${name}': (${taken > 0 ? `named: ${named}` : ''}) => ${answer}`
}

function argumentsOf(named: Columns, required: string[]) {
  const each = [...named].map(
    ([name, type]) => `${name}${required.includes(name) ? '' : '?'}: ${inJson(type)}`,
  )
  return each.length > 0 ? `{ ${each.join('; ')} }` : 'Record<string, never>'
}

function inJson(type: string): string {
  // Arrays must come first, or 'integer[]' would match the next line and lose its brackets. So
  // 'numeric(10,2)[]' becomes 'number[]', while dates, times and whatever else isn't named here
  // count as string.
  if (type.endsWith('[]')) return `${inJson(type.slice(0, -2))}[]`
  if (/^(smallint|integer|bigint|numeric|real|double)/.test(type)) return 'number'
  if (type === 'boolean') return type
  return /^jsonb?$/.test(type) ? 'unknown' : 'string'
}
