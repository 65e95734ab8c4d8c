/*
 * Lists invitations that are still waiting, each with its address, the access it would give and
 * two actions. The rows hold no state: renew and cancel come from the shared PlanSharing object
 * and receive the whole invitation.
 */
import { Badge } from '~/app/ui/badge'
import { Button } from '~/app/ui/button'
import { EmailAddress } from '~/app/ui/email-address'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SettingText } from '~/app/ui/page/setting-row'
import { accessInWords } from './access-in-words'
import type { PlanSharing } from './use-plan-sharing'

export function PendingPlanInvites({ sharing }: { sharing: PlanSharing }) {
  // isBusy is shared by all rows, so one action under way disables every "Fresh link" button. That
  // button acts at once, while cancelling goes through a confirmation first.
  const { pending, people, isBusy, renew, cancel } = sharing
  return (
    <section aria-label="Pending invitations">
      <h3>Pending invitations</h3>
      <ul className="setting-rows">
        {pending.map((invite) => (
          <li key={invite.id} className="plan-share-row">
            <SettingText
              title={<EmailAddress>{invite.email}</EmailAddress>}
              detail={accessInWords(invite, people, 'Selected people')}
            />
            <Badge variant="outline">Pending</Badge>
            <div>
              <Button variant="outline" disabled={isBusy} onClick={() => renew(invite)}>
                Fresh link
              </Button>
              <ConfirmDestructiveAction
                trigger={
                  <Button variant="ghost" className="text-destructive">
                    Cancel
                  </Button>
                }
                title="Cancel this invitation?"
                description="The current unused invitation link will stop working immediately."
                confirmLabel="Cancel invitation"
                onConfirm={() => cancel(invite)}
              />
            </div>
          </li>
        ))}
      </ul>
    </section>
  )
}
