import type { Endpoints } from '../http/endpoint'
import { connectedAppEndpoints } from './connected-apps/endpoints'
import { currentUser } from './current-user'
import { aboutLink } from './links/about-link'
import { endLink } from './links/end-link'
import { openLink } from './links/open-link'
import { renewLink } from './links/renew-link'
import { listHere } from './list-here'
import { sendPasswordReset } from './password-reset'
import { finishProvider, startProvider } from './providers/visit'
import { signInWithPassword } from './sign-in-with-password'
import { signOut } from './sign-out'
import { signUp } from './sign-up'
import { startGuest } from './start-guest'
import { updateUser } from './update-user'

export const authEndpoints: Endpoints = {
  'POST /auth/guest': startGuest,
  'POST /auth/password': signInWithPassword,
  'POST /auth/user': currentUser,
  'POST /auth/list': listHere,
  'POST /auth/sign-out': signOut,
  'POST /auth/sign-up': signUp,
  'POST /auth/update': updateUser,
  'POST /auth/password-reset': sendPasswordReset,
  'POST /auth/link': openLink,
  'POST /auth/link/about': aboutLink,
  'POST /auth/link/end': endLink,
  'POST /auth/link/again': renewLink,
  'POST /auth/provider': startProvider,
  'GET /auth/provider': finishProvider,
  ...connectedAppEndpoints,
}
