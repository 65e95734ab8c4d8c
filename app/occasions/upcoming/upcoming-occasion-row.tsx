/*
 * Shows one occasion as a list item: a link to its page, with its name, date and distance, beside
 * a menu to edit or delete it. The row keeps no state and saves nothing itself. A choice in the
 * menu goes to the parent's callback, and the parent says when the menu is locked.
 */
import { Link } from '@tanstack/react-router'
import { CalendarDays, Ellipsis, Pencil, Trash2 } from 'lucide-react'
import { useId } from 'react'
import type { UpcomingOccasion } from '~/app/planning/plans/upcoming-occasions'
import { Button } from '~/app/ui/button'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'
import { describeOccasionDistance, formatOccasionDate } from '../occasion-dates'
import './upcoming-occasion-row.css'

interface UpcomingOccasionRowProps {
  occasion: UpcomingOccasion
  /**
   * Handed in rather than worked out here, so that the rows of a list count from the same day.
   */
  today: string
  /** This or another occasion is being saved or deleted. */
  isBusy: boolean
  /**
   * Changes only what the menu button shows; it is `isBusy` that disables it.
   */
  isBeingDeleted: boolean
  onEdit: () => void
  /**
   * The row asks no question first, so whoever passes this has to get the confirmation.
   */
  onDelete: () => void
}

export function UpcomingOccasionRow({
  occasion: { id, name, occasion_date, occasion_type },
  today,
  isBusy,
  isBeingDeleted,
  onEdit,
  onDelete,
}: UpcomingOccasionRowProps) {
  // The link's `aria-label` takes the place of its text for screen readers, so the date is tied
  // back to it as a description.
  const dateId = useId()
  return (
    <li className="occasion-row">
      <Link
        to="/occasion/$occasionId"
        params={{ occasionId: id }}
        aria-label={`Open ${name}`}
        aria-describedby={dateId}
      >
        <span className="occasion-icon" data-occasion-type={occasion_type}>
          <CalendarDays />
        </span>
        <span>
          <strong>{name}</strong>
          <span id={dateId}>
            {formatOccasionDate(occasion_date)} · {describeOccasionDistance(occasion_date, today)}
          </span>
        </span>
      </Link>
      <DropdownMenu>
        <DropdownMenuTrigger>
          <Button variant="ghost" size="icon" aria-label={`Manage ${name}`} disabled={isBusy}>
            {isBeingDeleted ? <span className="busy-ring" /> : <Ellipsis />}
          </Button>
        </DropdownMenuTrigger>
        <DropdownMenuContent>
          <DropdownMenuItem onSelect={onEdit}>
            <Pencil />
            Edit occasion
          </DropdownMenuItem>
          <DropdownMenuItem destructive onSelect={onDelete}>
            <Trash2 />
            Delete occasion
          </DropdownMenuItem>
        </DropdownMenuContent>
      </DropdownMenu>
    </li>
  )
}
