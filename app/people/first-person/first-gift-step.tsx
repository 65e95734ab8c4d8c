import { useNavigate } from '@tanstack/react-router'
import { Plus, Search } from 'lucide-react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isGuestUser } from '~/app/auth/user-kind'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { DialogDescription, DialogHeader, DialogTitle } from '~/app/ui/overlays/dialog'
import { GuestSaveListCard } from './guest-save-list-card'

interface FirstGiftStepProps {
  person: Room
  onAddGift: () => void
  onDone: () => void
}

export function FirstGiftStep({ person, onAddGift, onDone }: FirstGiftStepProps) {
  const navigate = useNavigate()
  const isGuest = isGuestUser(useSignedInUser())
  const { id, name } = person

  // Ends the onboarding before leaving, so the parent hears of it whatever becomes of the
  // navigation. The person's id goes along as `recipient`, which ties the search to them.
  function findGift() {
    onDone()
    void navigate({ to: '/search', search: { discover: 'gifts', recipient: id, scope: 'christmas' } })
  }

  // Both ways of stopping call the same `onDone`, the plain button for account holders and the
  // card for guests, so exactly one of them is shown.
  return (
    <>
      <DialogHeader>
        <DialogTitle>{name}'s on your list 🎉</DialogTitle>
        <DialogDescription>
          That's enough setup for now. Next, find an idea for {name} or add a gift you already have in mind.
          You can build their profile naturally over time.
        </DialogDescription>
      </DialogHeader>
      <div className="grid gap-2">
        <Button size="lg" onClick={findGift}>
          <Search />
          Find a gift
        </Button>
        <Button size="lg" variant="outline" onClick={onAddGift}>
          <Plus />
          Add a gift manually
        </Button>
        {!isGuest && (
          <Button variant="ghost" onClick={onDone}>
            I'll do this later
          </Button>
        )}
      </div>
      {isGuest && <GuestSaveListCard onContinue={onDone} />}
      <p className="text-support text-muted-foreground">
        When you need them, <strong>Features</strong> has your Gift Inbox, wrapping, shopping trips and
        returns. You do not need to set any of that up now.
      </p>
    </>
  )
}
