/*
 * Offers one checkbox for each entry of `PARTY_CHECKLIST_ITEMS`. State and toggling both come from
 * `usePartyChecklist`, so a label is struck through as soon as it is pressed. With `readOnly` the
 * boxes are disabled but still show what was ticked.
 */
import { Checkbox } from '~/app/ui/choices/checkbox'
import type { PartyPlannerProps } from './party-planner'
import { PARTY_CHECKLIST_ITEMS } from './party-words'
import { usePartyChecklist } from './use-party-checklist'

export function PartyChecklist(props: PartyPlannerProps) {
  const { isDone, toggle } = usePartyChecklist(props)
  return (
    <section>
      <p className="text-support text-muted-foreground">Party checklist</p>
      <h2 className="font-display text-section">Things to sort</h2>
      <ul className="party-checklist">
        {Object.entries(PARTY_CHECKLIST_ITEMS).map(([key, label]) => (
          <li key={key}>
            <Checkbox checked={isDone(key)} disabled={props.readOnly} onChange={() => toggle(key)}>
              {isDone(key) ? <s>{label}</s> : label}
            </Checkbox>
          </li>
        ))}
      </ul>
    </section>
  )
}
