/*
 * Guards the structure of the repository by reading its text. One test reduces imports to
 * dependencies between folders and strips them until a circle alone could remain; the other checks
 * that links in the docs lead to existing files.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs'
import { join, relative } from 'node:path'
import { expect, test } from 'vitest'

/** Every module of `app/`, and what it imports. */
const modules = readdirSync(import.meta.dirname, { recursive: true, encoding: 'utf8' })
  .filter((module) => /(?<!\.test)\.tsx?$/.test(module))
  .map((module) => {
    const source = readFileSync(join(import.meta.dirname, module), 'utf8')
    // Matches paths that start with ~/ or a dot, so packages are left out. Type imports count as
    // well.
    const imports = [...source.matchAll(/(?:from |import |import\(\s*)'((?:~|\.\.?)\/[^']+)'/g)]
    return {
      module,
      imported: imports.map(([, path = '']) =>
        path.startsWith('~/') ? relative('app', path.slice(2)) : join(module, '..', path),
      ),
    }
  })

test.each(['', 'planning/'])('the folders of app/%s build on each other, and never in a circle', (above) => {
  // For planning/, the path planning/drafts/x gives drafts. A file directly in the folder, or
  // outside it, gives undefined and is ignored.
  const folderOf = (path: string) =>
    path.startsWith(above) ? /^([\w-]+)\//.exec(path.slice(above.length))?.[1] : undefined
  const needs = new Map<string, Set<string>>()
  for (const { module, imported } of modules) {
    const folder = folderOf(module)
    if (!folder) continue
    const others = needs.get(folder) ?? new Set()
    for (const other of imported.map(folderOf)) if (other && other !== folder) others.add(other)
    needs.set(folder, others)
  }
  // What needs nothing that is left can go, and what nothing needs. A circle stays.
  for (let left = -1; left !== needs.size; ) {
    left = needs.size
    for (const [folder, others] of needs) {
      const isNeeded = [...needs.values()].some((those) => those.has(folder))
      // If a needs b, both go in turn. If b also needs a, neither condition holds for either, and
      // both stay.
      if (!isNeeded || [...others].every((other) => !needs.has(other))) needs.delete(folder)
    }
  }
  expect([...needs.keys()]).toEqual([])
})

test('the pages about the code name files that are there', () => {
  const docs = join(import.meta.dirname, '../docs')
  const named = readdirSync(docs)
    .filter((page) => page.endsWith('.md'))
    .flatMap((page) => [...readFileSync(join(docs, page), 'utf8').matchAll(/\]\(([^):]+)\)/g)])
    .map(([, file = '']) => file)
  // Without this, a pattern that matched nothing would let the next check pass.
  expect(named).not.toEqual([])
  expect(named.filter((file) => !existsSync(join(docs, file)))).toEqual([])
})
