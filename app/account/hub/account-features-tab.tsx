/*
 * Draws the Features tab: the concierge card and the events link, then a grid of links for each
 * group in FEATURE_DIRECTORY. A new tool needs an entry there and no change here.
 */
import { Link } from '@tanstack/react-router'
import { GiftingConciergeCard } from '~/app/discovery/concierge/gifting-concierge-card'
import { MyEventsFeatureLink } from '~/app/events/access/my-events-feature-link'
import { getPlanningMode } from '~/app/planning/plans/planning-mode'
import { Section } from '~/app/ui/page/section'
import { FEATURE_DIRECTORY } from './feature-directory'

export function AccountFeaturesTab() {
  // The path is the key of a tool, so it may occur once in a group. The planning mode is read
  // afresh at each render.
  return (
    <>
      <header>
        <p className="text-support text-muted-foreground">Features</p>
        <h2 className="font-display text-empty">Everything you can do</h2>
      </header>
      <GiftingConciergeCard occasion={getPlanningMode()} />
      <MyEventsFeatureLink />
      {FEATURE_DIRECTORY.map(({ title, tools }) => (
        <Section key={title} title={title}>
          <ul className="tool-grid">
            {tools.map(({ label, description, to, Icon }) => (
              <li key={to}>
                <Link to={to}>
                  <Icon />
                  <strong>{label}</strong>
                  <span>{description}</span>
                </Link>
              </li>
            ))}
          </ul>
        </Section>
      ))}
    </>
  )
}
