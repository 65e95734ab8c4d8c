/** What both registration forms ask for. */
export interface AccountEntry {
  email: string
  newsletter: boolean
}

export function accountEntry({ elements }: HTMLFormElement): AccountEntry {
  // Also while they are being sent: `FormData` has nothing of disabled fields.
  const field = (name: string) => elements.namedItem(name) as HTMLInputElement
  return { email: field('email').value.trim(), newsletter: field('newsletter').checked }
}
