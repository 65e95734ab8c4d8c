/*
 * Answers GET /robots.txt on the server by handing the request to robots.
 */
import { createFileRoute } from '@tanstack/react-router'
import { robots } from '~/server/site/crawler-files'

export const Route = createFileRoute('/robots.txt')({ server: { handlers: { GET: robots } } })
