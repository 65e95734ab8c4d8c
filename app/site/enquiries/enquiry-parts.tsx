import { CircleCheck } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button } from '~/app/ui/button'
import { Form, FormProblem } from '~/app/ui/fields/form'
import { WebsiteTrap } from '~/app/ui/fields/website-trap'
import { NeedsScripts } from '../needs-scripts'
import type { useEnquiryForm } from './use-enquiry-form'
import './enquiry-parts.css'

interface EnquiryFormProps {
  enquiry: ReturnType<typeof useEnquiryForm>
  /** What the button says, and what it says while it sends. */
  button: [still: string, busy: string]
  children: ReactNode
}

export function EnquiryForm({ enquiry, button: [still, busy], children }: EnquiryFormProps) {
  return (
    <Form {...enquiry.form} className="enquiry-form">
      {children}
      <WebsiteTrap />
      <FormProblem />
      <NeedsScripts what="Sending this form" />
      <Button size="lg" disabled={!enquiry.canSend} busy={enquiry.isSending && busy}>
        {still}
      </Button>
    </Form>
  )
}

/** Takes the place of a form that has been sent, where the keyboard goes on. */
export function EnquirySent({ children }: { children: ReactNode }) {
  return (
    <div role="status" tabIndex={-1} ref={focus} className="enquiry-sent">
      <CircleCheck />
      <div>{children}</div>
    </div>
  )
}

const focus = (element: HTMLElement | null) => element?.focus()
