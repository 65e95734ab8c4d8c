/*
 * Lays out the Christmas budget guide, from the hero with its sample card down to the call to
 * register and the further links. The article's own words come from `content`; section titles, the
 * hero's lead, the links and the card's amounts are written here. The two have to agree, though
 * nothing checks it, so a change to the article's figures or its number of steps needs a look at
 * this layout too. It keeps no state and works out no amounts.
 */
import { Link } from '@tanstack/react-router'
import { ArrowRight, CircleCheck, Gift, Heart, Mail, WalletCards } from 'lucide-react'
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { Disclosure } from '~/app/ui/page/disclosure'
import { Bow } from '~/app/ui/shapes/bow'
import { type SiteLink, SiteLinks } from '../site-links'
import { ParcelLabel, SiteHeader, SiteSection, StructuredData } from '../site-parts'
import type { GuideContent, GuideStructuredData } from './guide-content'
import { Breadcrumb, GuideHighlights, GuideSteps, PrivacyNote } from './guide-parts'
import './christmas-budget-guide-layout.css'

interface ChristmasBudgetGuideLayoutProps {
  content: GuideContent
  /**
   * Goes only to `StructuredData`. It is not derived from `content` here, so the caller has to
   * keep the two in step.
   */
  structuredData: GuideStructuredData
}

/**
 * Much of the fixed wording is about Christmas budgets, so content of another guide would fit by
 * its type but not by its sense. The title "Three easy steps" needs three entries in
 * `content.steps`. Each question is also the key of its `Disclosure`, so no two may be worded
 * alike.
 */
export function ChristmasBudgetGuideLayout({ content, structuredData }: ChristmasBudgetGuideLayoutProps) {
  // Without an example its whole section drops out. The hero's link to `#budget-example` is drawn
  // either way, so it has a target only if `content` brings an example.
  const { example } = content
  // Ids hold the page together. The skip link names the id of `main`, whose `tabIndex` of -1 lets
  // it take the focus without becoming a stop for the Tab key. The hero and the closing band get
  // their names from the headings that `aria-labelledby` points to, so an id has to change in both
  // places.
  return (
    <div className="budget-guide">
      <StructuredData data={structuredData} />
      <a href="#christmas-budget-content" className="budget-skip-link">
        Skip to Christmas budget guide
      </a>
      <SiteHeader label="Tovera home">
        <Button asChild size="sm" variant="secondary">
          <Link to="/register">Start my gift list</Link>
        </Button>
      </SiteHeader>
      <main id="christmas-budget-content" tabIndex={-1}>
        <div className="parcel paper-hero">
          <Breadcrumb />
          <Bow />
          <section aria-labelledby="christmas-budget-title" className="budget-hero">
            <div className="paper-hero-text">
              <p className="site-eyebrow">{content.eyebrow}</p>
              <h1 id="christmas-budget-title" className="font-display">
                {content.title}
              </h1>
              <p className="paper-hero-lead">
                Choose a total, give each person a share and see what is left as you buy.
              </p>
              <div className="paper-hero-actions">
                <Button asChild>
                  <Link to="/register">
                    Plan my Christmas gifts
                    <ArrowRight />
                  </Link>
                </Button>
                <Button asChild variant="outline">
                  <a href="#budget-example">See an example budget</a>
                </Button>
              </div>
              <p className="budget-yours">
                <Heart />
                Your budget. Your people. Your choice.
              </p>
            </div>
            <BudgetCard />
          </section>
        </div>
        <SiteSection
          split
          titleId="budget-intro-title"
          label="A little less to juggle"
          title="A thoughtful Christmas starts with a plan."
        >
          <div className="budget-intro">
            <p>{content.intro}</p>
            <aside aria-label="How much to spend">
              <b>There is no perfect amount to spend.</b> {content.supporting}
            </aside>
          </div>
        </SiteSection>
        <SiteSection
          titleId="budget-steps-title"
          label="How it works"
          title="Three easy steps to feel organised"
          lead="Start small. You can always change your plans along the way."
        >
          <GuideSteps steps={content.steps} />
        </SiteSection>
        <SiteSection
          split
          titleId="budget-features-title"
          label="All in one place"
          title="Keep the details, lose the overwhelm"
        >
          <GuideHighlights highlights={content.highlights} icon={(at) => highlightIcons[at] ?? <Gift />} />
        </SiteSection>
        {example && (
          <SiteSection
            split
            id="budget-example"
            titleId="budget-example-title"
            label="Made-up numbers, helpful idea"
            title={example.heading}
            lead={example.intro}
          >
            <div>
              <ParcelLabel items={example.items} />
              <p className="site-note">Remember unpaid orders, postage and wrapping before spending more.</p>
            </div>
          </SiteSection>
        )}
        <SiteSection
          split
          titleId="budget-faq-title"
          label="Good to know"
          title="Christmas budgeting questions"
          lead="A few helpful answers, whenever you need them."
        >
          <div className="budget-questions">
            {content.questions.map(({ question, answer }) => (
              <Disclosure key={question} summary={question}>
                <p>{answer}</p>
              </Disclosure>
            ))}
          </div>
        </SiteSection>
        <section aria-labelledby="budget-cta-title" className="parcel closing-band">
          <div>
            <Gift />
            <h2 id="budget-cta-title" className="font-display">
              {content.ctaTitle}
            </h2>
            <p>{content.ctaBody}</p>
          </div>
          <Button asChild variant="secondary">
            <Link to="/register">
              Start my gift list
              <ArrowRight />
            </Link>
          </Button>
        </section>
        <nav aria-label="More gift planning guides" className="site-page site-section" data-split>
          <div className="site-intro">
            <h2 className="font-display">Explore more gift planning guides</h2>
          </div>
          <SiteLinks look="rows" links={furtherLinks} />
        </nav>
        <PrivacyNote promise="You choose what to save and share." read="Read our" />
      </main>
    </div>
  )
}

/** The same made-up budget as in the article. */
function BudgetCard() {
  // The amounts are plain text: 90 − 61 = 29. They stand in the total, in the list and once more
  // in the label of the bar, which is all a screen reader gets of it, so all of them change
  // together. The bar's inner `div` carries no value: its length, about 68% for £61 of £90, has to
  // come from the styles.
  return (
    <aside aria-label="Illustrative Christmas gift budget example" className="budget-card">
      <div className="example-card-top">
        <p>
          <WalletCards />
          My Christmas budget
        </p>
        <Badge variant="outline">Example</Badge>
      </div>
      <p>Total gift budget</p>
      <p className="budget-total font-display">£90</p>
      <div
        role="img"
        aria-label="Example: £61 spent from £90, leaving £29 unspent"
        className="ribbon budget-bar"
      >
        <div />
      </div>
      <dl>
        <div>
          <dt>Spent</dt>
          <dd className="font-display">£61</dd>
        </div>
        <div>
          <dt>Unspent</dt>
          <dd className="font-display">£29</dd>
        </div>
      </dl>
      <p>Fictional amounts. Unspent excludes unpaid orders and other costs.</p>
    </aside>
  )
}

/**
 * Matched to the highlights by position alone: the purse stands beside the first, the tick beside
 * the fourth. Whoever reorders the highlights has to reorder these. A fifth highlight would ask
 * for index 4, find nothing and get the `Gift` that the caller falls back to.
 */
const highlightIcons = [
  <WalletCards key="budget" />,
  <Gift key="presents" />,
  <Mail key="extras" />,
  <CircleCheck key="done" />,
]

/**
 * Pairs of a label and a path, shown as rows in this order. The paths are written out by hand, so
 * a guide that moves has to be changed here too.
 */
const furtherLinks: SiteLink[] = [
  ['Christmas gift planner', '/guides/christmas-gift-planner'],
  ['Christmas present tracker', '/guides/christmas-present-tracker'],
  ['Gift budget tracker', '/guides/gift-budget-tracker'],
  ['Free wishlist maker', '/guides/wishlist-maker'],
  ['Explore gift deals', '/deals/gifts'],
]
