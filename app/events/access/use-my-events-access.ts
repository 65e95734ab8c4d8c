import { useQuery } from '@tanstack/react-query'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { isPermanentUser } from '~/app/auth/user-kind'
import { getMyEventsAccess, type MyEventsAccess } from './my-events-access'

/** Whether this account plans events, and how to ask again where nobody could say. */
export function useMyEventsAccess(): { access: MyEventsAccess | 'checking'; checkAgain: () => void } {
  const user = useSignedInUser()
  const isPermanent = isPermanentUser(user)
  const { data, isError, refetch } = useQuery({
    queryKey: ['my-events-access', user.id],
    queryFn: async () => {
      const access = await getMyEventsAccess(true)
      // Whoever was let in stays in while the network is gone.
      if (access === 'unavailable') throw new Error('Access to My Events could not be checked.')
      return access
    },
    enabled: isPermanent,
    networkMode: 'always',
    retry: false,
  })
  const unknown = isError ? 'unavailable' : 'checking'
  return { access: isPermanent ? (data ?? unknown) : 'denied', checkAgain: () => void refetch() }
}
