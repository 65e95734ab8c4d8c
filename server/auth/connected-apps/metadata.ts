import { backendPath } from '../../http/backend-path'

/** What an application has to know to ask for access, in the form of RFC 8414. */
export function authorizationServerMetadata(origin: string) {
  const endpoint = (name: string) => `${origin}${backendPath}/oauth/${name}`
  return {
    issuer: origin,
    authorization_endpoint: endpoint('authorize'),
    token_endpoint: endpoint('token'),
    revocation_endpoint: endpoint('revoke'),
    response_types_supported: ['code'],
    grant_types_supported: ['authorization_code', 'refresh_token'],
    code_challenge_methods_supported: ['S256'],
    token_endpoint_auth_methods_supported: ['none'],
    revocation_endpoint_auth_methods_supported: ['none'],
  }
}
