/*
 * Draws the public page of gift deals from what the route's loader hands over: the deals and the
 * time they were checked. The page itself fetches nothing and keeps no state, so newer offers need
 * another run of the loader. Each offer goes to Deal, which leaves out the parts that the offer
 * lacks. The shopping tips, the links to the guides and the structured data don't depend on the
 * deals, so the page still has something to read when there are none.
 */
import { getRouteApi, Link } from '@tanstack/react-router'
import { ChevronLeft, ExternalLink } from 'lucide-react'
import { formatDate } from '~/app/core/calendar/format-date'
import { publicUrl } from '~/app/core/document/page-head'
import { type SiteLink, SiteNavigation } from '~/app/site/site-links'
import { StructuredData } from '~/app/site/site-parts'
import { Button } from '~/app/ui/button'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'
import type { PublicGiftDeal } from './public-deal'
import { DEALS_PAGE_DESCRIPTION, DEALS_PAGE_TITLE, DEALS_PAGE_URL } from './public-deals-address'
import './public-gift-deals-page.css'

/**
 * Reaches the route's loader data by its id, without importing the route's own module, which would
 * make a circle if that module imports this page. The id has to match the registered route.
 */
const route = getRouteApi('/deals/gifts')

/** The best offers of partnered shops, for everybody and for search engines. */
export function PublicGiftDealsPage() {
  // Either part can be missing on its own: without checkedAt the line about the check is left out,
  // and an empty list of deals gives way to a short notice.
  const { deals, checkedAt } = route.useLoaderData()
  return (
    <div className="public-deals-page">
      <StructuredData data={structuredData()} />
      <header>
        <Link to="/" className="public-deals-brand font-display text-section">
          <BrandIcon />
          Tovera
        </Link>
        <Button asChild>
          <Link to="/christmas">Start my gift list</Link>
        </Button>
      </header>
      <nav aria-label="Breadcrumb">
        <Link to="/" className="back-link">
          <ChevronLeft />
          Home
        </Link>
      </nav>
      <main id="main-content" tabIndex={-1}>
        <div className="parcel public-deals-hero">
          <p className="text-eyebrow uppercase">Gift shopping in the UK</p>
          <h1 className="font-display text-page">Lovely gift deals & offers ♡</h1>
          <p>
            Browse gift deals from UK retailers, compare prices and find something lovely for the people on
            your list.
          </p>
          <small>
            All retailer offer links are affiliate links. Tovera may earn commission if you buy through them,
            at no additional cost to you. The retailer controls prices, availability and voucher terms.
          </small>
        </div>
        <section aria-labelledby="current-offers">
          <h2 id="current-offers" className="font-display text-section">
            Current gift offers
          </h2>
          {checkedAt && (
            <p className="public-deals-note">
              Offers checked: <time dateTime={checkedAt}>{formatDate(new Date(checkedAt), inLondon)}</time>.
            </p>
          )}
          {deals.length > 0 ? (
            <ul>
              {deals.map((deal) => (
                <Deal key={deal.id} deal={deal} />
              ))}
            </ul>
          ) : (
            <div className="no-public-deals">
              <p className="font-bold">No current gift promotions are available.</p>
              <p>Check back soon for more offers, or start planning your presents.</p>
            </div>
          )}
        </section>
        <section aria-labelledby="choosing-deals" className="public-deals-tips">
          <h2 id="choosing-deals" className="font-display text-section">
            How to choose a good gift deal
          </h2>
          <ol>
            <li>
              <strong>1. Start with the person.</strong> Think about their interests and whether the gift will
              actually be useful. A huge discount does not make an unwanted item a bargain.
            </li>
            <li>
              <strong>2. Compare the final price.</strong> Check delivery costs, sizes, variants and any
              voucher exclusions on the retailer site before buying.
            </li>
            <li>
              <strong>3. Keep within your budget.</strong> Record the actual amount spent beside the gift,
              then track delivery and wrapping without creating another list.
            </li>
          </ol>
        </section>
        <SiteNavigation label="More gift planning resources" links={resources} />
      </main>
    </div>
  )
}

/**
 * The time zone is fixed so that a server and a visitor's browser write the same time, wherever
 * they are. A check at 10:00 UTC on 1 July reads as 11:00, because London is on summer time then.
 */
const inLondon = { timeZone: 'Europe/London', dateStyle: 'medium', timeStyle: 'short' } as const

/**
 * One offer in the list. A discount of 20 with upTo set reads "Up to 20% off advertised", and
 * without upTo "20% off advertised". With no discount that line goes, and the title takes the
 * larger display font in its place.
 */
function Deal({ deal }: { deal: PublicGiftDeal }) {
  // A discountPercent of 0 counts as no discount. It is turned into a boolean before the && below,
  // since React would otherwise print the 0 itself.
  const { retailer, title, discountPercent, upTo, summary, voucherCode, trackingUrl } = deal
  // The visible link text is the same for every offer, so the aria-label adds the retailer's name
  // and says that the link is an affiliate one and opens a new tab. In rel, "sponsored" tells
  // search engines that the link is paid for, and "noopener" keeps the opened page from reaching
  // this one.
  return (
    <li className="public-deal">
      <p className="public-deals-note">{retailer}</p>
      <h3 className={discountPercent ? 'text-gift font-bold' : 'font-display text-section'}>{title}</h3>
      {!!discountPercent && (
        <p className="font-display text-section text-primary-deep">
          {upTo && 'Up to '}
          {discountPercent}% off advertised
        </p>
      )}
      {summary && <p>{summary}</p>}
      {voucherCode && (
        <p>
          Voucher code: <strong>{voucherCode}</strong>
        </p>
      )}
      <p className="public-deals-note">Retailer terms and availability apply. Final savings may vary.</p>
      <Button asChild variant="secondary">
        <a
          href={trackingUrl}
          target="_blank"
          rel="sponsored noopener noreferrer"
          aria-label={`View ${retailer} offer (affiliate link, opens in a new tab)`}
        >
          View retailer offer
          <ExternalLink aria-hidden />
        </a>
      </Button>
    </li>
  )
}

/**
 * Pairs of link text and path, shown in this order at the foot of the page.
 */
const resources: SiteLink[] = [
  ['Christmas budget planner', '/guides/christmas-budget-planner'],
  ['Christmas gift planner', '/guides/christmas-gift-planner'],
  ['Birthday gift planner', '/guides/birthday-gift-planner'],
  ['Privacy', '/privacy'],
  ['Terms', '/terms'],
]

/** What search engines read about the page. */
function structuredData() {
  // The site's address serves twice below: as the website that the page is part of and as the
  // first step of the breadcrumb.
  const site = publicUrl('/')
  const url = publicUrl(DEALS_PAGE_URL)
  // One graph holds two separate things, the page and its breadcrumb. Positions count from 1 and
  // follow the visible trail, from the home page to this one. Single offers are not listed here,
  // so a change of deals leaves this data as it is.
  return {
    '@context': 'https://schema.org',
    '@graph': [
      {
        '@type': 'CollectionPage',
        name: `${DEALS_PAGE_TITLE} | Tovera`,
        url,
        description: DEALS_PAGE_DESCRIPTION,
        isPartOf: { '@type': 'WebSite', name: 'Tovera', url: site },
      },
      {
        '@type': 'BreadcrumbList',
        itemListElement: [
          { '@type': 'ListItem', position: 1, name: 'Tovera', item: site },
          { '@type': 'ListItem', position: 2, name: 'Gift deals', item: url },
        ],
      },
    ],
  }
}
