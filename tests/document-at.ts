import { createRequestHandler, defaultRenderHandler } from '@tanstack/react-router/ssr/server'
import { vi } from 'vitest'
import { getRouter } from '~/app/router'

// Only a build knows where the stylesheets are.
vi.mock('~/app/styles/stylesheets', () => ({ stylesheets: [] }))
vi.mock('~/app/styles/fonts', () => ({ firstFonts: [] }))
// And only a server has offers.
vi.mock('~/app/deals/public-deals/public-deals.functions', () => ({
  getPublicGiftDeals: async () => ({ deals: [], checkedAt: null }),
}))

/** What the server renders for an address. */
export async function documentAt(path: string) {
  const request = new Request(new URL(path, 'http://localhost'))
  const answer = await createRequestHandler({ request, createRouter: getRouter })(defaultRenderHandler)
  const html = await answer.text()
  const find = (pattern: RegExp) => html.match(pattern)?.[1]?.replaceAll('&amp;', '&') ?? null
  return {
    status: answer.status,
    html,
    title: find(/<title>([^<]*)/),
    robots: find(/<meta name="robots" content="([^"]*)/),
    canonical: find(/<link rel="canonical" href="([^"]*)/),
  }
}
