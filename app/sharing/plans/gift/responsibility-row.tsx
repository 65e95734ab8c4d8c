/*
 * Draws one task of a gift as a list item: who holds it, whether help is wanted, and the controls
 * its reader may use. Claiming, handing on and asking for help go out through the handlers in the
 * props, and a change shows once a new `responsibility` comes in. Only the picker is ahead of
 * that: it shows a choice while it is being saved. The context near the end switches these
 * controls off during a save; its default is false, so without a provider they stay enabled.
 */
import { CircleQuestionMark } from 'lucide-react'
import {
  type ComponentProps,
  createContext,
  type ReactNode,
  startTransition,
  use,
  useOptimistic,
} from 'react'
import { Badge } from '~/app/ui/badge'
import { Button, type ButtonProps } from '~/app/ui/button'
import { Select } from '~/app/ui/fields/select'
import type { GiftResponsibility, ResponsibilityPerson, ResponsibilityTaskKind } from '../gift-tasks'
import { sharedGiftNameId } from './show-shared-gift'

export interface TaskHandlers {
  onAssign: (
    itemId: string,
    kind: ResponsibilityTaskKind,
    assigneeUserId: string | null,
    /** Who has it now, as far as the page knows. */
    holder?: GiftResponsibility,
  ) => Promise<void>
  /**
   * Gets the task as it is shown, with its present `needsHelp`; the handler works out the new
   * setting from that.
   */
  onNeedsHelp: (responsibility: GiftResponsibility) => Promise<void>
}

interface ResponsibilityRowProps extends TaskHandlers {
  label: string
  icon: ReactNode
  itemId: string
  kind: ResponsibilityTaskKind
  responsibility: GiftResponsibility | undefined
  people: ResponsibilityPerson[]
  currentUserId: string
  /** May hand on and drop what others have taken. */
  canCorrect: boolean
  detail?: string
  /** The button that finishes the task. */
  action?: ReactNode
}

/** One task of a gift: who has it, and what its reader may do about that. */
export function ResponsibilityRow(row: ResponsibilityRowProps) {
  const { label, icon, itemId, kind, responsibility, currentUserId, canCorrect, detail, action } = row
  const holder = responsibility ? `${responsibility.assigneeLabel} is handling this` : 'Unassigned'
  // The buttons read alike on every card, so each is described by the name of its gift.
  const about = { 'aria-describedby': sharedGiftNameId(itemId) }
  // Whoever may correct gets the picker instead, so a claim button and a picker never stand
  // together. Without a user id there is nobody to assign, and the button stays away.
  const canClaim = !responsibility && !!currentUserId && !canCorrect
  return (
    <li className="gift-task" data-mine={responsibility?.isMine || undefined}>
      {icon}
      <p>
        <strong>{label}</strong>
        <span>{detail ? `${holder} · ${detail}` : holder}</span>
      </p>
      {responsibility?.needsHelp && (
        <Badge variant="outline" className="needs-help">
          <CircleQuestionMark />
          Needs help
        </Badge>
      )}
      <div className="gift-task-buttons">
        {canClaim && (
          <TaskButton
            variant="outline"
            {...about}
            onClick={() => void row.onAssign(itemId, kind, currentUserId)}
          >
            I’ll do this
          </TaskButton>
        )}
        {(responsibility?.isMine || canCorrect) && <Assignee {...row} />}
        {responsibility && (responsibility.isMine || canCorrect) && (
          <TaskButton variant="ghost" {...about} onClick={() => void row.onNeedsHelp(responsibility)}>
            <CircleQuestionMark />
            {responsibility.needsHelp ? 'Help no longer needed' : 'Needs help'}
          </TaskButton>
        )}
        {action}
      </div>
    </li>
  )
}

function Assignee({ label, itemId, kind, responsibility, people, onAssign }: ResponsibilityRowProps) {
  // A free task becomes the empty string, which is the value of the Unassigned option.
  const { assigneeUserId = '', assigneeLabel } = responsibility ?? {}
  // While it is being saved, the choice stays as it was made.
  const [shown, show] = useOptimistic(assigneeUserId)

  function choose(userId: string) {
    // Unassigned arrives as an empty string and goes out as null. The present holder goes along,
    // so that the handler can tell a hand-over from the claim of a free task.
    const saving = onAssign(itemId, kind, userId || null, responsibility)
    // The optimistic value lasts as long as this transition, hence the wait for the save inside
    // it. Afterwards the select follows `responsibility` again, which brings back the old holder
    // if nothing was saved.
    startTransition(async () => {
      show(userId)
      await saving
    })
  }

  const helpers = people.filter(({ hiddenGiftIds }) => !hiddenGiftIds.includes(itemId))
  // The holder may be missing from `helpers`, for instance when the gift is hidden from them. They
  // then get an option of their own, as the select would otherwise have none that matches its
  // value.
  const isListed = !assigneeUserId || helpers.some(({ userId }) => userId === assigneeUserId)
  return (
    <TaskSelect
      aria-label={`Who is handling ${label.toLowerCase()}`}
      aria-describedby={sharedGiftNameId(itemId)}
      value={shown}
      onChange={({ target }) => choose(target.value)}
    >
      <option value="">Unassigned</option>
      {!isListed && <option value={assigneeUserId}>{assigneeLabel}</option>}
      {helpers.map(({ userId, displayLabel }) => (
        <option key={userId} value={userId}>
          {displayLabel}
        </option>
      ))}
    </TaskSelect>
  )
}

/** Whether the plan is saving a task. All others wait for that; only their controls are drawn again for it. */
export const SavingTask = createContext(false)

/**
 * The props are spread last, so a `disabled` given by the caller wins over the context.
 */
const TaskButton = (props: ButtonProps) => <Button disabled={use(SavingTask)} {...props} />

const TaskSelect = (props: ComponentProps<typeof Select>) => (
  <Select plain disabled={use(SavingTask)} {...props} />
)
