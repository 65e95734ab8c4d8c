declare global {
  interface Navigator {
    /** Only some phones let a page ask for a contact. */
    contacts?: {
      select?: (details: string[], options: { multiple: boolean }) => Promise<{ name?: string[] }[]>
    }
  }
}

export const canPickContact = () => typeof navigator.contacts?.select === 'function'

/** The name of the contact that somebody picks; nothing when they pick none. */
export async function pickContactName() {
  try {
    const [contact] = (await navigator.contacts?.select?.(['name'], { multiple: false })) ?? []
    return contact?.name?.map((name) => name.trim()).find(Boolean)
  } catch (error) {
    if (/cancel|abort/i.test(String(error))) return
    throw error
  }
}
