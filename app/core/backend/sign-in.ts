import type { Session, User } from './user'

/**
 * Signing in, as the pages use it. Every operation throws a `BackendError` when it is refused.
 */
export interface SignIns {
  /** The sign-in this device keeps; a failing network never takes it away. */
  session(): Promise<Session | null>
  /** Hears every change, also from other tabs. Returns how to stop. */
  subscribe(listener: (session: Session | null) => void): () => void
  /** Asks the server who is signed in now. */
  currentUser(): Promise<User | null>
  startGuest(options?: { captchaToken?: string }): Promise<User | null>
  withPassword(entry: { email: string; password: string; captchaToken?: string }): Promise<Session>
  signUp(entry: NewAccount): Promise<Session | null>
  update(change: UserChange): Promise<User>
  sendPasswordReset(request: { email: string; redirectTo: string; captchaToken?: string }): Promise<void>
  /** Answers the provider's address; the page decides when to leave. */
  startProvider(request: {
    provider: 'google' | 'azure'
    redirectTo: string
    scopes?: string
  }): Promise<string>
  signOut(): Promise<void>
}

export interface NewAccount {
  email: string
  password: string
  redirectTo: string
  metadata?: Record<string, unknown>
  captchaToken?: string
}

export interface UserChange {
  email?: string
  password?: string
  metadata?: Record<string, unknown>
  redirectTo?: string
}
