/*
 * Maps method and path to the function that answers a request about signing in, accounts and
 * links. Some endpoints are wrapped in `byNetwork`, which runs them on behalf of the network the
 * request came from, so that a caller can't gain a new turn by claiming a new identity. The others
 * are entered as they are.
 */
import type { Endpoint, Endpoints } from '../http/endpoint'
import { networkOf } from '../http/networks'
import { onBehalfOf } from '../turns'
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

/** Whoever isn't known yet could name themselves anew with each request, and come first each time. */
const byNetwork =
  (endpoint: Endpoint): Endpoint =>
  (request, ...more) =>
    onBehalfOf(networkOf(request), () => endpoint(request, ...more))

/**
 * One path may stand here twice with different methods, as `/auth/provider` does: POST starts a
 * visit and GET finishes it. The connected apps are spread last, so a key of theirs equal to one
 * above would replace it.
 */
export const authEndpoints: Endpoints = {
  'POST /auth/guest': byNetwork(startGuest),
  'POST /auth/password': byNetwork(signInWithPassword),
  'POST /auth/user': currentUser,
  'POST /auth/list': listHere,
  'POST /auth/sign-out': signOut,
  'POST /auth/sign-up': byNetwork(signUp),
  'POST /auth/update': byNetwork(updateUser),
  'POST /auth/password-reset': byNetwork(sendPasswordReset),
  'POST /auth/link': openLink,
  'POST /auth/link/about': aboutLink,
  'POST /auth/link/end': endLink,
  'POST /auth/link/again': renewLink,
  'POST /auth/provider': startProvider,
  'GET /auth/provider': finishProvider,
  ...connectedAppEndpoints,
}
