/*
 * Walks a newcomer through two steps held in one piece of state: the address form first, and once
 * it continues, a form for one person. The second form saves the person and then goes to the
 * Christmas page, remembering a finished save so that a failed page change can be tried again by
 * itself. Both steps give way to a waiting notice while a redirect is pending.
 */
import { useNavigate } from '@tanstack/react-router'
import { UserPlus } from 'lucide-react'
import { useState } from 'react'
import { AuthCard } from '~/app/auth/auth-card'
import { EmailFirstSignUpForm } from '~/app/auth/registration/email-first-sign-up-form'
import { SignInInstead } from '~/app/auth/registration/sign-in-instead'
import { askToSignInAgain } from '~/app/auth/sign-in/way-back'
import { WaitingPage } from '~/app/auth/waiting-page'
import { useWwwRedirectPending } from '~/app/core/document/www-visitor'
import { Button } from '~/app/ui/button'
import { Form, FormProblem, refuse } from '~/app/ui/fields/form'
import { useOnce } from '~/app/ui/use-once'
import { refuseOrDoubt } from '../saving/not-saved'
import { firstPersonProblem, isInAccountByNow, saveFirstPerson } from './first-person'
import { FirstPersonFields } from './first-person-fields'

/** Starts a gift list: an address first, then one person to buy for. */
export function StartPage() {
  // The step lives here, above both forms, and only onContinue moves it on to 'person'. Nothing
  // sets it back to 'address'.
  const [step, setStep] = useState<'address' | 'person'>('address')
  const leaving = useWwwRedirectPending()
  // The pending redirect is asked about first, so it hides whichever step is current.
  return (
    <div data-tov-onboarding>
      {leaving ? (
        <WaitingPage>Checking your saved gift list…</WaitingPage>
      ) : step === 'address' ? (
        <AddressStep onContinue={() => setStep('person')} />
      ) : (
        <PersonStep />
      )}
    </div>
  )
}

function AddressStep({ onContinue }: { onContinue: () => void }) {
  const navigate = useNavigate()
  return (
    <AuthCard
      title="Start your free gift list ♡"
      description="Save Christmas and birthday gift ideas, organise your budgets and come back whenever you like. We'll email you a secure link first, then you can choose your password."
      footer={<SignInInstead />}
    >
      <EmailFirstSignUpForm
        continueLabel="Add my first person"
        onContinue={onContinue}
        onAlreadySignedIn={() => navigate({ to: '/all-plans', replace: true })}
      />
    </AuthCard>
  )
}

function PersonStep() {
  const navigate = useNavigate()
  const [entries, setEntries] = useState({ name: '', budget: '' })
  const [busy, once] = useOnce()
  // Turns true after saveFirstPerson has succeeded, and tells later submits that only the
  // navigation is left.
  const [saved, setSaved] = useState(false)

  // A problem with the entries goes straight back to the form and goOn doesn't run. After a save
  // the check is skipped, since the entries are no longer used.
  const submit = () => (saved ? null : firstPersonProblem(entries)) ?? once(goOn)

  async function goOn() {
    if (!saved) {
      try {
        // Asked before saving: if the answer is yes, the person isn't saved here and the sign-in
        // request takes over, with '/christmas' as the place to go.
        if (await isInAccountByNow()) return askToSignInAgain('/christmas')
        await saveFirstPerson(entries)
      } catch (error) {
        const failed = "We couldn't save that person. Please try again. Your details are still here."
        return refuseOrDoubt(null, failed, error)
      }
      // Has to come before navigate. If navigation fails, the next submit finds saved set and
      // skips the block above, so the same person isn't added twice.
      setSaved(true)
    }
    try {
      await navigate({ to: '/christmas', replace: true })
    } catch {
      return refuse(null, 'Your person was saved. Open your list to continue.')
    }
  }

  return (
    <AuthCard
      title="Start with one person 🎁"
      description="Who are you buying for? Add a name to start your Christmas gift list. You can save gift ideas and set budgets later."
      footer={<SignInInstead />}
    >
      <Form method="post" aria-busy={busy} onSubmit={submit} className="grid gap-3">
        <FirstPersonFields entries={entries} onChange={setEntries} disabled={busy} />
        <FormProblem />
        <Button size="lg" className="mt-2" busy={busy && 'Adding person…'} disabled={!entries.name.trim()}>
          <UserPlus />
          {saved ? 'Open my list' : 'Add person and continue'}
        </Button>
        <p className="text-support text-muted-foreground">
          Your first person is saved to this device while you verify your email. Choose a password from the
          link we sent to access your lists on other devices.
        </p>
      </Form>
    </AuthCard>
  )
}
