import type { Endpoints } from '../http/endpoint'
import { currentUser, signOut } from './current-user'
import { signInWithPassword } from './sign-in-with-password'
import { startGuest } from './start-guest'

export const endpoints: Endpoints = {
  'POST /backend/v1/auth/guest': startGuest,
  'POST /backend/v1/auth/password': signInWithPassword,
  'POST /backend/v1/auth/user': currentUser,
  'POST /backend/v1/auth/sign-out': signOut,
}
