/*
 * Hashes the sorting module and the modules of ours it imports, directly or through others, and
 * compares the digest with the generated file. A change to any of them, even to a comment, fails
 * the test until that file is written anew.
 */
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import { dirname, join } from 'node:path'
import { expect, test } from 'vitest'

test('all products are sorted anew once the rules have changed', async () => {
  const rules = createHash('sha1')
  for (const file of filesBehind('app/discovery/products/sort-product.ts')) rules.update(readFileSync(file))
  const written = `// Written by \`npm run contract\`, also after a merge.\nexport const SORTING_RULES = '${rules.digest('hex')}'\n`
  await expect(written, 'Sorting rules have changed: npm run contract').toMatchFileSnapshot(
    'sorting-rules.gen.ts',
  )
})

/** A module with all that it needs of ours. */
function filesBehind(file: string, found = new Set<string>()) {
  if (found.has(file)) return found
  // Noted before its imports are followed, or modules that import each other would recurse
  // forever.
  found.add(file)
  for (const [, start = '', path = ''] of readFileSync(file, 'utf8').matchAll(/ from '(~|\.\.?)\/([^']+)'/g))
    filesBehind(`${start === '~' ? path : join(dirname(file), start, path)}.ts`, found)
  return found
}
