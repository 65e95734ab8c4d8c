/*
 * Puts the landing page together and fits it to whoever is looking. The user from `useAuth` goes
 * through `landingCtaFor`, and the one result steers the header button, the hero and the Christmas
 * tile, so that these agree. Guests and permanent users open their lists through `openLists`,
 * which the header and the hero share. The remaining sections are the same for everybody, apart
 * from the install section, which waits for the browser.
 */
import { Link, useNavigate } from '@tanstack/react-router'
import { ArrowRight, Cake, Heart, TreePine } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { publicUrl } from '~/app/core/document/page-head'
import { readHomeResumePath } from '~/app/core/remembered/resume-context'
import { Button } from '~/app/ui/button'
import { canShowInstallSection } from '../install/can-show-install-section'
import { InstallAppSection } from '../install/install-app-section'
import { NewsletterSignupForm } from '../newsletter/newsletter-signup-form'
import { type SiteLink, SiteLinks, SiteNavigation } from '../site-links'
import { SiteHeader, SiteIntro, StructuredData } from '../site-parts'
import { GiftCategoryShowcase } from './gift-category-showcase'
import { HowItWorks } from './how-it-works'
import { landingCtaFor } from './landing-cta'
import { LANDING_DESCRIPTION } from './landing-description'
import { LandingHero } from './landing-hero'
import { PlanningFeatures } from './planning-features'
import './landing-footer.css'
import './landing-page.css'

export function LandingPage() {
  // The header shows no button while `loading`. Otherwise somebody with an account could see "Sign
  // in" turn into "Open my lists".
  const { user, loading } = useAuth()
  const navigate = useNavigate()
  const cta = landingCtaFor(user)
  // The remembered path is looked up on the click, not while rendering, so it is as fresh as can
  // be. With nothing remembered, `??` falls back to `cta.primaryTo`, which is '/all-plans' for a
  // guest or permanent user. It goes in as `href` because a remembered path is a plain string, not
  // one of the router's typed routes.
  const openLists = () => void navigate({ href: readHomeResumePath(user?.id) ?? cta.primaryTo })
  return (
    <div className="landing">
      <StructuredData data={webApplicationStructuredData()} />
      <SiteHeader label="Tovera homepage" tagline="Plan · Remember · Enjoy">
        {!loading &&
          (cta.showLogin ? (
            <Button asChild variant="ghost">
              <Link to="/login">Sign in</Link>
            </Button>
          ) : (
            <Button variant="secondary" onClick={openLists}>
              {cta.primaryLabel}
            </Button>
          ))}
      </SiteHeader>
      <main id="main-content" tabIndex={-1}>
        <LandingHero cta={cta} openLists={openLists} />
        <section aria-label="Your plans" className="site-wide landing-plans" data-marketing-section="plans">
          {LANDING_PLAN_LINKS.map(({ to, icon, title, body }) => (
            <Link key={to} to={to === '/christmas' && cta.visitorKind === 'signed-out' ? '/start' : to}>
              {icon}
              <div>
                <h2 className="font-display">{title}</h2>
                <p>{body}</p>
              </div>
              <ArrowRight />
            </Link>
          ))}
        </section>
        <HowItWorks />
        <GiftCategoryShowcase />
        <PlanningFeatures />
        <InstallOnceAlive />
        <section aria-labelledby="gift-list-app" className="landing-why">
          <div className="site-wide" data-split>
            <SiteIntro
              titleId="gift-list-app"
              title="A gift list app for Christmas, birthdays and everyday ideas"
              lead="Make a Christmas present list by person, keep birthday gift ideas ready for later and record what you plan to spend. Tovera brings your gift shopping checklist, budgets, wishlists and wrapping progress together so you can stop juggling notes."
            />
            <div>
              <SiteLinks look="rows" links={guides} />
              <Link to="/deals/gifts" className="text-link">
                Explore current Christmas gift offers
              </Link>
            </div>
          </div>
        </section>
        <section aria-labelledby="newsletter" className="site-wide landing-newsletter">
          <div data-split className="newsletter-card">
            <SiteIntro
              titleId="newsletter"
              label="Newsletter"
              title="💌 A little gift inspiration, every 3 days"
              lead="Discover gift ideas and special offers by email. No account needed. We'll ask you to confirm your email before adding you to the list."
            />
            <NewsletterSignupForm source="homepage" />
          </div>
        </section>
      </main>
      <footer className="landing-footer parcel">
        <div className="site-wide">
          <p className="font-display">
            <Heart />
            Thoughtful gifts. Happier moments.
          </p>
          <SiteNavigation label="Legal and privacy" links={legal} />
        </div>
      </footer>
    </div>
  )
}

/** Only the browser knows whether Tovera can still be installed. */
function InstallOnceAlive() {
  // Starts as false, so the first render in the browser matches what a server would have rendered.
  // Asking straight away could make the two differ and upset hydration.
  const [isWanted, setWanted] = useState(false)
  // Effects run in the browser after the first render, and the empty list makes this one ask once
  // per mount. If the answer changes later, the page doesn't notice until it is mounted again.
  useEffect(() => setWanted(canShowInstallSection()), [])
  return isWanted && <InstallAppSection />
}

/**
 * `as const` keeps the paths as literals, which the typed `Link` needs. The paths also serve as
 * React keys, so they must differ. A signed-out visitor who picks Christmas is sent to '/start',
 * while Birthdays and My Wishlist lead to their own pages for everybody.
 */
const LANDING_PLAN_LINKS = [
  { to: '/christmas', icon: <TreePine />, title: 'Christmas', body: 'Plan a calmer Christmas' },
  { to: '/birthdays', icon: <Cake />, title: 'Birthdays', body: 'Never miss a birthday' },
  { to: '/wishlist', icon: <Heart />, title: 'My Wishlist', body: 'Save ideas for yourself' },
] as const

/**
 * Label first, then path.
 */
const guides: SiteLink[] = [
  ['How to organise Christmas gifts', '/guides/christmas-gift-planner'],
  ['Plan a Christmas gift budget', '/guides/christmas-budget-planner'],
  ['Organise birthday gift ideas', '/guides/birthday-gift-planner'],
]

/**
 * Links for the footer, in the order they are shown.
 */
const legal: SiteLink[] = [
  ['Shops', '/shops'],
  ['Deals & Offers', '/deals/gifts'],
  ['Newsletter', '/newsletter'],
  ['Privacy', '/privacy'],
  ['Data Use', '/data-use'],
  ['Terms', '/terms'],
  ['Help & support', '/support'],
]

/**
 * A function, so `publicUrl` is called when the page renders and not on import. The keys starting
 * with @ are JSON-LD, and the types and properties are schema.org's, so they can't be renamed
 * freely.
 */
const webApplicationStructuredData = () => ({
  '@context': 'https://schema.org',
  '@type': 'WebApplication',
  name: 'Tovera',
  url: publicUrl('/'),
  description: LANDING_DESCRIPTION,
  applicationCategory: 'LifestyleApplication',
  operatingSystem: 'Web',
})
