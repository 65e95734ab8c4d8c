/*
 * Draws the bar at the top of the wishlist page, with a menu, the title, a search link and, if the
 * caller passes a handler, a button to add a wish. It keeps no state: adding is left to the
 * caller, and the other entries are router links.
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

/** `onAdd` is left out while the page itself asks for the first wish. */
export function WishlistHeader({ onAdd }: { onAdd?: () => void }) {
  // `asChild` lends the button's looks to the link, so there is one element to focus instead of a
  // link nested in a button. The icons carry no text, hence the labels.
  return (
    <header className="wishlist-bar">
      <WishlistMenu />
      <h1 className="font-display text-planner">My Wishlist</h1>
      <Button asChild variant="ghost" size="icon">
        <Link to="/search" aria-label="Search Tovera">
          <Search />
        </Link>
      </Button>
      {onAdd && (
        <Button variant="secondary" size="icon" aria-label="Add wishlist item" onClick={onAdd}>
          <Plus />
        </Button>
      )}
    </header>
  )
}

/**
 * Each item hands its role to the link inside it, so choosing an entry navigates through the
 * router without a click handler here.
 */
function WishlistMenu() {
  return (
    <DropdownMenu>
      <DropdownMenuTrigger>
        <Button variant="ghost" size="icon" aria-label="Open Wishlist menu">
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
        <DropdownMenuItem asChild>
          <Link to="/shared-wishlists">Shared with me</Link>
        </DropdownMenuItem>
        <DropdownMenuItem asChild>
          <Link to="/settings">Settings</Link>
        </DropdownMenuItem>
      </DropdownMenuContent>
    </DropdownMenu>
  )
}
