import { type KeptSignIn, keptSignIn, keptSignInName } from './kept-sign-in'
import { post } from './post'
import type { Session, User } from './user'

/**
 * Signing in, as the pages use it. Every operation throws a `BackendError` when it is refused.
 */
export interface SignIns {
  /** The sign-in this device keeps; a failing network never takes it away. */
  session(): Promise<Session | null>
  /** Hears the present session first, then every change, also from other tabs. Returns how to stop. */
  subscribe(listener: Listener): () => void
  /** Asks the server who is signed in now. */
  currentUser(): Promise<User | null>
  /** Starts a guest, unless this device holds a sign-in already: then that one's user is returned. */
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
  /** Spends the one-time code of a link, signs in, and answers where the link leads. */
  openLink(code: string): Promise<string>
  /** Ends the sign-in on this device at once, and on the server when it can be reached. */
  signOut(): Promise<void>
}

type Listener = (session: Session | null) => void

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

export const signIns: SignIns = {
  async session() {
    const kept = keptSignIn()
    if (!kept) return null
    confirming ??= signIns.currentUser().then(noop, () => {
      confirming = undefined
    })
    if (Date.now() - kept.confirmedAt > trustFor) await confirming
    return sessionOf(keptSignIn())
  },

  subscribe(listener) {
    let heard = false
    const tell: Listener = (session) => {
      heard = true
      listener(session)
    }
    const otherTab = ({ key }: StorageEvent) => {
      if (key === keptSignInName || key === null) tell(sessionOf(keptSignIn()))
    }
    listeners.add(tell)
    window.addEventListener('storage', otherTab)
    signIns.session().then((session) => {
      if (!heard && listeners.has(tell)) tell(session)
    })
    return () => {
      listeners.delete(tell)
      window.removeEventListener('storage', otherTab)
    }
  },

  async currentUser() {
    const kept = keptSignIn()
    if (!kept) return null
    const { user } = await post<{ user: User | null }>('/auth/user', {}, AbortSignal.timeout(patience))
    // Somebody else may have signed in meanwhile.
    if (keptSignIn()?.key !== kept.key) return sessionOf(keptSignIn())?.user ?? null
    if (user) confirm(kept, user)
    else change(null)
    return user
  },

  startGuest: (options) =>
    alone(async () => keptSignIn()?.user ?? keep(await post<NewSignIn>('/auth/guest', options)).user),

  withPassword: (entry) => alone(async () => keep(await post<NewSignIn>('/auth/password', entry))),

  async signUp(entry) {
    await post('/auth/sign-up', entry)
    return null
  },

  async update(changes) {
    const kept = keptSignIn()
    const { user } = await post<{ user: User }>('/auth/update', changes)
    if (kept && keptSignIn()?.key === kept.key) confirm(kept, user)
    return user
  },

  async sendPasswordReset(request) {
    await post('/auth/password-reset', request)
  },

  async startProvider(request) {
    const { address } = await post<{ address: string }>('/auth/provider', request)
    return address
  },

  openLink: (code) =>
    alone(async () => {
      const opened = await post<NewSignIn & { redirectTo: string }>('/auth/link', { code })
      keep(opened)
      return opened.redirectTo
    }),

  async signOut() {
    if (!keptSignIn()) return
    const told = post('/auth/sign-out', {}, AbortSignal.timeout(patience))
    change(null)
    // The key is gone from this device: without it the sign-in opens nothing, whatever the server heard.
    await told.catch(noop)
  },
}

interface NewSignIn {
  key: string
  user: User
}

const trustFor = 60 * 60_000
const patience = 8_000
const listeners = new Set<Listener>()
let confirming: Promise<void> | undefined

function keep({ key, user }: NewSignIn): Session {
  change({ key, user, confirmedAt: Date.now() })
  return { user }
}

function confirm(kept: KeptSignIn, user: User) {
  const same = JSON.stringify(user) === JSON.stringify(kept.user)
  if (!same || Date.now() - kept.confirmedAt > trustFor) change({ ...kept, user, confirmedAt: Date.now() })
}

function change(kept: KeptSignIn | null) {
  if (kept) localStorage.setItem(keptSignInName, JSON.stringify(kept))
  else localStorage.removeItem(keptSignInName)
  for (const tell of listeners) tell(sessionOf(kept))
}

const sessionOf = (kept: KeptSignIn | null): Session | null => kept && { user: kept.user }

/** Two tabs that sign in at once would each keep half of the other's key. */
function alone<T>(work: () => Promise<T>): Promise<T> {
  return navigator.locks ? navigator.locks.request(keptSignInName, work) : work()
}

const noop = () => {}
