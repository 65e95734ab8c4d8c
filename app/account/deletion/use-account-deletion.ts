import { useState } from 'react'
import { endedSignIn } from '~/app/core/backend/ended-sign-in'
import { signIns } from '~/app/core/backend/sign-in'
import type { User } from '~/app/core/backend/user'
import { isConfirmed, isFreshSignIn } from './account-deletion'
import { leaveForGood } from './leave-for-good'
import { useServerClock } from './use-server-clock'

export const signInAgainPath = '/login?redirect=%2Fdelete-account'

/** What a member types to delete their account, and the deletion itself. */
export function useAccountDeletion(member: User | null) {
  const [typed, setTyped] = useState({ email: '', confirm: '' })
  // Stays on the page until the browser has left it, signed in or not.
  const [leaver, setLeaver] = useState<User | null>(null)
  const [problem, setProblem] = useState('')
  const now = useServerClock()
  const isFresh = !!member && isFreshSignIn(member, now())
  const canDelete = !leaver && isFresh && isConfirmed(typed, member.email)

  async function confirmAccountDeletion() {
    if (!canDelete) return
    setLeaver(member)
    setProblem('')
    const outcome = await deleteAccountOf(member, typed)
    if (outcome === 'leaving') return
    setProblem(outcome.problem)
    setLeaver(null)
  }

  return { typed, setTyped, leaver, isFresh, canDelete, problem, confirmAccountDeletion }
}

async function deleteAccountOf({ id }: User, typed: { email: string; confirm: string }) {
  try {
    const { deleteAccount } = await import('./delete-account.functions')
    const data = { email: typed.email.trim(), confirm: typed.confirm }
    const { ok, deletedAccount, requiresReauth, error, cleanupIncomplete } = await deleteAccount({ data })
    if (ok && deletedAccount) await leaveForGood(id, cleanupIncomplete ? '/delete-account-info' : '/register')
    else if (requiresReauth) location.assign(signInAgainPath)
    else return { problem: error || 'Account deletion could not be completed. Please try again.' }
    return 'leaving'
  } catch {
    // The answer may have got lost on its way. Where the account is gone, the frame leads off this page.
    await signIns.currentUser().catch(() => {})
    if (endedSignIn.read()?.isDeleted) return 'leaving'
    return {
      problem: "We couldn't delete your account just now. Check your connection and try again.",
    }
  }
}
