/*
 * Puts a mailed link's question to its reader and carries out the answer. The wording and the list
 * that may come along are derived from the link's details; the reader's choice about that list
 * reaches `open` through tab storage, while `asksWhose` follows it here to show or hide the
 * address field. Both answers run through `attempt`, which allows one at a time and turns a
 * failure into a message. The parent decides what is shown after a refusal or an ended link.
 */
import { Smartphone } from 'lucide-react'
import { useRef, useState } from 'react'
import { signIns } from '~/app/core/backend/sign-in'
import { Button } from '~/app/ui/button'
import { EmailAddress } from '~/app/ui/email-address'
import { FieldError } from '~/app/ui/fields/field-error'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { PersonTag } from '~/app/ui/shapes/person-tag'
import { AuthCard } from '../auth-card'
import { ListChoice } from '../list-on-device/list-choice'
import { leavesList } from '../list-on-device/list-on-device'
import { endLink, type LinkDetails } from './link-details'
import { linkQuestion } from './link-question'
import { isRefused, reasonOf } from './refused'

interface LinkQuestionPageProps {
  code: string
  link: LinkDetails
  /** The link was opened elsewhere, or ended meanwhile. */
  onRefused: () => void
  onEnded: () => void
}

/** Asks whether the link is its reader's, and opens it only then: mail scanners press no buttons. */
export function LinkQuestionPage({ code, link, onRefused, onEnded }: LinkQuestionPageProps) {
  // `comesAlong` is null unless a guest other than the link's own account has something planned on
  // this device.
  const { title, description, facts, device, comesAlong, yes } = linkQuestion(link)
  const [busy, setBusy] = useState<'opening' | 'ending' | null>(null)
  const [error, setError] = useState('')
  // Somebody else may have sent them the link to an account of their own, and would get the list.
  const [asksWhose, setAsksWhose] = useState(comesAlong !== null && !link.isAskedHere)
  // Null while the field isn't shown; `typed` is then undefined, and `asksWhose` is false, so
  // nothing is compared.
  const address = useRef<HTMLInputElement>(null)

  // Busy is cleared only on failure. After success the page is about to be left or replaced, and
  // both buttons stay disabled until then.
  async function attempt(what: 'opening' | 'ending', work: () => Promise<unknown>) {
    setBusy(what)
    setError('')
    try {
      await work()
    } catch (failure) {
      // A refusal for good, such as a 409, has the parent read the link's details again, which may
      // replace this page. After a 429, a 503 or a lost request the reader can simply press again.
      if (isRefused(failure)) onRefused()
      setError(reasonOf(failure))
      setBusy(null)
    }
  }
  async function open() {
    const typed = address.current?.value.trim().toLowerCase()
    if (asksWhose && typed !== link.email) {
      address.current?.focus()
      return setError(typed ? 'This link is for another email address.' : 'Type your email address.')
    }
    // The stored choice counts only when there is a list to choose about; otherwise false is sent,
    // whatever an earlier visit left in the tab. Replacing the location keeps the link's page out
    // of the history.
    await attempt('opening', async () =>
      location.replace(
        await signIns.openLink(code, { leavesList: comesAlong !== null && leavesList.read() }),
      ),
    )
  }
  // `onEnded` runs only once the server has ended the link; a failure before that goes to
  // `attempt`.
  const end = async () => {
    await endLink(code)
    onEnded()
  }

  return (
    <AuthCard title={title} description={description}>
      <PersonTag className="pr-12 pb-4">
        <p className="text-support text-muted-foreground">For</p>
        <p className="font-display text-tile">
          <EmailAddress>{link.email ?? ''}</EmailAddress>
        </p>
        <p className="mt-1 text-small">{facts[0]}</p>
        {facts[1] && <p className="text-support text-muted-foreground">{facts[1]}</p>}
      </PersonTag>
      {device && (
        <div className="mt-4 flex gap-3">
          <Smartphone className="text-primary-deep" />
          <div className="min-w-0">
            <p className="text-small font-bold">{device.title}</p>
            <p className="text-support text-muted-foreground">{device.text}</p>
          </div>
        </div>
      )}
      {comesAlong && (
        <div className="mt-4 grid gap-3">
          <ListChoice list={comesAlong} onChange={(comes) => setAsksWhose(comes && !link.isAskedHere)} />
          {asksWhose && (
            <FormField label="Your email address" hint="So that this list goes to nobody else.">
              <Input ref={address} type="email" autoComplete="email" />
            </FormField>
          )}
        </div>
      )}
      {error && <FieldError className="mt-4">{error}</FieldError>}
      <div className="mt-5 grid gap-2">
        <Button
          size="lg"
          busy={busy === 'opening' && 'Signing you in…'}
          disabled={busy !== null}
          onClick={open}
        >
          {yes}
        </Button>
        <Button
          variant="ghost"
          busy={busy === 'ending' && 'Ending the link…'}
          disabled={busy !== null}
          onClick={() => attempt('ending', end)}
        >
          This wasn't me
        </Button>
      </div>
    </AuthCard>
  )
}
