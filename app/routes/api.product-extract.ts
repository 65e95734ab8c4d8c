/*
 * Answers /api/product-extract on the server without a page.
 */
import { createFileRoute } from '@tanstack/react-router'
import { answerApp } from '~/app/products/lookup/answer-app.server'

/**
 * OPTIONS goes to the same function as POST, so cross-origin preflight requests get an answer too.
 */
export const Route = createFileRoute('/api/product-extract')({
  server: {
    handlers: { OPTIONS: ({ request }) => answerApp(request), POST: ({ request }) => answerApp(request) },
  },
})
