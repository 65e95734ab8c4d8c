import type { Endpoints } from '../../http/endpoint'
import { askForAccess } from './ask-for-access'
import { approve, deny, requestDetails } from './decide'
import { endAccess, exchangeToken } from './tokens'

/** How other applications get, use and give back access to somebody's plans: OAuth 2 with PKCE. */
export const connectedAppEndpoints: Endpoints = {
  'GET /oauth/authorize': askForAccess,
  'POST /oauth/token': exchangeToken,
  'POST /oauth/revoke': endAccess,
  'POST /oauth/request': requestDetails,
  'POST /oauth/approve': approve,
  'POST /oauth/deny': deny,
}
