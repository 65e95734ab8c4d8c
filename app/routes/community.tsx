/*
 * Serves the creator and community page at /community, readable outside the authenticated layout.
 * The canonical address repeats the route path, so the two have to change together.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { CommunityPage } from '~/app/site/community/community-page'

export const Route = createFileRoute('/community')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Creator & Community Programme',
    description:
      'Practical, privacy-aware guidance for creators and community members who want to share honest gift-planning ideas with Tovera.',
    canonical: '/community',
  }),
  component: CommunityPage,
})
