/*
 * Renders the plan cards as links from one constant table, then adds the events link after them. A
 * click on a card that has a planning mode stores that mode as well as following the link, so the
 * page behind it and the stored mode agree. The tone is handed to the stylesheet through data-plan
 * and also decides which card gets extra decoration.
 */
import { Link } from '@tanstack/react-router'
import { MyEventsFeatureLink } from '~/app/events/access/my-events-feature-link'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { Balloons } from '~/app/ui/shapes/balloons'
import './plan-cards.css'

/**
 * `as const` keeps the literal types, so `to` and `mode` are checked against what Link and
 * setPlanningMode accept. `to` doubles as the React key and must stay unique. A null mode, as on
 * the wishlist, leaves the stored planning mode as it was.
 */
const PLAN_CARDS = [
  {
    to: '/christmas',
    tone: 'christmas',
    mode: 'christmas',
    title: 'Christmas',
    description: 'Presents, budgets & wrapping',
    emoji: '🎄',
  },
  {
    to: '/birthdays',
    tone: 'birthday',
    mode: 'birthday',
    title: 'Birthdays',
    description: 'Never miss a special day',
    emoji: '🎂',
  },
  {
    to: '/wishlist',
    tone: 'wishlist',
    mode: null,
    title: 'My Wishlist',
    description: 'Your own little wish list',
    emoji: '💝',
  },
] as const

/** The plans there are, each in its own paper: the two planners as parcels. */
export function PlanCards() {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a fieldset is for controls
    <div role="group" aria-label="Your plans" className="plan-cards">
      {PLAN_CARDS.map(({ to, tone, mode, title, description, emoji }) => (
        <Link
          key={to}
          to={to}
          className={tone === 'christmas' ? 'parcel' : undefined}
          data-plan={tone}
          onClick={() => mode && setPlanningMode(mode)}
        >
          <span>{emoji}</span>
          <strong className="font-display text-tile">{title}</strong>
          {description}
          {tone === 'birthday' && <Balloons />}
        </Link>
      ))}
      <MyEventsFeatureLink appearance="all-plans" />
    </div>
  )
}
