/*
 * Shows the foldable details on a person's tag: their profile, a note once the shopping is done,
 * and the panels for progress and budget. Note and panels are worked out from the same gifts on
 * each render, so they can't contradict each other. Changes are handed back to the page, which
 * opens the form.
 */
import { ChevronDown, Pencil } from 'lucide-react'
import { summariseRecipientBudget } from '~/app/planning/budgets/budget-summary'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { BudgetPanel } from './budget-panel'
import { DetailsDisclosure } from './details-disclosure'
import { shoppingProgress } from './shopping-progress'

interface PlanningDetailsProps {
  person: Room
  /**
   * The person's whole list. With the gifts of one tab alone, progress and budget would change
   * with the tab.
   */
  gifts: Item[]
  onEdit: () => void
  /**
   * Reached from the budget panel only while no budget is set.
   */
  onSetBudget: () => void
}

export function PlanningDetails({ person, gifts, onEdit, onSetBudget }: PlanningDetailsProps) {
  return (
    <DetailsDisclosure summary="Profile, progress, budget & sharing" mark={() => <ChevronDown />}>
      <ProfileNote name={person.name} onEdit={onEdit} />
      <SortedNote name={person.name} gifts={gifts} />
      <div className="person-figures">
        <ProgressPanel gifts={gifts} />
        <BudgetPanel
          title="Budget"
          summary={summariseRecipientBudget(gifts, person.budget, person.id)}
          onSet={onSetBudget}
        />
      </div>
    </DetailsDisclosure>
  )
}

/**
 * The text and the pencil are two buttons side by side that do the same, since HTML allows no
 * button inside another.
 */
function ProfileNote({ name, onEdit }: { name: string; onEdit: () => void }) {
  return (
    <div data-person-profile-panel>
      <button type="button" onClick={onEdit}>
        <strong>Recipient profile</strong>
        <span data-caption>
          {name}'s shared profile is shown below this Christmas plan and is the same profile used for
          birthdays.
        </span>
      </button>
      <Button variant="ghost" size="icon" aria-label={`Edit ${name}'s profile`} onClick={onEdit}>
        <Pencil />
      </Button>
    </div>
  )
}

function SortedNote({ name, gifts }: { name: string; gifts: Item[] }) {
  // One bought gift that isn't wrapped is sorted but not yet Christmas-ready. An empty list is
  // neither, so no note appears. For the data-ready attribute false is turned into undefined,
  // because React would otherwise write it out as "false".
  const { isSorted, isChristmasReady } = shoppingProgress(gifts)
  if (!isSorted) return null
  return (
    <div role="status" className="person-sorted" data-ready={isChristmasReady || undefined}>
      <strong>{isChristmasReady ? `✨ ${name} is Christmas-ready` : `✓ ${name} is sorted`}</strong>
      <span>
        {isChristmasReady
          ? 'Every planned gift is bought and your gifts are wrapped.'
          : 'Every planned gift is now bought.'}
      </span>
    </div>
  )
}

function ProgressPanel({ gifts }: { gifts: Item[] }) {
  // With 3 of 5 planned gifts bought this shows 60%. Delivered and wrapped leave out what others
  // bought, so they can stay below the bought count even when nothing is left to do.
  const progress = shoppingProgress(gifts)
  return (
    <div data-person-progress-panel>
      <div className="person-figure">
        <h2>Shopping progress</h2>
        <p className="font-display text-tile" data-person-progress-value>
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
  )
}
