/*
 * Shows the primary slot up front and puts the other filled slots behind a disclosure, followed by
 * the organising guide for the same summary. HorizonSlots draws both lists, so a slot has the same
 * markup in either place. Whether Focus mode is on isn't read here: the texts for both views are
 * rendered and carry data attributes that tell them apart.
 */
import { Disclosure } from '~/app/ui/page/disclosure'
import { HORIZON_SLOTS, type HorizonSlot, type HorizonSummary, primarySlot } from './horizon'
import { OrganisingGuide } from './organising-guide'
import './planning-horizon-slots.css'

interface PlanningHorizonProps {
  id: string
  summary: HorizonSummary
}

/** Names one person to think about now, and keeps the others for later. */
export function PlanningHorizon({ id, summary }: PlanningHorizonProps) {
  const primary = primarySlot(summary)
  // Slots without anybody are left out, and with none left the disclosure goes altogether. If now
  // is empty while next and later are filled, primary is next and this holds later alone.
  const others = HORIZON_SLOTS.filter((slot) => slot !== primary && summary[slot])
  return (
    <section id={id} aria-labelledby={`${id}-heading`} data-planning-horizon data-calm-home-supporting>
      <p className="text-support text-muted-foreground">Your plan</p>
      <h2 id={`${id}-heading`} className="font-display text-section">
        One thing at a time
      </h2>
      <p data-focus-mode-standard className="text-small text-muted-foreground">
        Start with this. The rest can wait until you want it.
      </p>
      <p data-focus-mode-only className="text-small text-muted-foreground">
        Only your current priority is shown while Focus mode is on.
      </p>
      <HorizonSlots slots={[primary]} summary={summary} />
      {others.length > 0 && (
        <div data-focus-mode-standard>
          <Disclosure summary="Show more planning">
            <HorizonSlots slots={others} summary={summary} />
          </Disclosure>
        </div>
      )}
      <OrganisingGuide summary={summary} />
    </section>
  )
}

function HorizonSlots({ slots, summary }: { slots: HorizonSlot[]; summary: HorizonSummary }) {
  return (
    <ul data-planning-horizon-slots>
      {slots.map((slot) => {
        // The empty text is needed when no slot holds anybody: primarySlot then answers now, and
        // that slot is null. The other slots were filtered to filled ones before they got here.
        const { title, detail } = summary[slot] ?? slotTexts[slot].empty
        return (
          <li key={slot} data-horizon-slot={slot}>
            <span data-horizon-label>{slotTexts[slot].label}</span>
            <span data-horizon-title className="font-display text-tile">
              {title}
            </span>
            <span data-horizon-detail>{detail}</span>
          </li>
        )
      })}
    </ul>
  )
}

/**
 * Worded apart from the steps of the organising guide, so changing a text here leaves the guide's
 * text as it was.
 */
const slotTexts = {
  now: { label: 'Now', empty: { title: 'Nothing waiting here', detail: 'Your current plan is clear.' } },
  next: {
    label: 'Next',
    empty: { title: 'Nothing queued next', detail: 'Nothing else needs your attention just now.' },
  },
  later: {
    label: 'Later',
    empty: { title: 'Nothing queued for later', detail: 'Nothing else is planned for later just now.' },
  },
}
