/**
 * Which files the browser's code comes in: the same few, however many pages there are.
 * @type {import('vite').Rolldown.CodeSplittingOptions}
 */
export const chunks = {
  groups: [
    { name: 'first', tags: ['$initial'], priority: 9 },
    { name: 'first', test: /rolldown.runtime/, priority: 9 },
    { name: 'main', test: /\/app\/come-alive\.tsx/, priority: 8 },
    { name: 'basics', test: /\/app\/(ui\/(?!overlays|notices\/toaster)|core\/|routes\/.*tsr-split=(error|notFound))/, priority: 7 },
    { name: 'basics', test: /\/lucide-react\/.*icons\//, minShareCount: 4, priority: 7 },
    { name: 'planner', test: /\/_authenticated(\/christmas)?\.tsx\?tsr-split=component/, priority: 6 },
    { name: 'overlays', test: /\/(node_modules\/(?!lucide-react)|app\/ui\/|app\/auth\/guest-progress\/)/, priority: 5 },
    { name: 'auth', test: /\/app\/auth\//, priority: 4 },
    { name: 'planning', test: /\/app\/planning\//, priority: 3 },
    { name: area, debugName: 'areas', test: /\/app\//, priority: 2 },
  ],
}

/** @param {string} id @param {import('vite').Rolldown.ChunkingContext} context @returns {string | null} */
function area(id, context) {
  const own = /\/app\/([a-z]+)\//.exec(id)?.[1]
  if (own && own !== 'routes') return own
  const page = context.getModuleInfo(id)?.importedIds.map((i) => /\/app\/([a-z]+)\//.exec(i)?.[1]).find((a) => a && !['ui', 'core', 'routes'].includes(a))
  return page ?? 'planning'
}
