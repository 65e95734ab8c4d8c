/*
 * Asks for an email address and the access to go with it, then creates an invitation through the
 * shared PlanSharing object. Email and access are held here, and AccessFields edits the access.
 * Submitting checks the address first, and the form is emptied only after a success, so a failure
 * leaves everything in place for another try.
 */
import { Link2 } from 'lucide-react'
import { useState } from 'react'
import { isEmailAddress } from '~/app/core/text/email-address'
import { notSaved } from '~/app/planning/saving/not-saved'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { amongListed, noAccessYet } from './access-choice'
import { AccessFields } from './access-fields'
import type { PlanSharing } from './use-plan-sharing'

export function InviteCollaborator({ sharing: { people, isBusy, invite } }: { sharing: PlanSharing }) {
  const [email, setEmail] = useState('')
  const [chosen, choose] = useState(noAccessYet)
  // Filtered on each render, so somebody who leaves the list is neither shown as chosen nor sent.
  // An empty list is not used as a filter, since it would wipe every choice: with mum chosen and
  // no people, mum stays.
  const choice = people.length > 0 ? amongListed(chosen, people) : chosen
  const isFullAccess = choice.permissionLevel === 'full_access'
  // Follows the order of choosing. An id without a listed person gives undefined, which join turns
  // into an empty string.
  const names = choice.roomIds.map((id) => people.find((person) => person.id === id)?.name)

  async function submit() {
    // Spaces alone count as empty. Missing people are caught earlier, by the disabled button.
    if (!email.trim()) return refuse('email', 'Add an email and choose at least one person')
    if (!isEmailAddress(email)) return refuse('email', 'Enter the email address they use for Tovera.')
    const result = await invite(email, choice)
    // Without a result there is nothing to report here, and the form keeps its contents.
    if (!result) return
    if (!result.ok) return notSaved(null, "Couldn't create that invitation", result)
    // Clearing both fields also resets the level to view and the acknowledgement to false, so the
    // next invitation starts from no access.
    setEmail('')
    choose(noAccessYet)
  }

  return (
    <Form onSubmit={submit} className="plan-share-form">
      <FormField label="Collaborator email">
        <Input
          type="email"
          name="email"
          inputMode="email"
          autoComplete="off"
          placeholder="name@example.co.uk"
          value={email}
          onChange={({ target }) => setEmail(target.value)}
        />
      </FormField>
      <AccessFields
        choice={choice}
        onChange={choose}
        people={people}
        themselves={{
          label: 'Is the collaborator also one of these recipients?',
          hint: 'If yes, Tovera hides that person’s own surprise gifts from their collaboration view.',
          no: 'No / not one of the selected people',
          // Just the name, because the label already asks the question.
          yes: (name) => name,
        }}
        warning={
          isFullAccess
            ? {
                text: (
                  <>
                    <b>Full access allows significant changes.</b> This person can manage gifts and planning
                    for {names.join(', ') || 'the people you select'}. It does not grant account ownership or
                    unrelated plans.
                  </>
                ),
                yes: 'I understand and want to give full access to this plan.',
              }
            : null
        }
      />
      <FormProblem />
      <Button
        size="lg"
        disabled={choice.roomIds.length === 0 || (isFullAccess && !choice.isAcknowledged)}
        busy={isBusy && 'Create invitation link'}
      >
        <Link2 />
        Create invitation link
      </Button>
    </Form>
  )
}
