import { Link } from '@tanstack/react-router'
import { Menu } from 'lucide-react'
import { Group } from 'radix-ui/dropdown-menu'
import { usePageExists } from '~/app/core/routes/page-exists'
import { setPlanningMode } from '~/app/planning/plans/planning-mode'
import { Button } from '~/app/ui/button'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'

export function ChristmasMenu() {
  const pageExists = usePageExists()
  return (
    <DropdownMenu>
      <DropdownMenuTrigger asChild>
        <Button variant="ghost" size="icon" aria-label="Open Christmas menu">
          <Menu />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent>
        <Group aria-label="Christmas menu">
          {pageExists('/birthdays') && (
            <DropdownMenuItem asChild onSelect={() => setPlanningMode('birthday')}>
              <Link to="/birthdays">Birthdays planner</Link>
            </DropdownMenuItem>
          )}
          {pageExists('/search') && (
            <DropdownMenuItem asChild>
              <Link to="/search" search={{ scope: 'christmas' }}>
                Search Christmas gifts
              </Link>
            </DropdownMenuItem>
          )}
          <DropdownMenuItem asChild>
            <Link to="/gift-stash">Gift Stash</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/archived-people">Archived people</Link>
          </DropdownMenuItem>
          <DropdownMenuItem asChild>
            <Link to="/new-christmas">Start a new Christmas</Link>
          </DropdownMenuItem>
          {pageExists('/settings') && (
            <DropdownMenuItem asChild>
              <Link to="/settings">Settings</Link>
            </DropdownMenuItem>
          )}
        </Group>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
