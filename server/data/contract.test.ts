import { expect, inject, test } from 'vitest'
import { testDatabase } from '~/tests/database'
import { type Columns, catalogueOf } from './catalogue'

test.skipIf(inject('postgres'))('the browser knows the views and procedures as they are', async () => {
  const { tables, procedures } = await catalogueOf(await testDatabase())
  const contract = `// Written by \`npm run contract\` from db/api. Never change it by hand: after a merge, write it anew.

/** The columns of each view, and what becomes of their values in JSON. */
export interface Views {
${inOrder(tables, ([name, columns]) => `  ${name}: {\n${inOrder(columns, ([column, type]) => `    ${column}: ${inJson(type)}`)}\n  }`)}
}

/** What each procedure is called with. */
export interface Arguments {
${inOrder(procedures, ([name, { arguments: named, required }]) => `  ${name}: ${argumentsOf(named, required)}`)}
}
`
  await expect(contract, 'Views or procedures have changed: npm run contract').toMatchFileSnapshot(
    '../../app/core/backend/contract.gen.ts',
  )
})

const inOrder = <Entry>(entries: Map<string, Entry>, line: (entry: [string, Entry]) => string) =>
  [...entries]
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(line)
    .join('\n')

function argumentsOf(named: Columns, required: string[]) {
  const each = [...named].map(
    ([name, type]) => `${name}${required.includes(name) ? '' : '?'}: ${inJson(type)}`,
  )
  return each.length > 0 ? `{ ${each.join('; ')} }` : 'Record<string, never>'
}

function inJson(type: string): string {
  if (type.endsWith('[]')) return `${inJson(type.slice(0, -2))}[]`
  if (/^(smallint|integer|bigint|numeric|real|double)/.test(type)) return 'number'
  if (type === 'boolean') return type
  return /^jsonb?$/.test(type) ? 'unknown' : 'string'
}
