/*
 * Lays out a public page for people who want to talk about Tovera: ways to take part, ready-made
 * wording, rules for honest claims and privacy, and links to the guides. The markup is in
 * CommunityPage, while the longer lists of texts stand as constants at the end and are mapped into
 * it on render. Rules draws the two lists of rules side by side in the code with different icons.
 * There is no state, no form and no request here, which agrees with what the page promises its
 * readers.
 */
import { Link } from '@tanstack/react-router'
import {
  CircleCheck,
  EyeOff,
  Gift,
  HeartHandshake,
  Lightbulb,
  MessageCircleHeart,
  Package,
  ShieldCheck,
} from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { Bow } from '~/app/ui/shapes/bow'
import { type SiteLink, SiteLinks, SiteNavigation } from '../site-links'
import { ParcelLabel, SiteHeader, SiteSection } from '../site-parts'
import { TiedTag } from '../tied-tag'
import './community-page.css'

/**
 * Sections are labelled by their headings through ids such as creator-kit and honest-claims, so
 * each id has to be unique on the page. The button to start a gift list appears in the header and
 * again in the closing band, and both lead to the same place, so a change of address has to be
 * made twice.
 */
export function CommunityPage() {
  return (
    <div className="tov-boutique-information">
      <SiteHeader>
        <Button asChild size="sm" variant="secondary">
          <Link to="/christmas">Start my gift list</Link>
        </Button>
      </SiteHeader>
      <main id="main-content" tabIndex={-1}>
        <div className="parcel paper-hero">
          <nav aria-label="Breadcrumb" className="paper-hero-bar">
            <Link to="/">Home</Link>
            <span aria-hidden>/</span>
            <span aria-current="page">Creator &amp; community</span>
          </nav>
          <Bow />
          <div className="paper-hero-text">
            <p className="site-eyebrow">
              <HeartHandshake />
              Creator &amp; community programme
            </p>
            <h1 className="font-display">
              Share useful <span className="lg:whitespace-nowrap">gift-planning</span> ideas without the hard
              sell.
            </h1>
            <p className="paper-hero-lead">
              Plain facts and ready-made descriptions for showing how Tovera helps people plan presents.
            </p>
            <p className="paper-hero-support">
              This page is open to everyone. There is no application, no waitlist and no form to fill in.
            </p>
          </div>
          <TiedTag />
        </div>
        <SiteSection
          titleId="ways-to-take-part"
          label="Ways to take part"
          title="Make the useful part of gift planning easier to see."
        >
          <ul className="community-ways">
            {ways.map(({ icon, title, body }) => (
              <li key={title}>
                {icon}
                <h3 className="font-display">{title}</h3>
                <p>{body}</p>
              </li>
            ))}
          </ul>
        </SiteSection>
        <SiteSection
          split
          titleId="creator-kit"
          icon={<Package />}
          title="Creator kit"
          lead="Words you can use as they are. The core promise means that Tovera keeps what you saved. It can't remember what it was never given."
        >
          <ParcelLabel items={creatorKit} />
        </SiteSection>
        <div className="site-page site-section community-rules">
          <Rules id="honest-claims" title="Keep claims honest" icon={<CircleCheck />} rules={honestClaims} />
          <Rules
            id="privacy-before-posting"
            title="Protect privacy before posting"
            icon={<ShieldCheck />}
            mark={<EyeOff />}
            rules={privacyBeforePosting}
          />
        </div>
        <SiteSection
          split
          titleId="transparency"
          label="Transparency"
          title="Say clearly when a material relationship exists."
        >
          <p className="community-text">
            If you have a material relationship with Tovera, say so in the way the rules that apply to you
            require. This page promises no payment, free products, commission, referral rewards, sponsorship
            or place in a paid programme.
          </p>
        </SiteSection>
        <SiteSection
          split
          titleId="planning-resources"
          label="Planning resources"
          title="Start with something useful to share."
        >
          <div className="community-text">
            <p>The public guides are yours to refer to. They need no access to anyone's private plan.</p>
            <SiteLinks look="chips" links={resources} />
          </div>
        </SiteSection>
        <section aria-labelledby="community-closing" className="parcel closing-band">
          <div>
            <h2 id="community-closing" className="font-display">
              Show the product by using the product.
            </h2>
            <p>Start small, keep examples truthful and share only your own details.</p>
          </div>
          <Button asChild size="lg" variant="secondary">
            <Link to="/christmas">Start my gift list</Link>
          </Button>
        </section>
      </main>
      <footer className="site-page community-footer">
        <p>
          <b className="font-display">Tovera</b>
          Gift planning that remembers the details for you.
        </p>
        <SiteNavigation label="Community legal links" links={legal} />
      </footer>
    </div>
  )
}

interface RulesProps {
  /**
   * Goes on the heading and is what the section is labelled by, so it must differ from the other
   * ids on the page.
   */
  id: string
  title: string
  /**
   * Stands beside the heading, and also before each rule when no mark is given.
   */
  icon: ReactNode
  /** Leads each rule. */
  mark?: ReactNode
  /**
   * The texts double as React keys, so a list may not hold the same rule twice.
   */
  rules: string[]
}

/**
 * The default for mark reads icon from the same props, which works because icon is taken out
 * before it. The honest claims pass no mark and so get the tick both beside the heading and before
 * each rule. The privacy rules pass one, and get a shield at the heading and a crossed-out eye
 * before each rule.
 */
function Rules({ id, title, icon, mark = icon, rules }: RulesProps) {
  return (
    <section aria-labelledby={id}>
      {icon}
      <h2 id={id} className="font-display">
        {title}
      </h2>
      <ul className="site-ticks">
        {rules.map((rule) => (
          <li key={rule}>
            {mark}
            {rule}
          </li>
        ))}
      </ul>
    </section>
  )
}

/**
 * Cards in the order they are shown, with the title as key, so titles must differ. The icons are
 * ready-made elements, created once when the module loads and placed as they are on every render.
 */
const ways = [
  {
    icon: <Gift />,
    title: 'Show a real planning workflow',
    body: 'Save an idea, set a budget or take a present from bought to wrapped.',
  },
  {
    icon: <Lightbulb />,
    title: 'Teach one useful planning idea',
    body: 'Share one tip and point to the Christmas, birthday or general guide.',
  },
  {
    icon: <MessageCircleHeart />,
    title: 'Share an honest product view',
    body: 'Say what Tovera does and where it fits. Promise no results.',
  },
]

/**
 * Wording for others to copy, shown as label and detail on the parcel label. The core promise is
 * the same sentence that stands in the page's footer, and the lead of the section explains what it
 * means, so the three should be changed together.
 */
const creatorKit = [
  { label: 'Product', detail: 'Tovera' },
  { label: 'Category', detail: 'Gift planner / gift planning' },
  { label: 'Core promise', detail: 'Gift planning that remembers the details for you.' },
  {
    label: 'Useful examples',
    detail:
      'Gift Inbox, Gift Finder, people and preferences, budgets, buying progress, wrapping, hiding places, receipts and returns, Christmas and Birthday planning.',
  },
]

/**
 * Limits on what others may say of the product. The page's own texts are read next to them, so new
 * wording elsewhere on the page should keep to these limits too.
 */
const honestClaims = [
  'Speak only of features you can show.',
  "Make no medical claims about ADHD. Tovera doesn't prevent, diagnose, treat or cure it.",
  "Don't promise stress-free gifting, perfect gifts or that nobody will ever be forgotten.",
  "Don't suggest that private plans are published or shared automatically.",
]

/**
 * The creator kit names hiding places, receipts and returns as features to talk about. The rule
 * here is about real ones, which could spoil a surprise or expose somebody's details.
 */
const privacyBeforePosting = [
  'Use example data, your own, or data you may share.',
  "Keep other people's preferences, contact and personal details out.",
  "Don't give away a surprise, a hiding place, a receipt or a return.",
  'Crop or cover screenshots and recordings of private plans.',
]

/**
 * Each entry is a pair, first the words shown and then the address, and the order matters because
 * nothing names the two parts. These are public guides, as the text above them says that no access
 * to a private plan is needed.
 */
const resources: SiteLink[] = [
  ['Christmas gift planner', '/guides/christmas-gift-planner'],
  ['Birthday gift planner', '/guides/birthday-gift-planner'],
  ['Gift planning guide', '/guides/gift-planning-guide'],
]

/**
 * Shown in the footer as a navigation with its own label, which lets screen readers tell it from
 * the breadcrumb at the top.
 */
const legal: SiteLink[] = [
  ['Privacy Policy', '/privacy'],
  ['Data Use', '/data-use'],
  ['Terms of Use', '/terms'],
]
