/*
 * Shows a card that asks for one person's received gifts and offers three answers: add them, say
 * there are none, or wait. It decides nothing itself, as each button runs the caller's callback.
 * All three go through the same useOnce, whose busy state also marks the section for screen
 * readers.
 */
import { PersonAvatar } from '~/app/planning/people/avatar/person-avatar'
import type { Room } from '~/app/planning/records'
import { Button } from '~/app/ui/button'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import { useOnce } from '~/app/ui/use-once'
import './wrap-up-prompt.css'

interface WrapUpPromptProps {
  room: Room
  onAdd: () => Promise<unknown>
  onSkip: () => Promise<unknown>
  onSnooze: () => Promise<unknown>
}

/** Asks what somebody received, while people still remember. */
export function WrapUpPrompt({ room, onAdd, onSkip, onSnooze }: WrapUpPromptProps) {
  // Shared by the three buttons, so while one answer is under way the other two are disabled as
  // well. Somebody can't skip a birthday while it is still being put off.
  const [isBusy, once] = useOnce()
  return (
    <section aria-label="Birthday wrap-up" aria-busy={isBusy}>
      <PersonTag className="wrap-up-prompt">
        <PersonAvatar room={room} />
        <div>
          <p className="text-support text-muted-foreground">Birthday wrap-up</p>
          <h2 className="font-display text-section">Save what {room.name} received</h2>
        </div>
        <p className="text-small text-muted-foreground">
          Keep their received gifts on their profile so next year's planning is easier.
        </p>
        <div>
          <Button disabled={isBusy} onClick={() => once(onAdd)}>
            Add received gifts
          </Button>
          <Button variant="outline" disabled={isBusy} onClick={() => once(onSkip)}>
            Nothing to add
          </Button>
          <Button variant="ghost" disabled={isBusy} onClick={() => once(onSnooze)}>
            Maybe later
          </Button>
        </div>
      </PersonTag>
    </section>
  )
}
