/*
 * Passes GET requests straight to nativeBridgePage, without rendering a component.
 */
import { createFileRoute } from '@tanstack/react-router'
import { nativeBridgePage } from '~/server/auth/native-bridge'

export const Route = createFileRoute('/__turnstile/native-bridge')({
  server: { handlers: { GET: nativeBridgePage } },
})
