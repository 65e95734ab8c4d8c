/*
 * Builds the Christmas menu as a dropdown around a trigger that the caller supplies. The entries
 * use `asChild`, so each is a menu item and a real link in one. The one for birthdays also
 * switches the planning mode before the page changes, and the one for a new Christmas depends on
 * the year.
 */
import { Link } from '@tanstack/react-router'
import { Group } from 'radix-ui/dropdown-menu'
import type { ReactNode } from 'react'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'
import { useMayStartChristmas } from '../new-christmas/use-may-start-christmas'

interface ChristmasMenuItemsProps {
  year: number
  /**
   * Passed on as `defaultOpen`, so it says how the menu starts; later opening and closing is
   * reported through `onOpenChange`.
   */
  open: boolean
  onOpenChange: (open: boolean) => void
  /**
   * `asChild` hands the trigger's behaviour to this node, so it has to be a single element that
   * accepts props and a ref.
   */
  trigger: ReactNode
}

export function ChristmasMenuItems({ year, open, onOpenChange, trigger }: ChristmasMenuItemsProps) {
  const mayStartNext = useMayStartChristmas(year)
  return (
    <DropdownMenu defaultOpen={open} onOpenChange={onOpenChange}>
      <DropdownMenuTrigger asChild>{trigger}</DropdownMenuTrigger>
      <DropdownMenuContent>
        <Group aria-label="Christmas menu">
          <DropdownMenuItem asChild onSelect={() => setPlanningMode('birthday')}>
            <Link to="/birthdays">Birthdays planner</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/search" search={{ scope: 'christmas' }}>
              Search Christmas gifts
            </Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/gift-stash">Gift Stash</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/archived-people">Archived people</Link>
          </DropdownMenuItem>
          {mayStartNext && (
            <DropdownMenuItem asChild>
              <Link to="/new-christmas">Start a new Christmas</Link>
            </DropdownMenuItem>
          )}
          <DropdownMenuItem asChild>
            <Link to="/settings">Settings</Link>
          </DropdownMenuItem>
        </Group>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
