import { Link } from '@tanstack/react-router'
import { Menu } from 'lucide-react'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { Button } from '~/app/ui/button'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuGroup,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'
import { useMayStartChristmas } from '../new-christmas/use-may-start-christmas'

export function ChristmasMenu({ year }: { year: number }) {
  const mayStartNext = useMayStartChristmas(year)
  return (
    <DropdownMenu>
      <DropdownMenuTrigger>
        <Button variant="ghost" size="icon" aria-label="Open Christmas menu">
          <Menu />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent>
        <DropdownMenuGroup aria-label="Christmas menu">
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
        </DropdownMenuGroup>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
