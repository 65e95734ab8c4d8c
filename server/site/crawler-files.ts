import { publicUrl } from '~/app/core/document/page-head'
import { service } from '../service'

export const robots = () =>
  answer(`User-agent: *
Allow: /
Allow: /delete-account-info
${Object.entries(closedToCrawlers)
  .map(([group, paths]) => `\n# ${group}\n${paths.map((path) => `Disallow: ${path}\n`).join('')}`)
  .join('')}
Sitemap: ${publicUrl('/sitemap.xml')}
`)

export const sitemap = () =>
  answer(
    `<?xml version="1.0" encoding="UTF-8"?>
<urlset xmlns="http://www.sitemaps.org/schemas/sitemap/0.9">
${publicPages.map((path) => `  <url>\n    <loc>${publicUrl(path)}</loc>\n  </url>\n`).join('')}</urlset>
`,
    'application/xml',
  )

/** Proves to search engines whose site this is. */
export async function indexNowKey() {
  const { INDEXNOW_KEY } = (await service()).settings
  return INDEXNOW_KEY ? answer(INDEXNOW_KEY) : new Response('No key is set.', { status: 404 })
}

const answer = (text: string, type = 'text/plain') =>
  new Response(text, { headers: { 'content-type': `${type}; charset=utf-8` } })

const closedToCrawlers = {
  'Authentication and account-only pages': [
    '/auth/',
    '/login',
    '/register',
    '/forgot-password',
    '/reset-password',
    '/delete-account',
    '/settings',
    '/backup-export',
    '/privacy-lock',
    '/notification-settings',
  ],
  'Private planning surfaces': [
    '/christmas',
    '/new-christmas',
    '/birthdays',
    '/person/',
    '/gift/',
    '/gift-inbox',
    '/gift-stash',
    '/wishlist',
    '/shared-wishlists',
    '/household',
    '/spending',
    '/extra-expenses',
    '/returns',
    '/shopping-trip',
    '/wrapping-mode',
    '/quick-capture',
    '/import-gifts',
    '/archived-people',
    '/search',
    '/price-watches',
    '/savings',
    '/year-in-review',
  ],
  'Private capability / invitation URLs': [
    '/share/',
    '/wishlist-invite/',
    '/join-household/',
    '/shared-wishlist/',
  ],
  'Internal/server/test surfaces': [
    '/_serverFn/',
    '/api/',
    '/extractor-wayfair-diagnostic',
    '/lovable/',
    '/.lovable/',
    '/.mcp/',
    '/mcp',
  ],
}

const publicPages = [
  '/',
  '/deals/gifts',
  '/guides/christmas-gift-planner',
  '/guides/christmas-budget-planner',
  '/guides/christmas-present-tracker',
  '/guides/birthday-gift-planner',
  '/guides/gift-planning-guide',
  '/guides/gift-budget-tracker',
  '/guides/gift-ideas-organiser',
  '/guides/wishlist-maker',
  '/community',
  '/privacy',
  '/data-use',
  '/delete-account-info',
  '/terms',
]
