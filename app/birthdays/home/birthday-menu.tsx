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

export function BirthdayMenu() {
  return (
    <DropdownMenu>
      <DropdownMenuTrigger>
        <Button variant="ghost" size="icon" aria-label="Open Birthday menu">
          <Menu />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="start">
        <DropdownMenuGroup aria-label="Birthday menu">
          <DropdownMenuItem asChild onSelect={() => setPlanningMode('christmas')}>
            <Link to="/christmas">Christmas planner</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/search" search={{ scope: 'birthday' }}>
              Gift Finder
            </Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/birthdays/history">Birthday history</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/archived-people">Archived people</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/settings">Settings</Link>
          </DropdownMenuItem>
        </DropdownMenuGroup>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
