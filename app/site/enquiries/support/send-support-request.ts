/*
 * Turns the filled-in support form into the data that submitSupportRequest expects, and leaves the
 * texts untrimmed.
 */
import { written } from '../use-enquiry-form'

/** The server function comes when it is first needed. */
export async function sendSupportRequest(entry: FormData, category: string) {
  const { submitSupportRequest } = await import('./submit-support-request.functions')
  return submitSupportRequest({
    data: {
      category,
      email: written(entry, 'email'),
      subject: written(entry, 'subject'),
      message: written(entry, 'message'),
      website: written(entry, 'website'),
    },
  })
}
