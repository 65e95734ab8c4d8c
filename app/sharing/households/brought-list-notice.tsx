/*
 * Shows a banner for another household that the reader owns and that was brought along less than
 * 14 days ago. Dismissing it stores that household's id on the device, so a different one brought
 * later shows the banner again.
 */
import { useQuery } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import { X } from 'lucide-react'
import { useState } from 'react'
import { MS_PER_DAY } from '~/app/core/calendar/local-date'
import { deviceStorage } from '~/app/core/device-storage/device-storage'
import { planningSpaceQuery } from '~/app/planning/households/planning-space'
import { Button } from '~/app/ui/button'

const seenName = 'tov.brought-list-seen.v1'

/** Tells somebody who signed in where the list went that they had started as a guest. */
export function BroughtListNotice() {
  const { data: space } = useQuery(planningSpaceQuery)
  const [seen, setSeen] = useState(() => deviceStorage.read(seenName))
  // findLast goes by the order of spaces, not by the latest brought_at. A household brought 13
  // days ago still counts, one brought exactly 14 days ago no longer does.
  const brought = space?.spaces.findLast(
    ({ household_id, member_role, brought_at }) =>
      household_id !== space.household.id &&
      member_role === 'owner' &&
      brought_at &&
      Date.now() - Date.parse(brought_at) < 14 * MS_PER_DAY,
  )
  if (!brought || brought.household_id === seen) return null

  const dismiss = () => {
    // The device keeps it for later visits; the state hides the banner now, since storage is read
    // only on the first render.
    deviceStorage.write(seenName, brought.household_id)
    setSeen(brought.household_id)
  }
  return (
    <div role="status" className="banner mb-4 items-center">
      <p className="min-w-0 grow text-small">
        Your “{brought.household_name}” is in this account too.{' '}
        <Link to="/household" onClick={dismiss} className="text-link">
          Open it from Household
        </Link>
      </p>
      <Button variant="ghost" size="icon" aria-label="Dismiss" className="-my-2 -mr-3" onClick={dismiss}>
        <X />
      </Button>
    </div>
  )
}
