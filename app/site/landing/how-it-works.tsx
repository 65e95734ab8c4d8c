/*
 * Explains Tovera in three illustrated steps, drawn from a fixed list and styled with the same
 * guide-steps class as the guides.
 */
import { SiteSection } from '../site-parts'
import { ideasDrawing, plannersDrawing, sortedDrawing } from './step-drawings'
import './how-it-works.css'

/**
 * Reads LANDING_STEPS while rendering, by which time the constant further down has its value.
 */
export function HowItWorks() {
  return (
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
  )
}

/**
 * The numbers are written by hand, whereas GuideSteps counts its own. They are also the React
 * keys, so a new or moved step needs the others renumbered, without a number used twice. A drawing
 * is placed in the list item as it is and is not called as a component.
 */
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
