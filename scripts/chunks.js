/**
 * The files that the browser's code comes in: the same few, however many pages there are. A module goes to the first
 * that names it, and takes along what it needs.
 * @type {import('vite').Rolldown.CodeSplittingOptions}
 */
export const chunks = {
  groups: [
    // Asks for people and gifts while the others are on their way.
    { name: 'first', tags: ['$initial'] },
    { name: 'main', test: /\/app\/come-alive\.tsx$/ },
    // What pages of all kinds show at once. Dialogs, sheets and menus come when the page is there.
    {
      name: 'basics',
      minShareCount: 2,
      test: /app\/(core\/|ui\/(?!overlays|notices\/toaster))|react-query|tsr-split=(error|notFound)/,
    },
    { name: 'planner', test: /\/_authenticated(\/christmas)?\.tsx\?tsr-split=component$/ },
    {
      name: 'overlays',
      test: /\/(node_modules\/(?!lucide-react|@tanstack)|app\/ui|app\/auth\/guest-progress)\//,
    },
    { name: 'auth', test: /\/app\/auth\//, minShareCount: 2 },
    { name: 'planning', test: /\/app\/planning\// },
    // Public pages are visited one at a time: each keeps its own.
    { name: areaOf, debugName: 'areas', test: /\/app\/(?!auth|site|routes\/(?!_auth))/ },
  ],
}

/**
 * The folder of a module, or of the page that a route shows.
 * @param {string} id @param {import('vite').Rolldown.ChunkingContext} context
 */
function areaOf(id, context) {
  const shown = id.includes('/app/routes/') ? context.getModuleInfo(id)?.importedIds : [id]
  return shown?.map(folderOf).find((folder) => folder && !['core', 'ui'].includes(folder)) ?? 'planning'
}

/** @param {string} id */
const folderOf = (id) => /\/app\/([a-z]+)\//.exec(id)?.[1]
