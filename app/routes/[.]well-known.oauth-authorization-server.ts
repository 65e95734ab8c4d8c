/*
 * Answers GET with the OAuth server's metadata as JSON, built at each request from the configured
 * public origin.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicConfig } from '~/app/core/configuration/public-config'
import { authorizationServerMetadata } from '~/server/auth/connected-apps/metadata'

export const Route = createFileRoute('/.well-known/oauth-authorization-server')({
  server: {
    handlers: { GET: () => Response.json(authorizationServerMetadata(publicConfig().publicOrigin)) },
  },
})
