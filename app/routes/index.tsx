/*
 * Serves the landing page at the site root, outside the authenticated layout. Its description is a
 * constant kept with the landing page code.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { HomePage } from '~/app/site/landing/home-page'
import { LANDING_DESCRIPTION } from '~/app/site/landing/landing-description'

export const Route = createFileRoute('/')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Christmas Gift List & Budget Planner UK',
    description: LANDING_DESCRIPTION,
    canonical: '/',
  }),
  component: HomePage,
})
