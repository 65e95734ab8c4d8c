/*
 * Renders one form that sends either a privacy enquiry or a complaint, together with an email
 * address. The chosen radio selects an entry of a table, which supplies the label, button text,
 * length limit and mark. The shared enquiry hook receives the readiness check and the send
 * function; once it reports the message as sent, a confirmation replaces the form.
 */
import { useState } from 'react'
import { FormField } from '~/app/ui/fields/form-field'
import { Input } from '~/app/ui/fields/input'
import { Textarea } from '~/app/ui/fields/textarea'
import { EnquiryForm, EnquirySent } from '../enquiries/enquiry-parts'
import { COMPLAINT_MARK } from '../enquiries/privacy/privacy-request'
import { sendPrivacyRequest } from '../enquiries/privacy/send-privacy-request'
import { isWritten, useEnquiryForm } from '../enquiries/use-enquiry-form'

/**
 * The keys serve as radio values and as the type of the state, so a new kind needs an entry here
 * and a place in the list of radios below. A complaint may be 100 characters shorter than an
 * enquiry, 2900 against 3000.
 */
const kinds = {
  enquiry: {
    name: 'Privacy enquiry or data-rights request',
    label: 'Your question or request',
    button: 'Send privacy request',
    longest: 3000,
    mark: '',
  },
  complaint: {
    name: 'Data protection complaint',
    label: 'Your complaint',
    button: 'Submit complaint',
    longest: 2900,
    mark: COMPLAINT_MARK,
  },
}

export function PrivacyRequestForm() {
  const [kind, setKind] = useState<keyof typeof kinds>('enquiry')
  const { label, button, longest, mark } = kinds[kind]
  const enquiry = useEnquiryForm({
    // The minimum of 10 is repeated as minLength on the textarea, so change both together.
    isReady: (entry) => isWritten(entry, 'email') && isWritten(entry, 'message', 10),
    send: (entry) => sendPrivacyRequest(entry, mark),
    failure: 'Your enquiry could not be submitted. Please try again.',
  })
  if (enquiry.isSent)
    return (
      <EnquirySent>
        Your privacy request has been submitted. Keep a copy of your message for your records.
      </EnquirySent>
    )
  return (
    <EnquiryForm enquiry={enquiry} button={[button, 'Sending…']}>
      <fieldset className="request-kinds">
        <legend>Request type</legend>
        <div className="choice-rows">
          {(['enquiry', 'complaint'] as const).map((value) => (
            <label key={value} className="choice-row">
              <input
                type="radio"
                name="kind"
                value={value}
                checked={kind === value}
                onChange={() => setKind(value)}
              />
              {kinds[value].name}
            </label>
          ))}
        </div>
      </fieldset>
      <FormField label="Email">
        <Input name="email" type="email" autoComplete="email" maxLength={254} required />
      </FormField>
      <FormField label={label}>
        <Textarea name="message" rows={6} minLength={10} maxLength={longest} required />
      </FormField>
    </EnquiryForm>
  )
}
