/*
 * Lays out a whole guide from its content: hero, highlights, steps, an optional example,
 * questions, links and a closing call to action. The guides supply words and structured data, and
 * the order and the section headings are fixed here, so they are the same for each guide. One
 * flag, wishlistSignup, switches the page between inviting people to a gift list and inviting them
 * to a wishlist. The call to action appears three times, in the header, the hero and the closing
 * band, and GuideCta keeps the three alike.
 */
import { Link } from '@tanstack/react-router'
import { CircleCheck } from 'lucide-react'
import type { ComponentProps } from 'react'
import { Button } from '~/app/ui/button'
import { Bow } from '~/app/ui/shapes/bow'
import { type SiteLink, SiteLinks } from '../site-links'
import { ParcelLabel, SiteHeader, SiteSection, StructuredData } from '../site-parts'
import { TiedTag } from '../tied-tag'
import type { GuideContent, GuideStructuredData } from './guide-content'
import { Breadcrumb, GuideHighlights, GuideSteps, PrivacyNote } from './guide-parts'
import { IllustrativeWishlistPreview } from './illustrative-wishlist-preview'

interface SeoAcquisitionPageProps {
  content: GuideContent
  /**
   * The return type of buildGuideStructuredData, so a guide gets this value by calling that
   * function instead of writing the graph by hand.
   */
  structuredData: GuideStructuredData
  /** Invites people to keep a wishlist of their own instead of a gift list. */
  wishlistSignup?: boolean
}

/**
 * The flag changes four things: the data attribute on the outer element, the target and words of
 * the buttons, the picture in the hero, and whether the chips are shown. The attribute is an empty
 * string when the flag is set, which React writes out, and undefined when it is not, which React
 * leaves off. A selector can therefore test for its presence alone. The ids guide-title and
 * guide-closing are what aria-labelledby points to, so each pair has to change together.
 */
export function SeoAcquisitionPage({ content, structuredData, wishlistSignup }: SeoAcquisitionPageProps) {
  // Undefined for a guide without an example. The section and its heading are then skipped as a
  // whole, and no empty label is drawn.
  const { example } = content
  return (
    <div className="tov-boutique-public-guide" data-wishlist-landing={wishlistSignup ? '' : undefined}>
      <StructuredData data={structuredData} />
      <SiteHeader>
        <Button asChild size="sm" variant="secondary">
          <GuideCta wishlistSignup={wishlistSignup} />
        </Button>
      </SiteHeader>
      <main id="main-content" tabIndex={-1}>
        <div className="parcel paper-hero">
          <Breadcrumb />
          <Bow />
          <section aria-labelledby="guide-title" className="wl-hero">
            <div className="paper-hero-text">
              <p className="site-eyebrow">{content.eyebrow}</p>
              <h1 id="guide-title" className="font-display">
                {content.title}
              </h1>
              <p className="paper-hero-lead">{content.intro}</p>
              <p className="paper-hero-support">{content.supporting}</p>
              <div className="paper-hero-actions">
                <Button asChild>
                  <GuideCta wishlistSignup={wishlistSignup} />
                </Button>
                <Button asChild variant="outline">
                  <Link to="/">See how Tovera works</Link>
                </Button>
              </div>
            </div>
            {wishlistSignup ? <IllustrativeWishlistPreview /> : <TiedTag />}
          </section>
        </div>
        <SiteSection
          split
          titleId="what-you-can-keep"
          label="Keep the useful details together"
          title="A gift plan you can come back to."
        >
          <GuideHighlights highlights={content.highlights} icon={() => <CircleCheck />} />
        </SiteSection>
        <SiteSection titleId="guide-steps" label="A simple way to plan" title="Start with what matters now.">
          <GuideSteps steps={content.steps} />
        </SiteSection>
        {example && (
          <SiteSection split titleId="planning-example" title={example.heading} lead={example.intro}>
            <ParcelLabel items={example.items} />
          </SiteSection>
        )}
        <SiteSection split titleId="questions" label="Useful to know" title="Questions before you start.">
          <div className="guide-answers">
            {content.questions.map(({ question, answer }) => (
              <div key={question}>
                <h3>{question}</h3>
                <p>{answer}</p>
              </div>
            ))}
          </div>
        </SiteSection>
        {!wishlistSignup && (
          <nav aria-label="Gift planning guides" className="site-page">
            <SiteLinks look="chips" links={inlineLinks} />
          </nav>
        )}
        <section aria-labelledby="guide-closing" className="parcel closing-band">
          <div>
            <h2 id="guide-closing" className="font-display">
              {content.ctaTitle}
            </h2>
            <p>{content.ctaBody}</p>
          </div>
          <Button asChild variant="secondary">
            <GuideCta wishlistSignup={wishlistSignup} />
          </Button>
        </section>
        <nav aria-label="More gift planning guides" className="site-page site-section" data-split>
          <div className="site-intro">
            <h2 className="font-display">More gift planning guides</h2>
          </div>
          <SiteLinks look="rows" links={furtherLinks} />
        </nav>
        <PrivacyNote promise="You choose what to save and what to share." read="Read the" />
      </main>
    </div>
  )
}

/**
 * Takes wishlistSignup out and spreads the rest onto the Link. The spread matters because the
 * component stands inside a Button with asChild: props handed down to it, such as a class name,
 * would otherwise stop here and never reach the anchor. The words between the tags win over any
 * children passed in. For a wishlist, the link carries /wishlist in the search parameter redirect;
 * a gift list leads straight to /christmas.
 */
function GuideCta({ wishlistSignup, ...props }: { wishlistSignup?: boolean } & ComponentProps<'a'>) {
  return wishlistSignup ? (
    <Link to="/register" search={{ redirect: '/wishlist' }} {...props}>
      Create My Free Wishlist
    </Link>
  ) : (
    <Link to="/christmas" {...props}>
      Start my gift list
    </Link>
  )
}

/**
 * Pairs of label and path, in the order given. The component above may use this constant although
 * it is declared later, because it reads it while rendering, when the module has finished loading.
 */
const inlineLinks: SiteLink[] = [
  ['Free wishlist maker', '/guides/wishlist-maker'],
  ['Christmas gift planner', '/guides/christmas-gift-planner'],
  ['Christmas budget planner', '/guides/christmas-budget-planner'],
  ['Christmas present tracker', '/guides/christmas-present-tracker'],
  ['Birthday gift planner', '/guides/birthday-gift-planner'],
  ['General gift planning', '/guides/gift-planning-guide'],
  ['UK gift deals', '/deals/gifts'],
]

/**
 * Shown in both versions of the page, so a visitor to the wishlist guide, who gets no chips, still
 * finds the way to other guides from here.
 */
const furtherLinks: SiteLink[] = [
  ['Christmas gift planner', '/guides/christmas-gift-planner'],
  ['Birthday gift planner', '/guides/birthday-gift-planner'],
  ['Gift planning guide', '/guides/gift-planning-guide'],
  ['Gift budget tracker', '/guides/gift-budget-tracker'],
  ['Gift ideas organiser', '/guides/gift-ideas-organiser'],
]
