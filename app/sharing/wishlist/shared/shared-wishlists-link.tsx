import { Link } from '@tanstack/react-router'
import { usePageExists } from '~/app/core/routes/page-exists'
import { Button } from '~/app/ui/button'

/** The way to everything that others share with this account. */
export function SharedWishlistsLink({ children }: { children: string }) {
  if (!usePageExists()('/shared-wishlists')) return null
  return (
    <Button asChild variant="ghost" className="-ml-4 justify-self-start">
      <Link to="/shared-wishlists">{children}</Link>
    </Button>
  )
}
