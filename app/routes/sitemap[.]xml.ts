/*
 * Answers GET /sitemap.xml on the server by handing the request to sitemap.
 */
import { createFileRoute } from '@tanstack/react-router'
import { sitemap } from '~/server/site/crawler-files'

export const Route = createFileRoute('/sitemap.xml')({ server: { handlers: { GET: sitemap } } })
