/*
 * Shows the button that opens the family link sheet, and nothing for archived people or for
 * members who aren't the owner. The sheet's code is imported separately from the page's.
 */
import { Share } from 'lucide-react'
import { useState } from 'react'
import { useIsOwner } from '~/app/planning/households/use-is-owner'
import type { Item, Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { openedLater } from '~/app/ui/overlays/opened-later'

const FamilyLinkShareSheet = openedLater(
  async () => (await import('./family-link-share-sheet')).FamilyLinkShareSheet,
)

/** Opens the family link of somebody the household plans for. Only its owner shares it. */
export function ShareShoppingList({ person, gifts }: { person: Room; gifts: Item[] }) {
  const [open, setOpen] = useState(false)
  // `useIsOwner` has to stay first: after the `||` it would be skipped for archived people, and
  // React needs the same hooks on every render.
  if (!useIsOwner() || person.archived) return null
  return (
    <>
      <Button variant="outline" data-person-share className="text-primary-deep" onClick={() => setOpen(true)}>
        <Share />
        Share shopping list
      </Button>
      <FamilyLinkShareSheet open={open} onOpenChange={setOpen} person={person} gifts={gifts} />
    </>
  )
}
