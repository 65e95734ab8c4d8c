import { useQuery } from '@tanstack/react-query'
import { useSignedInUser } from '~/app/auth/use-signed-in-user'
import { planningSpaceQuery } from './planning-space'

/** Whether the household on screen is the signed-in person's own. Not before it is loaded. */
export function useIsOwner() {
  const { id } = useSignedInUser()
  return useQuery(planningSpaceQuery).data?.household.owner_user_id === id
}
