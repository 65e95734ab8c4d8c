/*
 * Serves the present tracker guide and declares it as an 'article' in its head. Description and
 * canonical address come from guide-addresses, and the latter must keep matching the path
 * registered here.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { ChristmasPresentTrackerGuide } from '~/app/site/guides/christmas-present-tracker-guide'
import {
  PRESENT_TRACKER_GUIDE_DESCRIPTION,
  PRESENT_TRACKER_GUIDE_URL,
} from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/christmas-present-tracker')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Christmas Present Tracker & Wrapping List',
    description: PRESENT_TRACKER_GUIDE_DESCRIPTION,
    canonical: PRESENT_TRACKER_GUIDE_URL,
    type: 'article',
  }),
  component: ChristmasPresentTrackerGuide,
})
