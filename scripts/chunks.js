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
    { name: fileOf, debugName: 'pages', includeDependenciesRecursively: false },
  ],
}

/** @typedef {import('vite').Rolldown.ChunkingContext} Build */
/** @typedef {{ route: string, subject: string }} Page */

/** @type {WeakMap<Build, Map<string, string | null>>} */
const known = new WeakMap()

/** What it takes to call functions of the server. */
const calls =
  /\/(seroval|seroval-plugins|ssr\/serializer)\/|\/(createClientRpc|serverFnFetcher|frame-decoder|getDefaultSerovalPlugins)\./

/** @param {string} id @param {Build} build */
function fileOf(id, build) {
  if (calls.test(id)) return 'calls'
  const files = known.get(build) ?? filesOf(build)
  known.set(build, files)
  const file = files.get(id)
  // The looks of all that most visits don't begin with are small: one file is enough.
  if (id.endsWith('.css') && file !== null) {
    if (file === 'christmas') return 'planner'
    return beginnings.test(file ?? '') ? file : 'looks'
  }
  if (file !== undefined) return file
  // Most pages call functions once they are there, and show nothing before the answer.
  return id.endsWith('.functions.ts') ? 'calls' : 'later'
}

const beginnings = /^(basics|common|planner|public)/

/**
 * Goes by the pages that can't be shown without a module, so that none waits for what only others show. Whatever a
 * module needs is needed by all of its pages, and by others at most: so no two files need each other.
 * @param {Build} build
 */
function filesOf(build) {
  const pagesOf = pagesByModule(build)
  /** @type {Map<string, string | null>} */
  const names = new Map()
  // Functions of the server need the last one. What all sheets, dialogs and menus are built on comes before the first of
  // them. Toasts come with it: strangers need them too, and nothing else of what comes later.
  const shared = {
    'ui/overlays/primitives.ts': 'overlays',
    'ui/overlays/confirm-dialog.tsx': 'overlays',
    'ui/notices/toaster.tsx': 'overlays',
    'core/server-fn-middleware.ts': 'calls',
  }
  for (const [path, file] of Object.entries(shared))
    for (const id of neededBy([app + path], build)) names.set(id, file)
  const alsoLater = neededLater(pagesOf, build)
  for (const [id, pages] of pagesOf) names.set(id, fileFor(pages, alsoLater.has(id)))
  return names
}

/** @param {Page} page */
const isInPlanner = ({ route }) => route.startsWith('_authenticated')

/** Strangers open it, from a link or a search. @param {Page} page */
const isOpen = ({ route }) => !/^(_authenticated|shared-)/.test(route)

/** @param {Page[]} pages @param {boolean} isNeededLater */
function fileFor(pages, isNeededLater) {
  const subjects = new Set(pages.map(({ subject }) => subject))
  // People wait to sign in before anything else, so those pages need little more than this.
  if (subjects.has('auth') && (isNeededLater || pages.some(isInPlanner))) return 'basics'
  const open = pages.filter(isOpen)
  // Christmas, which most visits begin with, and the frame around it.
  if (pages.length === 1 && pages[0]?.route.startsWith('_authenticated/christmas.tsx')) return 'christmas'
  if (pages.some(({ route }) => /^_authenticated(\/christmas)?\.tsx/.test(route)))
    return open.length > 0 ? 'common' : 'planner'
  // A few small things, for which an invitation would load one more file.
  if (open.filter(({ subject }) => subject === 'sharing').length > 3) return 'common'
  // Pages outside the planner are visited one at a time.
  if (pages.length === 1 && !pages.some(isInPlanner) && !isNeededLater) return null
  if (open.length === pages.length && !isNeededLater)
    return `public-${subjects.has('auth') ? 'auth' : 'others'}`
  if (open.length > 0) return 'public'
  return subjects.size > 1 ? 'gifts' : [...subjects].join()
}

/** Of what pages begin with, all that something else needs too. @param {Map<string, Page[]>} pagesOf @param {Build} build */
function neededLater(pagesOf, build) {
  /** @param {string} id */
  const hasOtherUsers = (id) => build.getModuleInfo(id)?.importers.some((user) => !pagesOf.has(user))
  return neededBy([...pagesOf.keys()].filter(hasOtherUsers), build)
}

/** @param {Build} build */
function pagesByModule(build) {
  const routes = importsOf(`${app}routeTree.gen.ts`, build)
  const parts = routes.flatMap((route) => build.getModuleInfo(route)?.dynamicallyImportedIds ?? [])
  /** @type {Map<string, Page[]>} */
  const pagesOf = new Map()
  for (const part of parts.filter((id) => id.includes('?tsr-split='))) {
    const page = { route: part.slice(`${app}routes/`.length), subject: subjectOf(importsOf(part, build)) }
    for (const id of neededBy([part], build)) pagesOf.set(id, [...(pagesOf.get(id) ?? []), page])
  }
  return pagesOf
}

/** Modules and all that they can't do without. @param {string[]} ids @param {Build} build */
function neededBy(ids, build) {
  const needed = new Set(ids)
  for (const each of needed) for (const next of importsOf(each, build)) needed.add(next)
  return needed
}

/** @param {string} id @param {Build} build */
const importsOf = (id, build) => build.getModuleInfo(id)?.importedIds ?? []

/** The folder of what a page shows. @param {string[]} shown */
function subjectOf(shown) {
  const folders = shown
    .filter((id) => id.startsWith(app))
    .map((id) => id.slice(app.length).split('/')[0] ?? '')
  return folders.find((folder) => !['core', 'ui', 'routes'].includes(folder)) ?? 'planning'
}
