/*
 * Draws the top of an occasion's page: a bar with a menu, search and a button to add a gift, and
 * the name as the page's heading. What can be changed depends on the callbacks: without one, its
 * control isn't drawn at all. The links to other pages are there in either case.
 */
import { Link } from '@tanstack/react-router'
import { Menu, Plus, Search } from 'lucide-react'
import { Button } from '~/app/ui/button'
import {
  DropdownMenu,
  DropdownMenuContent,
  DropdownMenuItem,
  DropdownMenuTrigger,
} from '~/app/ui/overlays/dropdown-menu'
import { PageBar } from '~/app/ui/page/page-bar'

interface OccasionHeaderProps {
  name: string
  /** Left out once the occasion is over. */
  onEdit?: () => void
  /**
   * Separate from onEdit, so the plus button and the menu entry can be left out independently.
   */
  onAdd?: () => void
  /**
   * Holds back adding and editing while they stay visible. Search and the links of the menu aren't
   * affected.
   */
  disabled: boolean
}

/**
 * The menu takes the place in the bar that is meant for the way back, so All Plans is reached
 * through it.
 */
export function OccasionHeader({ name, onEdit, onAdd, disabled }: OccasionHeaderProps) {
  return (
    <header className="occasion-header">
      <PageBar back={<OccasionMenu onEdit={onEdit} disabled={disabled} />}>
        <Button asChild variant="ghost" size="icon" className="text-foreground">
          <Link to="/search" aria-label="Search gifts">
            <Search />
          </Link>
        </Button>
        {onAdd && (
          <Button size="icon" aria-label={`Add gift to ${name}`} disabled={disabled} onClick={onAdd}>
            <Plus />
          </Button>
        )}
      </PageBar>
      <h1 className="font-display text-planner">{name}</h1>
    </header>
  )
}

/**
 * Editing is the one entry that acts on this occasion; the others are links and need nothing from
 * the parent.
 */
function OccasionMenu({ onEdit, disabled }: Pick<OccasionHeaderProps, 'onEdit' | 'disabled'>) {
  return (
    <DropdownMenu>
      <DropdownMenuTrigger>
        <Button variant="ghost" size="icon" className="text-foreground" aria-label="Open occasion menu">
          <Menu />
        </Button>
      </DropdownMenuTrigger>
      <DropdownMenuContent align="start">
        <DropdownMenuItem asChild>
          <Link to="/all-plans">All Plans</Link>
        </DropdownMenuItem>
        <DropdownMenuItem asChild>
          <Link to="/search">Gift Finder</Link>
        </DropdownMenuItem>
        {onEdit && (
          <DropdownMenuItem disabled={disabled} onSelect={onEdit}>
            Edit occasion
          </DropdownMenuItem>
        )}
        <DropdownMenuItem asChild>
          <Link to="/settings">Settings</Link>
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
