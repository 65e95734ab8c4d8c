/*
 * Answers GET /bank-holidays.json on the server. The brackets in the file name keep the dot
 * literal instead of a path separator.
 */
import { createFileRoute } from '@tanstack/react-router'
import { bankHolidays } from '~/server/site/bank-holidays'

export const Route = createFileRoute('/bank-holidays.json')({
  server: { handlers: { GET: () => bankHolidays() } },
})
