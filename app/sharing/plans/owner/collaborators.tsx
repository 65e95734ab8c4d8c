/*
 * Lists who has access to a plan and lets the owner change or remove it in place. Collaborators
 * remembers which row is open and mounts an AccessEditor there. The editor takes a snapshot of the
 * access as it opens, edits a copy, and hands both to change from the shared PlanSharing object. A
 * successful save closes the row; a failed one keeps the form and remembers what was tried.
 */
import { Link } from '@tanstack/react-router'
import { useState } from 'react'
import { Button } from '~/app/ui/button'
import { toast } from '~/app/ui/notices/toast'
import { ConfirmDestructiveAction } from '~/app/ui/overlays/confirm-destructive-action'
import { SettingText } from '~/app/ui/page/setting-row'
import { type PlanAddress, planPageParams } from '../plan-address'
import { amongListed, noAccessYet } from './access-choice'
import { AccessFields } from './access-fields'
import { accessInWords } from './access-in-words'
import type { PlanCollaborator } from './plan-shares'
import type { PlanSharing } from './use-plan-sharing'

interface CollaboratorsProps {
  address: PlanAddress
  sharing: PlanSharing
}

export function Collaborators({ address, sharing }: CollaboratorsProps) {
  const { collaborators, people } = sharing
  // The id of the open row, or null. Holding one id means opening a row closes the other, and
  // closing unmounts its editor, so edits that weren't saved are dropped.
  const [managed, manage] = useState<string | null>(null)
  return (
    <section aria-label="People with access">
      <h3>People with access</h3>
      <ul className="setting-rows">
        {collaborators.map((collaborator) => {
          const { id, label } = collaborator
          const isManaged = managed === id
          return (
            <li key={id} className="plan-share-row">
              <SettingText title={label} detail={accessInWords(collaborator, people, 'No people selected')} />
              <Button
                variant="outline"
                aria-label={`${isManaged ? 'Close' : 'Manage'} ${label}`}
                aria-expanded={isManaged}
                onClick={() => manage(isManaged ? null : id)}
              >
                {isManaged ? 'Close' : 'Manage'}
              </Button>
              {isManaged && (
                <AccessEditor sharing={sharing} collaborator={collaborator} onSaved={() => manage(null)} />
              )}
            </li>
          )
        })}
      </ul>
      <p className="mt-heading text-small">
        <Link
          to="/shared-plan/$householdId/$planKind/$scopeKey"
          params={planPageParams(address)}
          className="text-link"
        >
          Open the shared plan
        </Link>{' '}
        to see who is handling what, and to review suggestions.
      </p>
    </section>
  )
}

interface AccessEditorProps {
  sharing: PlanSharing
  collaborator: PlanCollaborator
  onSaved: () => void
}

function AccessEditor({ sharing, collaborator, onSaved }: AccessEditorProps) {
  const { people, isBusy, change, revoke } = sharing
  const { label } = collaborator
  // The function runs only on the first render. If the collaborator or the people are refreshed
  // while the form is open, the starting point stays as the owner saw it.
  const [{ before, keptSecret }] = useState(() => asOpened(collaborator, people))
  // Every state the access may be in by now: first as opened, then each attempt that didn't
  // succeed.
  const [known, noteKnown] = useState([before])
  const [choice, choose] = useState(before)
  // Only a step up to full access needs a yes. From edit_gifts to full_access asks; somebody who
  // had full access when the form opened isn't asked about again, even after trying another level.
  const needsYes = choice.permissionLevel === 'full_access' && before.permissionLevel !== 'full_access'

  // A save that failed may still have gone through, its answer lost. Adding the choice to known
  // makes the next attempt compare with both states. Say the level was view and a try at
  // edit_gifts failed: going back to view then differs from the second state, so it is a change to
  // send, not nothing.
  async function save() {
    if (choice.roomIds.length === 0) {
      toast.error('Keep at least one person shared, or remove access completely')
    } else if (await change(collaborator, known, choice)) onSaved()
    else noteKnown([...known, choice])
  }

  return (
    <div className="plan-share-form">
      <AccessFields
        choice={choice}
        onChange={choose}
        people={people}
        keptSecret={keptSecret}
        themselves={{
          label: 'Is this person one of the recipients?',
          no: 'Collaborator is not one of these recipients',
          // Reads as an instruction because it labels an option in the select and also a checkbox
          // when several people are kept secret.
          yes: (name) => `Hide ${name}’s own surprise gifts`,
        }}
        warning={
          needsYes
            ? {
                text: 'Full access allows significant changes inside the selected people and this plan only.',
                yes: 'I understand and want to grant Full access.',
              }
            : null
        }
      />
      <div className="plan-share-buttons">
        <ConfirmDestructiveAction
          trigger={
            <Button variant="ghost" className="text-destructive">
              Remove access
            </Button>
          }
          title={`Remove ${label} from this plan?`}
          description="Their unfinished responsibilities become Unassigned. Their access to this shared plan stops."
          confirmLabel="Remove access"
          onConfirm={() => revoke(collaborator)}
        />
        <Button
          disabled={choice.roomIds.length === 0 || (needsYes && !choice.isAcknowledged)}
          busy={isBusy && 'Save access'}
          onClick={save}
        >
          Save access
        </Button>
      </div>
    </div>
  )
}

/** What the owner sees as they begin: only what they change from there is theirs to say. */
function asOpened(
  { permissionLevel, roomIds, keptSecret }: PlanCollaborator,
  people: readonly { id: string }[],
) {
  // The editor works with ids, while the people themselves are kept alongside for their names.
  const blindRoomIds = keptSecret.map(({ id }) => id)
  // amongListed trims only roomIds, so somebody kept secret stays in blindRoomIds even when no
  // longer listed. The snapshot of keptSecret also keeps the form from switching between select
  // and checkboxes during an edit.
  return {
    before: amongListed({ ...noAccessYet, permissionLevel, roomIds, blindRoomIds }, people),
    keptSecret,
  }
}
