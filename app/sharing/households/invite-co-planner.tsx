/*
 * Turns an email address into a private join link and lets the inviter hand it on. The component
 * holds only the text being typed; the busy flag, the latest link and the request itself come from
 * the `coPlanners` state passed in. Submitting checks the address and calls `invite`, which puts
 * the new link into that state. `JoinLink` then appears below the form, with one button that
 * copies the bare address and one that shares a whole message.
 */
import { Copy, Share } from 'lucide-react'
import { useState } from 'react'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { invitationLifetime } from '~/app/core/invitation-lifetime'
import { isEmailAddress } from '~/app/core/text/email-address'
import { Button } from '~/app/ui/button'
import { Form, refuse } from '~/app/ui/fields/form'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { toast } from '~/app/ui/notices/toast'
import { Section } from '~/app/ui/page/section'
import { shareFromDevice } from '../hand-on'
import { MadeLink } from '../made-link'
import type { HouseholdJoinLink } from './members'
import type { CoPlannersState } from './use-co-planners'

export function InviteCoPlanner({ coPlanners }: { coPlanners: CoPlannersState }) {
  const { isBusy, link, invite } = coPlanners
  const [email, setEmail] = useState('')

  function submit() {
    // Checked before `invite`, so a malformed address costs no request. The text goes on as typed:
    // `useCoPlanners` trims and lowercases it.
    if (!isEmailAddress(email)) return refuse('email', 'Enter the email address they use for Tovera.')
    // The callback runs only once the link exists, so after a failure the typed address stays in
    // the field for another attempt.
    return invite(email, () => {
      setEmail('')
      toast.success('Join household link created', {
        description: `It can be used once and expires after ${invitationLifetime.other}.`,
      })
    })
  }

  return (
    <Section title="Add a trusted co-planner">
      <p className="-mt-2 mb-3 text-small text-muted-foreground">
        Enter the email address they use for Tovera. They must open the private Join household link while
        signed in with that same email. The link can be used once and expires after {invitationLifetime.other}
        .
      </p>
      <Form onSubmit={submit} className="flex flex-wrap items-end gap-2 *:first:grow *:first:basis-48">
        <FormField label="Co-planner email address">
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
        <Button variant="secondary" size="lg" className="px-4" disabled={isBusy || !email.trim()}>
          Create link
        </Button>
      </Form>
      {link && <JoinLink link={link} />}
    </Section>
  )
}

/**
 * A `keptFrom` of ['Ann', 'Ben'] adds "Still hidden from them: Ann, Ben." The comparison with 0
 * matters: a bare `length` would print a 0 for an empty list.
 */
function JoinLink({ link }: { link: HouseholdJoinLink }) {
  return (
    <MadeLink
      made={link.joinUrl}
      title={`Join household link for ${link.email}`}
      address={link.joinUrl}
      note={
        <>
          Single use · expires {formatDateTime(new Date(link.expiresAt))}
          {link.keptFrom.length > 0 && (
            <span className="mt-1 block">
              Still hidden from them: {link.keptFrom.join(', ')}. Until they can see everybody, no family link
              opens.
            </span>
          )}
        </>
      }
    >
      <Button variant="outline" onClick={() => copyJoinLink(link)}>
        <Copy />
        Copy link
      </Button>
      <Button onClick={() => shareJoinLink(link)}>
        <Share />
        Share
      </Button>
    </MadeLink>
  )
}

async function copyJoinLink({ joinUrl }: HouseholdJoinLink) {
  try {
    // Browsers reject this when permission is denied, and have no `clipboard` outside a secure
    // context. Both end in the catch.
    await navigator.clipboard.writeText(joinUrl)
    toast.success('Join household link copied')
  } catch {
    toast.error("Couldn't copy the join link")
  }
}

async function shareJoinLink({ joinUrl }: HouseholdJoinLink) {
  // The address is part of the text because the clipboard fallback copies the text alone.
  const text = `Join my household gift planning in Tovera. This private link can be used once and expires in ${invitationLifetime.other}: ${joinUrl}`
  try {
    // A truthy answer ends it here. Otherwise the message is copied, so the button still gives the
    // user something to send.
    if (await shareFromDevice({ title: 'Join household planning', text, url: joinUrl })) return
    await navigator.clipboard.writeText(text)
    toast.success('Join message copied')
  } catch {
    toast.error("Couldn't share the join link")
  }
}
