/*
 * Serves the guide to organising gift ideas. The wording of the title is local, while the
 * description and canonical address are shared constants; the address has to agree with the route
 * path.
 */
import { createFileRoute } from '@tanstack/react-router'
import { publicPageHead } from '~/app/core/document/page-head'
import { GiftIdeasOrganiserGuide } from '~/app/site/guides/gift-ideas-organiser-guide'
import {
  IDEAS_ORGANISER_GUIDE_DESCRIPTION,
  IDEAS_ORGANISER_GUIDE_URL,
} from '~/app/site/guides/guide-addresses'

export const Route = createFileRoute('/guides/gift-ideas-organiser')({
  staticData: { address: 'public', isReading: true },
  head: publicPageHead({
    title: 'Gift Ideas Organiser & Present List',
    description: IDEAS_ORGANISER_GUIDE_DESCRIPTION,
    canonical: IDEAS_ORGANISER_GUIDE_URL,
  }),
  component: GiftIdeasOrganiserGuide,
})
