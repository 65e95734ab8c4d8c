/*
 * Explains in public how an account is deleted, what goes and what may stay. There are two ways
 * out of the page: a link to the deletion flow for those who can sign in, and a form for those who
 * can't. The form deletes nothing itself. It files a request through the same sender as privacy
 * requests do, and the enquiry hook carries it from entry to sent.
 */
import { LogIn, Trash2, TriangleAlert } from 'lucide-react'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Textarea } from '~/app/ui/fields/textarea'
import { EnquiryForm, EnquirySent } from '../enquiries/enquiry-parts'
import { DELETION_MARK } from '../enquiries/privacy/privacy-request'
import { sendPrivacyRequest } from '../enquiries/privacy/send-privacy-request'
import { isWritten, useEnquiryForm } from '../enquiries/use-enquiry-form'
import { ReadingPage, ReadingRow } from '../reading-page'
import { RelatedLinks } from '../related-links'

export function DeleteAccountInfoPage() {
  // The button's address holds '/delete-account' in encoded form, with %2F for the slash, as the
  // path to go on to after login. It is a plain anchor and not a router link.
  return (
    <ReadingPage
      look="rows"
      icon={<Trash2 />}
      eyebrow="Quillmere"
      title="Delete your Tovera account and data"
      lead="This public page explains how to permanently delete a Tovera account and the account-owned planning data associated with it. You can use this page even if you no longer have the Android app installed."
    >
      <ReadingRow icon={<LogIn />} title="If you can sign in" className="reading-first">
        <p>
          The quickest option is the authenticated deletion flow. Sign in, open Account, choose Delete
          account, confirm your account email and type DELETE. The deletion is permanent.
        </p>
        <Button asChild size="lg" className="mt-4">
          <a href="/login?redirect=%2Fdelete-account">Sign in and delete my account</a>
        </Button>
      </ReadingRow>
      <ReadingRow title="What account deletion removes">
        <p>
          Your sign-in account, the planning spaces it owns and everything in them, such as synced drafts and
          price watches.
        </p>
        <p>
          Gift and receipt photos you uploaded, also in other people's households. A shared gift that stays
          loses its link to your photo. Where you only joined a household, just your membership goes.
        </p>
        <p>
          When you delete while signed in, this device's planning and photo caches are cleared too, and
          privacy and support enquiries sent from your account's email address are removed.
        </p>
      </ReadingRow>
      <ReadingRow icon={<TriangleAlert />} title="What may remain">
        <p>
          Shared plans that belong to somebody else, without your private photos, and public facts about
          products.
        </p>
        <p>
          Copies outside our control, such as screenshots, and pseudonymous analytics from before you signed
          up.
        </p>
        <p>
          A data-protection complaint that we haven't answered yet, and the little we must keep by law,
          against fraud or for security.
        </p>
      </ReadingRow>
      <ReadingRow title="Request deletion if you cannot access your account">
        <p className="mb-5">
          Submit the email address associated with the Tovera account. This public form creates a deletion
          request; it does not automatically delete an unauthenticated account. Quillmere may need to verify
          that you control the account before completing the deletion.
        </p>
        <DeletionRequestForm />
      </ReadingRow>
      <RelatedLinks
        links={[
          ['Privacy Policy', '/privacy'],
          ['Data Use Notice', '/data-use'],
        ]}
      />
    </ReadingPage>
  )
}

/**
 * Kept apart from the page so that the state of the enquiry lives here and the long text above
 * needn't render again with it.
 */
function DeletionRequestForm() {
  const enquiry = useEnquiryForm({
    // The 10 repeats the `minLength` of the textarea, so change both together. The prepared
    // message has 60 characters and passes as it stands, which leaves the email as the one thing
    // to fill in. The check here also matters because browsers apply `minLength` only to text that
    // somebody has edited.
    isReady: (entry) => isWritten(entry, 'email') && isWritten(entry, 'message', 10),
    // `DELETION_MARK` is what tells this call apart from an ordinary privacy request. The message
    // can't be relied on for that, since the visitor may rewrite it.
    send: (entry) => sendPrivacyRequest(entry, DELETION_MARK),
    failure: 'Your deletion request could not be submitted. Please try again.',
  })
  // The notice takes the place of the whole form, so no button is left to send the same request
  // twice.
  if (enquiry.isSent)
    return (
      <EnquirySent>
        Your account-deletion request has been submitted. Identity may need to be verified before deletion is
        completed.
      </EnquirySent>
    )
  // The names of the fields must stay 'email' and 'message', the ones `isReady` asks for. The
  // message starts from `defaultValue` and not `value`, so the browser keeps what is typed and the
  // visitor can change it freely.
  return (
    <EnquiryForm enquiry={enquiry} button={['Request account deletion', 'Submitting…']}>
      <FormField label="Account email">
        <Input name="email" type="email" autoComplete="email" maxLength={254} required />
      </FormField>
      <FormField label="Deletion request">
        <Textarea
          name="message"
          rows={5}
          minLength={10}
          maxLength={2500}
          defaultValue="Please delete my Tovera account and associated account data."
          required
        />
      </FormField>
    </EnquiryForm>
  )
}
