import { Link } from '@tanstack/react-router'
import { Button } from '~/app/ui/button'

/** The way to everything that others share with this account. */
export function SharedWishlistsLink({ children }: { children: string }) {
  return (
    <Button asChild variant="ghost" className="-ml-4 justify-self-start">
      <Link to="/shared-wishlists">{children}</Link>
    </Button>
  )
}
