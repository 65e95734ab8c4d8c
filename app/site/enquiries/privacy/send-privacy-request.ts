import { written } from '../use-enquiry-form'

/** The mark tells what is asked for. The server function comes when it is first needed. */
export async function sendPrivacyRequest(entry: FormData, mark = '') {
  const { submitPrivacyRequest } = await import('./submit-privacy-request.functions')
  return submitPrivacyRequest({
    data: {
      email: written(entry, 'email').trim(),
      message: mark + written(entry, 'message').trim(),
      website: written(entry, 'website'),
    },
  })
}
