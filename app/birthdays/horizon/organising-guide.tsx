/*
 * Shows the three horizon slots as a numbered list inside a details element, so the browser opens
 * and closes it without any state here. A slot without anybody keeps its place, with its own
 * wording and a data attribute that marks it as empty. The primary step is marked too, and matches
 * the slot that PlanningHorizon puts first, as both ask primarySlot about the same summary.
 */
import { buildOrganisingSteps, type HorizonSummary, primarySlot } from './horizon'

/** The same people as a plain order to work through. */
export function OrganisingGuide({ summary }: { summary: HorizonSummary }) {
  const primary = primarySlot(summary)
  return (
    <details data-organising-guide className="disclosure">
      <summary>
        <span>
          Help me get organised
          <small>Show a simple order using the plan already here.</small>
        </span>
        <span data-when="closed">Show</span>
        <span data-when="open">Hide</span>
      </summary>
      <p data-focus-mode-standard>Start with the first item. You can leave the rest until you get there.</p>
      <p data-focus-mode-only>Focus mode is keeping this to your current priority only.</p>
      <ol aria-label="Simple organising order">
        {buildOrganisingSteps(summary).map(({ key, label, item, isEmpty }, place) => (
          <li
            key={key}
            data-organising-guide-step={key}
            data-organising-guide-empty={isEmpty}
            data-organising-guide-primary={key === primary}
          >
            <b className="font-display text-section">{place + 1}</b>
            <span>{label}</span>
            <strong>{item.title}</strong>
            <span>{item.detail}</span>
          </li>
        ))}
      </ol>
    </details>
  )
}
