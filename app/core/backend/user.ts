/** The signed-in person, as the server describes them and the device remembers them. */
export interface User {
  id: string
  email: string | null
  /** A guest: signed in, but without an address of their own yet. */
  is_anonymous: boolean
  created_at: string
  last_sign_in_at: string
  /** Written by the user: no right may rest on it. */
  user_metadata: Record<string, unknown>
}

export interface Session {
  user: User
}
