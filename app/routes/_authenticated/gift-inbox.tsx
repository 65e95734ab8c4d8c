/*
 * Serves the inbox for gift ideas without a person or occasion yet. It counts as an account page,
 * though its static data names Christmas gifts.
 */
import { createFileRoute } from '@tanstack/react-router'
import { GiftInboxPage } from '~/app/capture/inbox/gift-inbox-page'
import { pageHead } from '~/app/core/document/page-head'

export const Route = createFileRoute('/_authenticated/gift-inbox')({
  staticData: { address: 'plain', section: 'account', gifts: 'christmas' },
  head: pageHead({
    title: 'Gift Inbox',
    description: 'Save gift ideas first and decide who or what occasion they belong to later.',
  }),
  component: GiftInboxPage,
})
