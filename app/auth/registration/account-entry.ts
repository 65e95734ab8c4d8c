/** What both registration forms ask for. */
export interface AccountEntry {
  email: string
  newsletter: boolean
}

export function accountEntry(form: HTMLFormElement): AccountEntry {
  const entry = new FormData(form)
  return { email: `${entry.get('email')}`.trim(), newsletter: entry.has('newsletter') }
}
