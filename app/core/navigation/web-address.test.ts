import { readdirSync, readFileSync } from 'node:fs'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { addressIn } from './web-address'

const long = 'a'.repeat(400)

test.each([
  `https://${long}.example/`,
  `https:${long}.example`,
  `https:/\t/\t\\${long}.example`,
  `\n//${long}.example/`,
  `https://anna:${long}@shop.example/`,
  `https://shop.example/${'a'.repeat(10_000)}`,
])('an address without end is none', (text) => expect(addressIn(text, 'https://shop.example')).toBeNull())

test('a product may have a long address', () => {
  const link = `https://shop.example/${long}?${long}#${long}`
  expect(addressIn(link)?.href).toBe(link)
})

/** Settings, our own pages, and where somebody goes back to, which is checked before it is kept. */
const ours =
  /^(['`]\/|request\.url|publicConfig\(|backendUrl|path,|search,|issuer|tagScriptUrl|TURNSTILE_SCRIPT_URL|`\$\{script\}`|returnAddress|[\w.]*redirect_?to\b|new URL\(request\.url)/i

test('every text from outside is read as an address here', () => {
  const root = join(import.meta.dirname, '../../..')
  const readers = ['app', 'server'].flatMap((folder) =>
    readdirSync(join(root, folder), { recursive: true, encoding: 'utf8' })
      .filter((module) => /(?<!\.test)\.tsx?$/.test(module))
      .flatMap((module) => {
        const source = readFileSync(join(root, folder, module), 'utf8')
        return [...source.matchAll(/\b(?:new URL|URL\.(?:canParse|parse))\(\s*(.*)/g)]
          .filter(([, argument = '']) => !ours.test(argument))
          .map(() => `${folder}/${module}`)
      }),
  )
  expect(readers.sort()).toEqual([
    'app/core/navigation/web-address.ts',
    // These read settings.
    'server/database/moved-folder.ts',
    'server/settings.ts',
  ])
})
