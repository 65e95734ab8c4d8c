/*
 * Draws a still picture of the lists page for the hero, with sample tiles in place of anybody's
 * real plans. It takes no props and keeps no state, and nothing in it can be clicked.
 */
import { Badge } from '~/app/ui/badge'
import { Balloons } from '~/app/ui/shapes/balloons'
import { Bow } from '~/app/ui/shapes/bow'
import { BrandIcon } from '~/app/ui/shapes/brand-icon'
import './my-lists-preview.css'

/**
 * `plan` does more than name a tile. It is the React key and the `data-plan` attribute for the
 * styles, and it picks the extras: 'christmas' gets the parcel look, 'birthdays' the balloons, the
 * other two neither.
 */
const LANDING_PREVIEW_TILES = [
  { plan: 'christmas', title: 'Christmas', description: 'Presents & budgets', illustration: '🎄' },
  { plan: 'birthdays', title: 'Birthdays', description: 'Special days', illustration: '🎂' },
  { plan: 'wishlist', title: 'My Wishlist', description: 'Things you love', illustration: '💝' },
  { plan: 'events', title: 'My Events', description: 'More celebrations', illustration: '📅' },
]

/** A picture of the home of one's lists. The ribbons around the parcel cross above it, and the bow lies on it. */
export function MyListsPreview() {
  // With role="img", screen readers announce the label as one picture and skip the text inside. A
  // link or button placed in there would be lost to them.
  return (
    <div className="lists-preview parcel">
      <Bow />
      <div role="img" aria-label="Example My Lists preview, not interactive" className="lists-preview-page">
        <div className="lists-preview-top">
          <BrandIcon width="24" height="24" />
          <span className="font-display">Tovera</span>
          <Badge variant="outline">Illustrative preview</Badge>
        </div>
        <p>Your gift planner</p>
        <p className="lists-preview-title font-display">My Lists</p>
        <p>All your special occasions, in one lovely place</p>
        <div className="lists-preview-tiles">
          {LANDING_PREVIEW_TILES.map(({ plan, title, description, illustration }) => (
            <div key={plan} data-plan={plan} className={plan === 'christmas' ? 'parcel' : undefined}>
              <span>{illustration}</span>
              <b className="font-display">{title}</b>
              {description}
              {plan === 'birthdays' && <Balloons />}
            </div>
          ))}
        </div>
        <p className="lists-preview-pill">Plan a little. Enjoy a lot.</p>
      </div>
    </div>
  )
}
