import { Link, useNavigate } from '@tanstack/react-router'
import {
  ArrowRight,
  Cake,
  Heart,
  Lightbulb,
  ListChecks,
  PackageCheck,
  Plus,
  Search,
  TreePine,
  Users,
  WalletCards,
} from 'lucide-react'
import { useEffect, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { publicUrl } from '~/app/core/document/page-head'
import { readHomeResumePath } from '~/app/core/remembered/resume-context'
import { usePageExists } from '~/app/core/routes/page-exists'
import { Button } from '~/app/ui/button'
import { Disclosure } from '~/app/ui/page/disclosure'
import { canShowInstallSection } from '../install/can-show-install-section'
import { InstallAppSection } from '../install/install-app-section'
import { NewsletterSignupForm } from '../newsletter/newsletter-signup-form'
import { type SiteLink, SiteLinks, SiteNavigation } from '../site-links'
import { SiteHeader, SiteIntro, SiteSection, StructuredData } from '../site-parts'
import { GiftCategoryShowcase } from './gift-category-showcase'
import { landingCtaFor } from './landing-cta'
import { LANDING_DESCRIPTION } from './landing-description'
import { MyListsPreview } from './my-lists-preview'
import { ideasDrawing, plannersDrawing, sortedDrawing } from './step-drawings'
import './landing-footer.css'
import './landing-page.css'

export function LandingPage() {
  const { user, loading } = useAuth()
  const navigate = useNavigate()
  const pageExists = usePageExists()
  const { visitorKind, primaryTo, primaryLabel, showLogin } = landingCtaFor(user)
  const openLists = () => void navigate({ href: readHomeResumePath(user?.id) ?? primaryTo })
  return (
    <div className="landing">
      <StructuredData data={webApplicationStructuredData()} />
      <SiteHeader label="Tovera homepage" tagline="Plan · Remember · Enjoy">
        {!loading &&
          (showLogin ? (
            <Button asChild variant="ghost">
              <Link to="/login">Sign in</Link>
            </Button>
          ) : (
            <Button variant="secondary" onClick={openLists}>
              {primaryLabel}
            </Button>
          ))}
      </SiteHeader>
      <main id="main-content" tabIndex={-1}>
        <section
          aria-labelledby="landing-title"
          className="landing-hero"
          data-marketing-section="hero"
          data-marketing-location="hero"
        >
          <div className="landing-promise">
            <p className="site-eyebrow">Your cosy gift-planning app</p>
            <h1 id="landing-title" className="font-display">
              Thoughtful gift planning, made lovely.
            </h1>
            <p className="landing-lead">
              Beautifully organise Christmas presents, birthday surprises and thoughtful little gift ideas.
              Save your wishes, set your budgets and share lists with the people you love, all in one lovely
              place.
            </p>
            <div className="landing-actions">
              {visitorKind === 'signed-out' ? (
                <Button asChild size="lg">
                  <Link to={primaryTo}>
                    {primaryLabel}
                    <ArrowRight />
                  </Link>
                </Button>
              ) : (
                <Button size="lg" onClick={openLists}>
                  {primaryLabel}
                  <ArrowRight />
                </Button>
              )}
              {showLogin && (
                <Link to="/login" className="text-link">
                  I already have an account
                </Link>
              )}
            </div>
          </div>
          <MyListsPreview />
        </section>
        <section aria-label="Your plans" className="site-wide landing-plans" data-marketing-section="plans">
          {LANDING_PLAN_LINKS.map(({ to, icon, title, body }) => (
            <Link key={to} to={to === '/christmas' && visitorKind === 'signed-out' ? '/start' : to}>
              {icon}
              <div>
                <h2 className="font-display">{title}</h2>
                <p>{body}</p>
              </div>
              <ArrowRight />
            </Link>
          ))}
        </section>
        <SiteSection
          data-marketing-section="how-it-works"
          titleId="how-it-works"
          label="Simple from the start"
          title="How Tovera works"
          lead="Plan meaningful presents without juggling notes, shopping links or separate budgets."
        >
          <ol className="guide-steps landing-steps">
            {LANDING_STEPS.map(({ number, title, text, drawing }) => (
              <li key={number}>
                {drawing}
                <span className="font-display">{number}</span>
                <div>
                  <h3 className="font-display">{title}</h3>
                  <p>{text}</p>
                </div>
              </li>
            ))}
          </ol>
        </SiteSection>
        <GiftCategoryShowcase />
        <SiteSection
          split
          data-marketing-section="tools"
          titleId="what-you-can-do"
          title="What you can do"
          lead="All the lovely little planning tools, neatly tucked away until you need them."
        >
          <Disclosure summary="Explore the six planning features" icon={<Plus />}>
            <ul className="guide-highlights">
              {LANDING_FEATURES.map(({ icon, title, body }) => (
                <li key={title}>
                  {icon}
                  <div>
                    <h3>{title}</h3>
                    <p>{body}</p>
                  </div>
                </li>
              ))}
            </ul>
          </Disclosure>
        </SiteSection>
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
              {pageExists('/deals/gifts') && (
                <Link to="/deals/gifts" className="text-link">
                  Explore current Christmas gift offers
                </Link>
              )}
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
  const [isWanted, setWanted] = useState(false)
  useEffect(() => setWanted(canShowInstallSection()), [])
  return isWanted && <InstallAppSection />
}

const LANDING_PLAN_LINKS = [
  { to: '/christmas', icon: <TreePine />, title: 'Christmas', body: 'Plan a calmer Christmas' },
  { to: '/birthdays', icon: <Cake />, title: 'Birthdays', body: 'Never miss a birthday' },
  { to: '/wishlist', icon: <Heart />, title: 'My Wishlist', body: 'Save ideas for yourself' },
] as const

const LANDING_STEPS = [
  {
    number: '01',
    title: 'Start your planner',
    text: 'Choose Christmas, birthdays or your own wishlist.',
    drawing: plannersDrawing,
  },
  {
    number: '02',
    title: 'Save lovely ideas',
    text: 'Add people, discover gifts and keep every idea together.',
    drawing: ideasDrawing,
  },
  {
    number: '03',
    title: "See what's sorted",
    text: 'Track spending, gifts to buy and presents already bought.',
    drawing: sortedDrawing,
  },
]

const LANDING_FEATURES = [
  { icon: <Users />, title: 'People & preferences', body: 'Keep everything in one place' },
  { icon: <Lightbulb />, title: 'Gift ideas', body: 'Save ideas as you find them' },
  { icon: <Search />, title: 'Gift Finder', body: 'Find the right gift faster' },
  { icon: <WalletCards />, title: 'Budgets', body: 'Stay on track' },
  { icon: <PackageCheck />, title: 'Wrapping', body: 'See what is ready to wrap' },
  { icon: <ListChecks />, title: 'Next steps', body: 'See what matters now' },
]

const guides: SiteLink[] = [
  ['How to organise Christmas gifts', '/guides/christmas-gift-planner'],
  ['Plan a Christmas gift budget', '/guides/christmas-budget-planner'],
  ['Organise birthday gift ideas', '/guides/birthday-gift-planner'],
]

const legal: SiteLink[] = [
  ['Shops', '/shops'],
  ['Deals & Offers', '/deals/gifts'],
  ['Newsletter', '/newsletter'],
  ['Privacy', '/privacy'],
  ['Data Use', '/data-use'],
  ['Terms', '/terms'],
  ['Help & support', '/support'],
]

const webApplicationStructuredData = () => ({
  '@context': 'https://schema.org',
  '@type': 'WebApplication',
  name: 'Tovera',
  url: publicUrl('/'),
  description: LANDING_DESCRIPTION,
  applicationCategory: 'LifestyleApplication',
  operatingSystem: 'Web',
})
