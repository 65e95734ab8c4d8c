/*
 * Lets the browser ask for the calendars by GET, with the shared middleware running first.
 */
import { createServerFn } from '@tanstack/react-start'
import { serverFnMiddleware } from '~/app/core/server-fn-middleware'
import { adventCalendars } from './advent-calendars.server'

export const getAdventCalendarProducts = createServerFn({ method: 'GET' })
  .middleware([serverFnMiddleware])
  .handler(() => adventCalendars())
