/*
 * Builds the default head of a page: its meta tags, icons, manifest, fonts and stylesheets. Only
 * the font preloads depend on the route: where needSignIn answers true for the matches, they are
 * left out. Stylesheets are linked either way, after the preloads.
 */
import { needSignIn } from '~/app/core/routes/page-facts'
import { firstFonts } from '~/app/styles/fonts'
import { stylesheets } from '~/app/styles/stylesheets'

const title = 'Tovera | Christmas & birthday gift planner'

/**
 * Asks for no more of the router's context than the route ids that needSignIn is given.
 */
interface Context {
  matches: { routeId: string }[]
}

/** What every page says about itself, unless it says otherwise. */
export const rootHead = ({ matches }: Context) => ({
  meta: [
    { charSet: 'utf-8' },
    { title },
    { name: 'viewport', content: 'width=device-width, initial-scale=1, viewport-fit=cover' },
    { name: 'theme-color', content: '#FFFBF9' },
    { name: 'mobile-web-app-capable', content: 'yes' },
    { name: 'apple-mobile-web-app-capable', content: 'yes' },
    { name: 'apple-mobile-web-app-status-bar-style', content: 'default' },
    { name: 'apple-mobile-web-app-title', content: 'Tovera' },
    {
      name: 'description',
      content:
        'Plan every gift, budget and birthday in one place. Track ideas, purchases, deliveries and wrapping for the people you love.',
    },
    { name: 'author', content: 'Quillmere' },
    { property: 'og:title', content: title },
    { property: 'og:description', content: 'Plan every gift, budget and birthday in one place.' },
    { property: 'og:type', content: 'website' },
    { name: 'twitter:card', content: 'summary_large_image' },
  ],
  links: [
    { rel: 'manifest', href: '/manifest.webmanifest' },
    { rel: 'icon', href: '/favicon.ico', type: 'image/x-icon', sizes: '32x32' },
    { rel: 'icon', href: '/icons/icon-192.svg', type: 'image/svg+xml' },
    // Pages that the browser draws get them in turn.
    ...(needSignIn(matches) ? [] : firstFonts.map(preloaded)),
    ...stylesheets.map((href) => ({ rel: 'stylesheet', href })),
  ],
})

/**
 * Browsers fetch fonts in anonymous CORS mode, even from their own origin. Without the same
 * crossOrigin here, the preload wouldn't match that request and the font would be loaded twice.
 */
const preloaded = (href: string) => ({
  rel: 'preload',
  href,
  as: 'font',
  type: 'font/woff2',
  crossOrigin: 'anonymous' as const,
})
