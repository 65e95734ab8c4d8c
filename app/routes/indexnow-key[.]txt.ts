/*
 * Answers GET /indexnow-key.txt on the server by handing the request to indexNowKey.
 */
import { createFileRoute } from '@tanstack/react-router'
import { indexNowKey } from '~/server/site/crawler-files'

export const Route = createFileRoute('/indexnow-key.txt')({ server: { handlers: { GET: indexNowKey } } })
