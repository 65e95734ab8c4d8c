import { post } from '~/app/core/backend/post'

/** An application asks for access; once that is decided, only the way back to it is left. */
type AccessRequest = { client: { name?: string } } | { redirect_url: string }

export const accessRequest = (authorizationId: string) =>
  post<AccessRequest>('/oauth/request', { authorization_id: authorizationId })

export const decideOnAccess = (authorizationId: string, decision: 'approve' | 'deny') =>
  post<{ redirect_url?: string }>(`/oauth/${decision}`, { authorization_id: authorizationId })
