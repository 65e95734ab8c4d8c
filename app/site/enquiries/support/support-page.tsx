/*
 * Gives anyone, signed in or not, a page to write to support. SupportPage holds the guidance and
 * sends questions about data rights to the privacy page; SupportForm holds the fields and the
 * sending. useEnquiryForm gets the rule for when the form is ready and the function that sends it,
 * and EnquiryForm draws the button and any problem from its state.
 */
import { Link } from '@tanstack/react-router'
import { LifeBuoy, ShieldCheck } from 'lucide-react'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Select } from '~/app/ui/fields/select'
import { Textarea } from '~/app/ui/fields/textarea'
import { ReadingPage } from '../../reading-page'
import { EnquiryForm, EnquirySent } from '../enquiry-parts'
import { isWritten, useEnquiryForm, written } from '../use-enquiry-form'
import { sendSupportRequest } from './send-support-request'
import { SUPPORT_CATEGORIES } from './support-request'
import './support-page.css'

/**
 * Keeps no state of its own; what changes while someone writes and sends is inside SupportForm, so
 * the text around it stays when the form gives way to the thanks.
 */
export function SupportPage() {
  return (
    <ReadingPage
      look="column"
      icon={<LifeBuoy />}
      eyebrow="Quillmere"
      title="Tovera support"
      lead={
        <p className="text-body text-muted-foreground">
          Send a support request about your account, gift planning, shopping features, notifications or a
          technical problem. You do not need to be signed in to use this page.
        </p>
      }
    >
      <section className="support-privacy">
        <ShieldCheck />
        <div>
          <h2>Keep private information out of your message</h2>
          <p>
            Do not send passwords, payment-card details or unnecessary sensitive information about the people
            or gifts in your plans. Support stores the reply email, category, subject and message you submit
            so the request can be handled.
          </p>
          <p>
            For access, correction, deletion or another data-rights question, use the dedicated{' '}
            <Link to="/privacy" hash="privacy-request" className="text-link">
              Privacy & data request
            </Link>{' '}
            process instead.
          </p>
        </div>
      </section>
      <section>
        <h2 className="font-display text-section">Send a support request</h2>
        <p className="mb-5 text-body text-muted-foreground">
          Use an email address where you can receive a reply if one is needed. This page does not promise a
          response time.
        </p>
        <SupportForm />
      </section>
    </ReadingPage>
  )
}

function SupportForm() {
  // The numbers 3 and 10 repeat the minLength of the subject and the message below, so change them
  // together. The category has no number, as it is picked from a list and not typed.
  const enquiry = useEnquiryForm({
    isReady: (entry) =>
      isWritten(entry, 'email') &&
      isWritten(entry, 'category') &&
      isWritten(entry, 'subject', 3) &&
      isWritten(entry, 'message', 10),
    // The category is read from the entry here and passed on its own; sendSupportRequest reads the
    // other fields by their names.
    send: (entry) => sendSupportRequest(entry, written(entry, 'category')),
    failure: 'Your support request could not be submitted. Please try again.',
  })
  // Takes the whole form away once it is sent, so the same text can't be submitted twice from it.
  // EnquirySent takes the focus, which would otherwise be lost with the button.
  if (enquiry.isSent) return <EnquirySent>Your support request has been submitted.</EnquirySent>
  // The name of each field is the key under which isReady and sendSupportRequest look it up, so
  // renaming one means changing it there too. The category starts on an empty, disabled option,
  // which makes the sender choose. The options carry the keys of SUPPORT_CATEGORIES as values and
  // show the labels.
  return (
    <EnquiryForm enquiry={enquiry} button={['Send support request', 'Sending…']}>
      <FormField label="Reply email">
        <Input name="email" type="email" autoComplete="email" maxLength={254} required />
      </FormField>
      <FormField label="What do you need help with?">
        <Select name="category" defaultValue="" required>
          <option value="" disabled>
            Choose a category
          </option>
          {Object.entries(SUPPORT_CATEGORIES).map(([category, label]) => (
            <option key={category} value={category}>
              {label}
            </option>
          ))}
        </Select>
      </FormField>
      <FormField label="Subject">
        <Input name="subject" minLength={3} maxLength={120} required />
      </FormField>
      <FormField
        label="What happened?"
        hint="Include the steps you were taking and what you expected to happen. Do not include a password or payment information."
      >
        <Textarea name="message" rows={7} minLength={10} maxLength={3000} required />
      </FormField>
    </EnquiryForm>
  )
}
