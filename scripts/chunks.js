const publicIcons = [
  'archive',
  'arrow-left',
  'arrow-right',
  'book-open',
  'cake',
  'camera',
  'check',
  'chevron-down',
  'circle-check',
  'clock',
  'download',
  'eye-off',
  'flower-2',
  'gift',
  'headphones',
  'heart',
  'heart-handshake',
  'life-buoy',
  'lightbulb',
  'list-checks',
  'mail',
  'message-circle-heart',
  'package',
  'package-check',
  'plus',
  'search',
  'share-2',
  'shield-check',
  'shopping-bag',
  'smartphone',
  'trash',
  'tree-pine',
  'triangle-exclamation-point',
  'user',
  'users',
  'wallet-cards',
]

/**
 * The files that the browser's code comes in: the same few, however many pages there are. A module goes to the first
 * that names it, and takes along what it needs.
 * @type {import('vite').Rolldown.CodeSplittingOptions}
 */
export const chunks = {
  groups: [
    // Asks for people and gifts while the others are on their way.
    { name: 'first', tags: ['$initial'] },
    // With the few parts that people meet before they are signed in, and the icons of public pages, which would
    // otherwise bring the signed-in pages that show them too.
    {
      name: 'main',
      test: new RegExp(
        `/app/(come-alive|ui/(fields/(form-field|input)|choices/checkbox|badge|page/disclosure|shapes/(balloons|bow))|core/(navigation/(post-auth-redirect|public-origin)))\\.tsx?$|/icons/(${publicIcons.join('|')})\\.`,
      ),
    },
    // What it takes to call functions of the server, with those that every page calls: once it is quiet.
    {
      name: 'calls',
      test: /\/(seroval|seroval-plugins|client-rpc)\/|\/(createServerFn|server-fn-middleware|(owner-access|live-usage)\.functions)\./,
    },
    // What pages of all kinds show at once. Dialogs, sheets and menus come when the page is there.
    {
      name: 'basics',
      minShareCount: 2,
      test: /app\/(core\/|ui\/(?!overlays|notices\/(toaster|say-)))|\/opened-later\.|react-query|tsr-split=(error|notFound)/,
    },
    // With the frame's own error page: a first visit is sent the files of all parts of its routes.
    { name: 'planner', test: /\/_authenticated(\/christmas\.tsx\?tsr-split=component$|\.tsx\?tsr-split=)/ },
    // With what is asked on any page once it is quiet.
    {
      name: 'overlays',
      test: /\/(node_modules\/(?!lucide-react|@tanstack)|app\/ui|app\/auth\/guest-progress)\/|\/(owner-growth-notifier|use-is-service-owner)\./,
    },
    // With the icon of its password field: whichever file has it is loaded at registration.
    { name: 'auth', test: /\/app\/auth\/|\/icons\/eye\./, minShareCount: 2 },
    // With the routes that only show a page of it: as a file of their own they would be one more request.
    {
      name: 'planning',
      test: /\/app\/planning\/|\/_authenticated\/(gift-stash|gift\.\$itemId|returns|wrapping-mode)\.tsx\?tsr-split=component/,
    },
    // Public pages are visited one at a time: each keeps its own, beside what they share.
    { name: 'site', test: /\/app\/site\/(?!guides|enquiries)/, minShareCount: 2 },
    { name: 'guides', test: /\/app\/site\/guides\//, minShareCount: 2 },
    { name: 'enquiries', test: /\/app\/site\/enquiries\//, minShareCount: 2 },
    { name: areaOf, debugName: 'areas', test: /\/app\/(?!auth|site|routes\/(?!_auth))/ },
  ],
}

/** Subjects that share a file. Each file more is a request or two more at every first visit. @type {Record<string, string>} */
const together = {
  frame: 'people',
  home: 'people',
  lock: 'people',
  birthdays: 'events',
  occasions: 'events',
  discovery: 'deals',
  capture: 'account',
  products: 'account',
  site: 'account',
}

/**
 * The subject of a module, or of the page that a route shows.
 * @param {string} id @param {import('vite').Rolldown.ChunkingContext} context
 */
function areaOf(id, context) {
  const shown = id.includes('/app/routes/') ? context.getModuleInfo(id)?.importedIds : [id]
  const area = shown?.map(folderOf).find((folder) => folder && !['core', 'ui'].includes(folder)) ?? 'planning'
  return together[area] ?? area
}

/** @param {string} id */
const folderOf = (id) => /\/app\/([a-z]+)\//.exec(id)?.[1]
