import { resolve } from 'node:path'

const app = `${resolve('app')}/`

/**
 * The files that the browser's code comes in: the same few, however many pages there are. A module goes to the first
 * that names it.
 * @type {import('vite').Rolldown.CodeSplittingOptions}
 */
export const chunks = {
  groups: [
    // Asks for people and gifts while the others are on their way.
    { name: 'first', tags: ['$initial'] },
    // With all that it needs: every page does.
    { name: 'main', test: (id) => id === `${app}come-alive.tsx` },
    // What it takes to call functions of the server. Most pages do so once they are there.
    {
      name: 'calls',
      test: /\/(seroval|seroval-plugins|client-rpc)\/|\/(createServerFn|server-fn-middleware)\./,
    },
    { name: fileOf, debugName: 'pages', includeDependenciesRecursively: false },
  ],
}

/** @typedef {import('vite').Rolldown.ChunkingContext} Build */
/** @typedef {{ route: string, subject: string }} Page */

/** @type {WeakMap<Build, Map<string, Page[]>>} */
const known = new WeakMap()

/**
 * Goes by the pages that can't be shown without a module, so that none waits for what only others show.
 * @param {string} id @param {Build} build
 */
function fileOf(id, build) {
  const pagesOf = known.get(build) ?? pagesByModule(build)
  known.set(build, pagesOf)
  const pages = pagesOf.get(id)
  if (!pages) return 'later'
  const subjects = new Set(pages.map(({ subject }) => subject))
  // People wait to sign in before anything else, so those pages need little more than this.
  if (subjects.has('auth') && subjects.size > 1) return 'basics'
  const open = pages.filter(({ route }) => !/^(_authenticated|shared-)/.test(route))
  // The frame and Christmas, which most visits begin with.
  if (pages.some(({ route }) => /^_authenticated(\/christmas)?\.tsx/.test(route)))
    return open.length > 0 ? 'common' : 'planner'
  // Public pages are visited one at a time: each keeps what nothing else needs, now or later.
  const isOwn = pages.length === 1 && build.getModuleInfo(id)?.importers.every((user) => pagesOf.has(user))
  if (open.length > 0 && isOwn) return null
  if (open.length > 0) {
    // Of planning they show too little for a file of its own.
    const isOfOneSubject = subjects.size === 1 && !subjects.has('planning')
    if (isOfOneSubject && open.length === pages.length) return ['public', ...subjects].join('-')
    return callsServer(id, build) ? 'public-calls' : 'public'
  }
  // Where people start.
  if (subjects.has('home')) return 'home'
  return subjects.size > 1 ? 'gifts' : [...subjects].join()
}

/** What that takes is large, and most public pages show without. @param {string} id @param {Build} build */
function callsServer(id, build) {
  const needed = new Set([id])
  for (const each of needed) for (const next of build.getModuleInfo(each)?.importedIds ?? []) needed.add(next)
  return [...needed].some((each) => each.includes('/createServerFn.'))
}

/** @param {Build} build */
function pagesByModule(build) {
  /** @param {string} id */
  const importsOf = (id) => build.getModuleInfo(id)?.importedIds ?? []
  const routes = importsOf(`${app}routeTree.gen.ts`)
  const parts = routes.flatMap((route) => build.getModuleInfo(route)?.dynamicallyImportedIds ?? [])
  /** @type {Map<string, Page[]>} */
  const pagesOf = new Map()
  for (const part of parts.filter((id) => id.includes('?tsr-split='))) {
    const page = { route: part.slice(`${app}routes/`.length), subject: subjectOf(importsOf(part)) }
    const needed = new Set([part])
    for (const id of needed) {
      pagesOf.set(id, [...(pagesOf.get(id) ?? []), page])
      for (const next of importsOf(id)) needed.add(next)
    }
  }
  return pagesOf
}

/** The folder of what a page shows. Each file more is a request more at every first visit. @param {string[]} shown */
function subjectOf(shown) {
  const folders = shown
    .filter((id) => id.startsWith(app))
    .map((id) => id.slice(app.length).split('/')[0] ?? '')
  const subject = folders.find((folder) => !['core', 'ui', 'routes'].includes(folder)) ?? 'planning'
  return together[subject] ?? subject
}

/** @type {Record<string, string>} */
const together = {
  frame: 'people',
  birthdays: 'people',
  capture: 'planning',
  occasions: 'sharing',
  events: 'sharing',
  discovery: 'deals',
  lock: 'account',
  site: 'account',
}
