/*
 * Lays out the sheet in which an owner shares a wishlist or an occasion: the warning, the rules of
 * sharing, the link maker, and below them whatever list of access the caller passes in. The sheet
 * holds no state of its own. Whether it is open and which link was made both come from the caller,
 * so a made link survives closing the sheet for as long as the caller keeps it.
 */
import { CalendarClock, Eye, UsersRound } from 'lucide-react'
import type { ReactNode } from 'react'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import type { OpenState } from '~/app/ui/overlays/opened-by'
import { Sheet, SheetContent, SheetDescription, SheetHeader, SheetTitle } from '~/app/ui/overlays/sheet'
import { OneTimeLink } from './one-time-link'
import type { ShareAccess } from './use-share-access'

interface ShareSheetProps extends OpenState {
  /**
   * Goes into the text with an "s" added for the plural: "wishlist" becomes "wishlists".
   */
  shared: 'wishlist' | 'occasion'
  access: ShareAccess
  title: string
  description: string
  /** What to think of before sharing. */
  warning?: ReactNode
  /** What whoever opens the link will see, and what not. */
  reach: string
  /** Who has access already. */
  children: ReactNode
}

/** Where an owner shares something read-only, with one registered account after another. */
export function ShareSheet({
  shared,
  access,
  title,
  description,
  warning,
  reach,
  children,
  ...state
}: ShareSheetProps) {
  // What remains in `state` is the open state, handed to the sheet unchanged.
  return (
    <Sheet {...state}>
      <SheetContent side="bottom">
        <SheetHeader>
          <SheetTitle>{title}</SheetTitle>
          <SheetDescription>{description}</SheetDescription>
        </SheetHeader>
        {warning}
        <ul className="promises my-0">
          <li>
            <UsersRound />
            Both you and the person opening the link must have registered accounts. Guest accounts cannot
            share or open shared {shared}s.
          </li>
          <li>
            <CalendarClock />
            Each link can be redeemed by one account only and expires {invitationLifetime.other} after
            creation if nobody uses it. You can cancel an unused link below.
          </li>
          <li>
            <Eye />
            {reach}
          </li>
        </ul>
        <OneTimeLink access={access} />
        {children}
      </SheetContent>
    </Sheet>
  )
}
