import { publicConfig } from '../configuration/public-config'

interface PageHead {
  title: string
  description?: string
  /** What shared links to the page say, beside its title. */
  ogDescription?: string
  robots?: 'noindex' | 'noindex,follow' | 'noindex,nofollow'
  referrer?: 'no-referrer'
  /** The page's one address on the public site. */
  canonical?: string
}

/** What a page says about itself. What it leaves out, the root says. */
export function pageHead({ title, description, ogDescription, robots, referrer, canonical }: PageHead) {
  return () => ({
    meta: [
      { title: fullTitle(title) },
      description && { name: 'description', content: description },
      robots && { name: 'robots', content: robots },
      referrer && { name: 'referrer', content: referrer },
      ogDescription && { property: 'og:title', content: fullTitle(title) },
      ogDescription && { property: 'og:description', content: ogDescription },
    ].filter((entry) => !!entry),
    links: canonical ? [{ rel: 'canonical', href: publicUrl(canonical) }] : [],
  })
}

/** For pages that search engines and shared links are meant to show. */
export function publicPageHead(page: {
  title: string
  description: string
  canonical: string
  type?: 'website' | 'article'
}) {
  const { title, description, canonical, type = 'website' } = page
  return () => {
    const { meta, links } = pageHead({ title, description, ogDescription: description, canonical })()
    const more = [
      { property: 'og:type', content: type },
      { property: 'og:url', content: publicUrl(canonical) },
      { name: 'twitter:card', content: 'summary' },
      { name: 'twitter:title', content: fullTitle(title) },
      { name: 'twitter:description', content: description },
    ]
    return { meta: [...meta, ...more], links }
  }
}

export const publicUrl = (path: string) => new URL(path, publicConfig().publicOrigin).href

const fullTitle = (title: string) => (title.includes('Tovera') ? title : `${title} | Tovera`)
