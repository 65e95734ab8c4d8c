import { deviceKey, forgetDeviceKey } from './device-key'
import { endedSignIn } from './ended-sign-in'
import {
  forgetSignIn,
  type KeptSignIn,
  keepSignIn,
  keptKey,
  keptSignIn,
  keptSignInName,
  leftBehind,
} from './kept-sign-in'
import { post } from './post'
import { whenUnknown } from './unknown-caller'
import type { Session, User } from './user'

/**
 * Signing in, as the pages use it. Every operation throws a `BackendError` when it is refused.
 */
interface SignIns {
  /** The sign-in this device keeps; a failing network never takes it away. */
  session(): Promise<Session | null>
  /** Hears the present session first, then every change, also from other tabs. Returns how to stop. */
  subscribe(listener: (session: Session | null) => void): () => void
  /** Asks the server who is signed in now. */
  currentUser(): Promise<User | null>
  /** Starts a guest, unless this device holds a sign-in already: then that one's user is returned. */
  startGuest(options?: { captchaToken?: string }): Promise<User | null>
  withPassword(entry: {
    email: string
    password: string
    captchaToken?: string
    leavesList?: boolean
  }): Promise<Session>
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
  openLink(code: string, options?: { leavesList?: boolean }): Promise<string>
  /** Ends the sign-in on this device at once, and on the server when it can be reached. */
  signOut(): Promise<void>
}

interface NewAccount {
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
    // A browser that cleared its storage still holds the key: the server knows whose it is.
    if (!kept) return sessionOf(await signIns.currentUser())
    const age = Date.now() - (kept.confirmedAt ?? 0)
    const confirmed = age > minute && confirm()
    if (age > 60 * minute) await confirmed
    return keptSession()
  },

  subscribe(listener) {
    let told: string | undefined
    const tell = () => {
      const session = keptSession()
      const now = JSON.stringify(session)
      if (now !== told && listeners.has(tell)) listener(session)
      told = now
    }
    const otherTab = ({ key }: StorageEvent) => {
      if (key === keptSignInName || key === null) tell()
    }
    listeners.add(tell)
    window.addEventListener('storage', otherTab)
    if (keptSignIn() || !keptKey()) queueMicrotask(tell)
    signIns.session().then(tell, tell)
    return () => {
      listeners.delete(tell)
      window.removeEventListener('storage', otherTab)
    }
  },

  currentUser: () =>
    betweenSignIns(async () => {
      const key = keptKey()
      if (!key) return forgetMemberWithoutKey()
      const { user, ...about } = await ask<CurrentUser>('/user', {}, 5)
      // Somebody else may have signed in meanwhile.
      if (keptKey() !== key) return keptSignIn()?.user ?? null
      if (user) keep({ key, user })
      else if (user === null) {
        endedSignIn.remember(keptSignIn()?.user, about)
        forget()
      }
      return user
    }),

  startGuest: (options) =>
    alone(async () => keptSignIn()?.user ?? keep(await ask<NewSignIn>('/guest', options)).user),

  withPassword: (entry) => alone(async () => keep(await ask<NewSignIn>('/password', entry))),

  async signUp(entry) {
    await ask('/sign-up', { ...entry, deviceKey: deviceKey() })
    return null
  },

  async update(changes) {
    const key = keptKey()
    const { user } = await ask<{ user: User }>('/update', changes)
    if (key && keptKey() === key) keep({ key, user })
    if (changes.email) endedSignIn.noteAddress(user.id, changes.email)
    return user
  },

  async sendPasswordReset(request) {
    await ask('/password-reset', { ...request, deviceKey: deviceKey() })
  },

  async startProvider(request) {
    const { address } = await ask<{ address: string }>('/provider', { ...request, deviceKey: deviceKey() })
    return address
  },

  openLink: (code, options) =>
    alone(async () => {
      const opened = await ask<NewSignIn & { redirectTo: string }>('/link', {
        ...options,
        code,
        deviceKey: deviceKey(),
      })
      keep(opened)
      return opened.redirectTo
    }),

  async signOut() {
    const key = keptKey()
    if (!key) return
    const told = ask('/sign-out', {}, 5).catch(noop)
    // Without its key the sign-in opens nothing, whatever the server heard.
    forget()
    forgetDeviceKey()
    await alone(async () => {
      await told
      // A late answer about this sign-in may have brought the key back.
      if (keptKey() === key) forget()
    })
  },
}

/** Browsers get their key as a cookie, phone shells in the answer. */
type NewSignIn = Pick<KeptSignIn, 'user'> & { key?: string }

interface CurrentUser {
  user: User | null
  /** Without a user: whether a member was signed in here, whether what they planned is in an account now, or deleted. */
  wasMember?: boolean
  isInAccount?: boolean
  isDeleted?: boolean
}

const minute = 60_000
const listeners = new Set<() => void>()
let confirming: Promise<void> | undefined

/** Asks the server once, however many wait for it. */
function confirm() {
  confirming ??= signIns
    .currentUser()
    .then(noop, noop)
    .finally(() => {
      confirming = undefined
    })
  return confirming
}

whenUnknown(confirm)

function ask<Answer>(path: string, body: unknown = {}, patience = 30) {
  return post<Answer>(`/auth${path}`, body, { signal: AbortSignal.timeout(patience * 1000) })
}

function keep(signIn: NewSignIn): Session {
  endedSignIn.forget()
  keepSignIn(signIn)
  for (const tell of listeners) tell()
  return { user: signIn.user }
}

function forget() {
  forgetSignIn()
  for (const tell of listeners) tell()
}

/** Where the browser has let go of the cookies alone, the copy still tells whose planner this was. */
function forgetMemberWithoutKey() {
  const member = leftBehind()
  if (member?.is_anonymous === false) {
    endedSignIn.remember(member)
    forget()
  }
  return null
}

const keptSession = () => sessionOf(keptSignIn()?.user)
const sessionOf = (user: User | null | undefined): Session | null => (user ? { user } : null)

/**
 * The server's answer brings the cookie, the other half of the key. So a new sign-in has all tabs to itself: beside
 * it, a late answer about an earlier one would leave two halves that don't fit.
 */
const alone = <T>(work: () => Promise<T>) => inTurn('exclusive', work)
const betweenSignIns = <T>(work: () => Promise<T>) => inTurn('shared', work)

async function inTurn<T>(mode: LockMode, work: () => Promise<T>): Promise<T> {
  return navigator.locks ? navigator.locks.request(keptSignInName, { mode }, work) : work()
}

const noop = () => {}
