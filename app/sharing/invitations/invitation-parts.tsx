import { useQueryClient } from '@tanstack/react-query'
import { Link } from '@tanstack/react-router'
import type { ReactNode } from 'react'
import { signOut } from '~/app/auth/sign-out'
import { useAuth } from '~/app/auth/use-auth'
import { formatDateTime } from '~/app/core/calendar/format-date'
import { Button } from '~/app/ui/button'

/** Stands on an invitation while something about it is found out. */
export function Waiting({ title, children }: { title: string; children?: string }) {
  return (
    <div role="status" className="py-2">
      <h1 className="flex items-center gap-3 font-display text-empty">
        <span className="busy-ring flex-none text-primary" />
        {title}
      </h1>
      {children && <p className="mt-2 text-muted-foreground">{children}</p>}
    </div>
  )
}

interface Unopened {
  title: string
  children: ReactNode
  /** A way to try again, where that may help. */
  action?: ReactNode
}

export function Unopened({ title, children, action }: Unopened) {
  return (
    <div role="alert">
      <h1 className="mb-2 font-display text-page">{title}</h1>
      <p>{children}</p>
      {action && <div className="mt-5">{action}</div>}
    </div>
  )
}

interface UncheckedProps {
  onTry: () => void
}

/** The invitation itself may be fine. */
export const Unchecked = ({ onTry }: UncheckedProps) => (
  <Unopened title="We couldn't check this invitation" action={<TryAgain onTry={onTry} />}>
    Check your connection and try again. A temporary loading problem does not use or cancel the invitation.
  </Unopened>
)

export const TryAgain = ({ onTry }: UncheckedProps) => (
  <Button variant="outline" onClick={onTry}>
    Try again
  </Button>
)

/** Signs out, and comes back to the invitation with the account that it is for. */
export function OtherAccount({ onLeave }: Pick<AccountButtonsProps, 'onLeave'>) {
  const queryClient = useQueryClient()
  const { user } = useAuth()
  async function changeAccount() {
    if (!user) return
    onLeave()
    await signOut({ userId: user.id, queryClient })
  }
  return (
    <Button size="lg" className="w-full" onClick={changeAccount}>
      Sign in with the invited email
    </Button>
  )
}

interface AccountButtonsProps {
  /** What the account is for: "view", "join". */
  purpose: string
  /** Keeps the invitation until they come back. */
  onLeave: () => void
  expiresAt?: string
}

/** The two ways to the account that an invitation needs. Most who get here are new. */
export function AccountButtons({ purpose, onLeave, expiresAt }: AccountButtonsProps) {
  return (
    <>
      <div className="grid gap-2">
        <Button asChild variant="outline" size="lg">
          <Link to="/login" onClick={onLeave}>
            Sign in to {purpose}
          </Link>
        </Button>
        <Button asChild size="lg">
          <Link to="/register" onClick={onLeave}>
            Create account to {purpose}
          </Link>
        </Button>
      </div>
      {expiresAt && (
        <p className="mt-3.5 text-support text-muted-foreground">
          If unused, this invitation expires {formatDateTime(new Date(expiresAt))}.
        </p>
      )}
    </>
  )
}
