import { ChevronDown, Pencil } from 'lucide-react'
import { useId, useState } from 'react'
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { describePersonBudget } from './person-budget'
import { shoppingProgress } from './shopping-progress'
import './planning-details.css'

interface PlanningDetailsProps {
  person: Room
  gifts: Item[]
  onEdit: () => void
}

export function PlanningDetails({ person, gifts, onEdit }: PlanningDetailsProps) {
  const id = useId()
  const [open, setOpen] = useState(true)
  return (
    <>
      <button
        type="button"
        data-person-details-toggle
        aria-expanded={open}
        aria-controls={id}
        onClick={() => setOpen(!open)}
      >
        <span>
          Planning details
          <small>Profile, progress, budget & sharing</small>
        </span>
        <ChevronDown />
      </button>
      {open && (
        <div id={id} className="person-details">
          <ProfileNote name={person.name} onEdit={onEdit} />
          <ProgressPanel name={person.name} gifts={gifts} />
          <BudgetPanel person={person} gifts={gifts} />
        </div>
      )}
    </>
  )
}

function ProfileNote({ name, onEdit }: { name: string; onEdit: () => void }) {
  return (
    <div data-person-profile-panel>
      <button type="button" onClick={onEdit}>
        <strong>Recipient profile</strong>
      </button>
      <Button variant="ghost" size="icon" aria-label={`Edit ${name}'s profile`} onClick={onEdit}>
        <Pencil />
      </Button>
    </div>
  )
}

function ProgressPanel({ name, gifts }: { name: string; gifts: Item[] }) {
  const progress = shoppingProgress(gifts)
  return (
    <>
      {progress.isSorted && (
        <div role="status" className="person-sorted" data-ready={progress.isChristmasReady || undefined}>
          <strong>
            {progress.isChristmasReady ? `✨ ${name} is Christmas-ready` : `✓ ${name} is sorted`}
          </strong>
          <span>
            {progress.isChristmasReady
              ? 'Every planned gift is bought and your gifts are wrapped.'
              : 'Every planned gift is now bought.'}
          </span>
        </div>
      )}
      <div data-person-progress-panel>
        <div className="person-figure">
          <h2>Shopping progress</h2>
          <p className="font-display text-section" data-person-progress-value>
            {progress.percent}%
          </p>
        </div>
        <Ribbon label="Shopping progress" value={progress.percent} data-person-progress-fill />
        <div className="person-figure-notes">
          <p>
            {progress.bought} of {progress.planned} planned gifts bought
          </p>
          {progress.bought > 0 && (
            <p>
              {progress.delivered} delivered · {progress.wrapped} wrapped
            </p>
          )}
        </div>
      </div>
    </>
  )
}

function BudgetPanel({ person, gifts }: { person: Room; gifts: Item[] }) {
  const summary = summariseRecipientBudget(gifts, person.budget, person.id)
  const text = describePersonBudget(summary)
  return (
    <div>
      <div className="person-figure">
        <h2>Budget</h2>
        <p className="font-display text-section">{text.budget}</p>
      </div>
      <Ribbon label="Budget" value={summary.netSpent} planned={summary.planned} max={summary.budget} />
      <div className="person-figure-notes">
        <p>{text.figures}</p>
        <p className={text.isOver ? 'font-bold text-destructive' : 'font-bold text-foreground'}>
          {text.status}
        </p>
      </div>
      {text.refunds && <p className="text-support text-muted-foreground">{text.refunds}</p>}
      {!text.isExact && <p className="text-support text-muted-foreground">Known amounts only.</p>}
    </div>
  )
}
