/*
 * Sets the shape of a guide's text and turns its name, description and path into schema.org data.
 * A guide module calls the builder once and passes the result, with its content, to
 * SeoAcquisitionPage.
 */
import { publicUrl } from '~/app/core/document/page-head'

export interface GuideContent {
  eyebrow: string
  title: string
  intro: string
  supporting: string
  highlights: Passage[]
  steps: Passage[]
  questions: { question: string; answer: string }[]
  /** Made up, and says so. */
  example?: { heading: string; intro: string; items: { label: string; detail: string }[] }
  ctaTitle: string
  ctaBody: string
}

export interface Passage {
  title: string
  body: string
}

/**
 * Taken from what the builder returns, so a change to the graph below also changes what the guide
 * page accepts.
 */
export type GuideStructuredData = ReturnType<typeof buildGuideStructuredData>

/** What search engines read about a guide. Its address is a path on the public site. */
export function buildGuideStructuredData(guide: { name: string; description: string; url: string }) {
  // Used twice, for the site the page belongs to and for the first crumb, so that both name the
  // same address.
  const site = publicUrl('/')
  const url = publicUrl(guide.url)
  return {
    '@context': 'https://schema.org',
    '@graph': [
      {
        '@type': 'WebPage',
        name: guide.name,
        description: guide.description,
        url,
        isPartOf: { '@type': 'WebSite', name: 'Tovera', url: site },
      },
      {
        '@type': 'BreadcrumbList',
        itemListElement: [
          { '@type': 'ListItem', position: 1, name: 'Tovera', item: site },
          { '@type': 'ListItem', position: 2, name: guide.name, item: url },
        ],
      },
    ],
  }
}
