/*
 * Shows one unbought gift with the ways to settle it: its suggested plan, another plan, an idea,
 * left as it is, or removed. It keeps no state. The chosen plan comes in as a key and changes go
 * out through `onChoose`, while decisions leave through `onSort`, except removal, which has a
 * callback of its own.
 */
import { Trash2 } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { Select } from '~/app/ui/fields/select'
import {
  type NeedsSortingAction,
  type NeedsSortingItem,
  type NeedsSortingTarget,
  needsSortingTargetKey,
} from './finished-plans'

interface GiftToSortProps {
  item: NeedsSortingItem
  /**
   * When empty, the select and its Move button are left out; the other choices stay.
   */
  targets: NeedsSortingTarget[]
  /** The key of the plan chosen for it, or nothing. */
  chosen: string
  /**
   * Gets a key made by `needsSortingTargetKey`, such as `a:7` for kind `a` and id `7`, or an empty
   * string when the first option is picked again.
   */
  onChoose: (key: string) => void
  /**
   * Marks this row alone as busy, whereas `disabled` also holds while a different gift is being
   * sorted.
   */
  isBeingSorted: boolean
  /** This or another gift is being sorted. */
  disabled: boolean
  /**
   * Only `move_another_occasion` comes with a target. For `move_next_occurrence` the suggested
   * plan supplies just the button's label and is not passed along.
   */
  onSort: (action: NeedsSortingAction, target?: NeedsSortingTarget) => void
  /**
   * Separate from `onSort` because the parent asks for confirmation first.
   */
  onRemove: () => void
}

export function GiftToSort({
  item: { name, sourceLabel, suggestedTarget },
  targets,
  chosen,
  onChoose,
  isBeingSorted,
  disabled,
  onSort,
  onRemove,
}: GiftToSortProps) {
  // Looked up afresh on each render, so a chosen plan that has left `targets` after a refresh
  // gives undefined: the select falls back to its first option and Move is disabled, instead of
  // sending a plan no longer on offer.
  const target = targets.find((target) => needsSortingTargetKey(target) === chosen)
  return (
    <li className="grid grid-cols-[minmax(0,1fr)] gap-2 pt-4 pb-1" aria-busy={isBeingSorted}>
      <div className="flex items-start justify-between gap-4">
        <h3 className="min-w-0 text-gift font-bold wrap-anywhere">{name}</h3>
        {isBeingSorted && <span className="busy-ring flex-none" />}
      </div>
      <p className="-mt-1.5 mb-1 text-support text-muted-foreground wrap-anywhere">From {sourceLabel}</p>
      {suggestedTarget && (
        <Button variant="secondary" wraps disabled={disabled} onClick={() => onSort('move_next_occurrence')}>
          Move to {suggestedTarget.label}
        </Button>
      )}
      {targets.length > 0 && (
        <div className="grid grid-cols-[minmax(0,1fr)_auto] gap-2">
          <Select
            aria-label={`Move ${name} to another plan`}
            className="min-h-[44px]"
            value={target ? chosen : ''}
            disabled={disabled}
            // The choice is kept, so the sheet may still close.
            onInput={(event) => event.stopPropagation()}
            onChange={(event) => onChoose(event.target.value)}
          >
            <option value="">Move to another plan…</option>
            {targets.map((target) => (
              <option key={needsSortingTargetKey(target)} value={needsSortingTargetKey(target)}>
                {target.label}
              </option>
            ))}
          </Select>
          <Button
            variant="outline"
            disabled={disabled || !target}
            onClick={() => onSort('move_another_occasion', target)}
          >
            Move
          </Button>
        </div>
      )}
      <div className="grid grid-cols-[repeat(auto-fit,minmax(min(100%,9.75rem),1fr))] gap-2">
        <Button variant="outline" disabled={disabled} onClick={() => onSort('save_as_idea')}>
          Save as idea
        </Button>
        <Button variant="outline" disabled={disabled} onClick={() => onSort('keep_not_bought')}>
          Keep as not bought
        </Button>
      </div>
      <Button
        variant="ghost"
        className="-ml-4 justify-self-start text-destructive"
        disabled={disabled}
        onClick={onRemove}
      >
        <Trash2 />
        Remove gift
      </Button>
    </li>
  )
}
