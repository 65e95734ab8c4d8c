/*
 * Offers editing, archiving or restoring, and deleting a person from a single menu. Editing is
 * left to the page, the others go through the shared lifecycle actions.
 */
import { useNavigate } from '@tanstack/react-router'
import { Ellipsis } from 'lucide-react'
import type { Room } from '~/app/planning/records'
import type { PlanningView } from '~/app/planning/use-planning'
import { Button } from '~/app/ui/button'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'
import { usePersonLifecycle } from '../archive/use-person-lifecycle'

interface PersonMenuProps {
  person: Room
  planning: PlanningView
  /**
   * The form and its open state belong to the page, so this only asks for it.
   */
  onEdit: () => void
}

export function PersonMenu({ person, planning, onEdit }: PersonMenuProps) {
  const navigate = useNavigate()
  // Archive and restore are started and left to themselves. Removal is awaited, because only a
  // result that is ok may lead away from the page; otherwise the person stays in view.
  const { archive, restore, remove } = usePersonLifecycle(planning)
  return (
    <DropdownMenu>
      <DropdownMenuTrigger>
        <Button variant="ghost" size="icon" className="text-foreground" aria-label="Person options">
          <Ellipsis />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent>
        <DropdownMenuItem onSelect={onEdit}>Edit person</DropdownMenuItem>
        {person.archived ? (
          <DropdownMenuItem onSelect={() => restore(person)}>Restore</DropdownMenuItem>
        ) : (
          <DropdownMenuItem onSelect={() => archive(person)}>Archive</DropdownMenuItem>
        )}
        <DropdownMenuItem
          destructive
          onSelect={async () => {
            // Back doesn't lead to somebody who is gone.
            if ((await remove(person)).ok) void navigate({ to: '/christmas', replace: true })
          }}
        >
          Delete
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
