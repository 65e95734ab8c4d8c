import type { QueryClient } from '@tanstack/react-query'
import { signOut } from '~/app/auth/sign-out'
import { signIns } from '~/app/core/backend/sign-in'
import { tabStorage } from '~/app/core/device-storage/device-storage'

const NATIVE_ACCOUNT_SELECTION_KEY = 'tovera:native-account-selection'

/** While somebody picks another account, nobody is signed in and there is nothing to hide. */
export const isChoosingAccount = () => tabStorage.read(NATIVE_ACCOUNT_SELECTION_KEY) === '1'

export const accountChosen = () => tabStorage.remove(NATIVE_ACCOUNT_SELECTION_KEY)

/** The way on for who doesn't know the PIN: without the account, the app opens. */
export async function signOutToChooseAccount(queryClient: QueryClient) {
  try {
    const session = await signIns.session()
    tabStorage.write(NATIVE_ACCOUNT_SELECTION_KEY, '1')
    await signOut({ userId: session?.user.id, queryClient })
  } catch (error) {
    accountChosen()
    throw error
  }
}
