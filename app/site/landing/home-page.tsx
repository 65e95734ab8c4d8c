/*
 * Puts the landing page together with its structured data and two groups of links below it. The
 * structured data is built afresh at each render, unlike that of the guides, which is made on
 * import. The link lists are fixed and say nothing about who is visiting.
 */
import { publicUrl } from '~/app/core/document/page-head'
import { type SiteLink, SiteNavigation } from '../site-links'
import { StructuredData } from '../site-parts'
import { LANDING_DESCRIPTION } from './landing-description'
import { LandingPage } from './landing-page'

export function HomePage() {
  return (
    <>
      <StructuredData data={landingStructuredData()} />
      <LandingPage />
      <div className="landing-guides">
        <div className="site-wide">
          <SiteNavigation label="Gift planning guides" links={guides} />
          <SiteNavigation label="Creator and community" links={[['Creator & community', '/community']]} />
        </div>
      </div>
    </>
  )
}

/**
 * Label first, then path. The paths are written out here and not taken from guide-addresses, so a
 * guide that moves has to be changed in both places. The last entry leads to deals, not to a
 * guide.
 */
const guides: SiteLink[] = [
  ['Christmas gift planner', '/guides/christmas-gift-planner'],
  ['Birthday gift planner', '/guides/birthday-gift-planner'],
  ['Gift planning guide', '/guides/gift-planning-guide'],
  ['Gift budget tracker', '/guides/gift-budget-tracker'],
  ['Gift ideas organiser', '/guides/gift-ideas-organiser'],
  ['Free online wishlist maker', '/guides/wishlist-maker'],
  ['Christmas budget planner', '/guides/christmas-budget-planner'],
  ['Christmas present tracker', '/guides/christmas-present-tracker'],
  ['UK gift deals', '/deals/gifts'],
]

/** Who runs the site, and what it is: for search engines. */
function landingStructuredData() {
  const site = publicUrl('/')
  return {
    '@context': 'https://schema.org',
    '@graph': [
      {
        '@type': 'WebSite',
        '@id': `${site}#website`,
        name: 'Tovera',
        url: site,
        description: LANDING_DESCRIPTION,
        inLanguage: 'en-GB',
        publisher: { '@id': `${site}#organization` },
      },
      {
        '@type': 'Organization',
        '@id': `${site}#organization`,
        name: 'Tovera',
        url: site,
        logo: { '@type': 'ImageObject', url: publicUrl('/icons/app-icon-512.webp') },
      },
    ],
  }
}
