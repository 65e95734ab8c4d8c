import type { BudgetSummary } from '~/app/planning/budgets/budget-summary'
import { Ribbon } from '~/app/ui/shapes/ribbon'
import { describePersonBudget } from './person-budget'

interface BudgetPanelProps {
  title: string
  summary: BudgetSummary
  /** Says of which budget the rest is left. */
  ofBudget?: boolean
  /** Opens the form for a budget while there is none, unless that form stands beside it. */
  onSet?: () => void
}

/** What somebody's gifts cost of what was meant for them. */
export function BudgetPanel({ title, summary, ofBudget, onSet }: BudgetPanelProps) {
  const text = describePersonBudget(summary, ofBudget)
  return (
    <div>
      <div className="person-figure">
        <h2>{title}</h2>
        <p className="font-display text-tile">
          {summary.hasBudget || !onSet ? (
            text.budget
          ) : (
            <button type="button" className="person-no-budget" onClick={onSet}>
              {text.budget}
              <span className="sr-only">: set a budget</span>
            </button>
          )}
        </p>
      </div>
      <Ribbon label={title} value={summary.netSpent} planned={summary.planned} max={summary.budget} />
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
