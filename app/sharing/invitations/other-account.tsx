import { useQueryClient } from '@tanstack/react-query'
import { signOut } from '~/app/auth/sign-out'
import { useAuth } from '~/app/auth/use-auth'
import { Button } from '~/app/ui/button'

/** Signs out. Whoever keeps the invitation first comes back to it with the account that was invited. */
export function OtherAccount({ onLeave }: { onLeave: () => void }) {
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
