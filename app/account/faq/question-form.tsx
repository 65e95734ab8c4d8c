/*
 * Lets somebody put a question to support from the FAQ page. useEnquiryForm runs the form: isReady
 * judges what was entered, send passes it on, and isSent swaps the fields for a thank-you with a
 * way to start again. The address is kept in state here, because the fields are uncontrolled and
 * lose their text when they are swapped out.
 */
import { Link } from '@tanstack/react-router'
import { useState } from 'react'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { EnquiryForm, EnquirySent } from '~/app/site/enquiries/enquiry-parts'
import { sendSupportRequest } from '~/app/site/enquiries/support/send-support-request'
import { isWritten, useEnquiryForm, written } from '~/app/site/enquiries/use-enquiry-form'
import { Button } from '~/app/ui/button'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Textarea } from '~/app/ui/fields/textarea'

export function QuestionForm() {
  const user = useSignedInUser()
  // A guest starts with a blank field. An account may lack an address too, which is why the input
  // below falls back to ''.
  const [email, setEmail] = useState(user.is_anonymous ? '' : user.email)
  const enquiry = useEnquiryForm({
    // The 3 and the 10 repeat the minLength of the subject and message fields below. Change them
    // together, or the browser and this check will disagree about the same entry.
    isReady: (entry) =>
      isWritten(entry, 'email') && isWritten(entry, 'subject', 3) && isWritten(entry, 'message', 10),
    send: (entry) => {
      // Remembered for the next question: after "Ask another question" a new form opens with this
      // address filled in, while subject and message are empty again.
      setEmail(written(entry, 'email'))
      // The form asks for no category, so 'other' goes along with each question.
      return sendSupportRequest(entry, 'other')
    },
    failure: 'Your question could not be sent. Please try again.',
  })
  return (
    <section aria-labelledby="ask-a-question">
      <p className="text-support text-muted-foreground">Still need help?</p>
      <h2 id="ask-a-question" className="font-display text-section">
        Ask us a question
      </h2>
      <p className="mb-5 text-muted-foreground">
        Couldn't find your answer above? Send your question here. It goes to the Tovera support team, who can
        reply to the email you provide.
      </p>
      {enquiry.isSent ? (
        <EnquirySent>
          <p className="font-bold">Your question has been sent.</p>
          <p>You can return to the FAQs at any time.</p>
          <Button variant="outline" onClick={enquiry.startAgain}>
            Ask another question
          </Button>
        </EnquirySent>
      ) : (
        <EnquiryForm enquiry={enquiry} button={['Send my question', 'Sending…']}>
          <FormField label="Your email address">
            <Input
              name="email"
              type="email"
              autoComplete="email"
              maxLength={254}
              defaultValue={email ?? ''}
              required
            />
          </FormField>
          <FormField label="What is your question about?">
            <Input
              name="subject"
              minLength={3}
              maxLength={120}
              placeholder="e.g. Sharing my wishlist"
              required
            />
          </FormField>
          <FormField label="Your question">
            <Textarea
              name="message"
              rows={5}
              minLength={10}
              maxLength={3000}
              placeholder="Tell us what you'd like to know…"
              required
            />
          </FormField>
          <p className="text-support text-muted-foreground">
            Please don't include passwords, payment details or private information about people in your lists.
            For data-rights requests, use the{' '}
            <Link to="/privacy" hash="privacy-request" className="text-link">
              Privacy & data request
            </Link>{' '}
            page.
          </p>
        </EnquiryForm>
      )}
    </section>
  )
}
