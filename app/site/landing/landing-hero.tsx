/*
 * Draws the top of the landing page: the promise, the main button and a picture of the lists. What
 * the button says and does comes in through `cta` and `openLists`, so the hero keeps no state and
 * reads no user itself.
 */
import { Link } from '@tanstack/react-router'
import { ArrowRight } from 'lucide-react'
import { Button } from '~/app/ui/button'
import type { landingCtaFor } from './landing-cta'
import { MyListsPreview } from './my-lists-preview'
import './landing-hero.css'

interface LandingHeroProps {
  /**
   * Taken from `landingCtaFor`, so a change there shows up here as a type error. Testing
   * `visitorKind` for 'signed-out' narrows `primaryTo` to '/start'.
   */
  cta: ReturnType<typeof landingCtaFor>
  /**
   * Runs for guests and permanent users. A signed-out visitor gets a real link instead, as that
   * target is known beforehand.
   */
  openLists: () => void
}

export function LandingHero({ cta, openLists }: LandingHeroProps) {
  return (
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
          Beautifully organise Christmas presents, birthday surprises and thoughtful little gift ideas. Save
          your wishes, set your budgets and share lists with the people you love, all in one lovely place.
        </p>
        <div className="landing-actions">
          {cta.visitorKind === 'signed-out' ? (
            <Button asChild size="lg">
              <Link to={cta.primaryTo}>
                {cta.primaryLabel}
                <ArrowRight />
              </Link>
            </Button>
          ) : (
            <Button size="lg" onClick={openLists}>
              {cta.primaryLabel}
              <ArrowRight />
            </Button>
          )}
          {cta.showLogin && (
            <Link to="/login" className="text-link">
              I already have an account
            </Link>
          )}
        </div>
      </div>
      <MyListsPreview />
    </section>
  )
}
