/*
 * Serves the form for saving one gift, prefilled from the query string. The parameters are checked
 * by the route first, and the page receives the result as a prop instead of reading the URL
 * itself.
 */
import { createFileRoute } from '@tanstack/react-router'
import { QuickCapturePage } from '~/app/capture/quick/quick-capture-page'
import { sharedInParams } from '~/app/capture/shared-in/shared-in-params'
import { pageHead } from '~/app/core/document/page-head'
import { oneOf } from '~/app/core/one-of'
import { searchRules, text } from '~/app/core/routes/search-rules'
import { CAPTURE_SOURCES } from '~/app/planning/gifts/capture-sources'

/**
 * The shared-in rules are spread first, so a key written out below them wins over one of the same
 * name. Adding a capture source to CAPTURE_SOURCES also makes it acceptable in the URL here.
 */
export const Route = createFileRoute('/_authenticated/quick-capture')({
  staticData: { address: 'plain', section: 'account', gifts: 'all' },
  head: pageHead({
    title: 'Add a Gift',
    description: 'Save one gift with its product link, price, retailer, photo and planning details.',
    ogDescription: 'Save a product now and organise who it is for, the occasion and its status.',
  }),
  validateSearch: searchRules({
    ...sharedInParams,
    shareChoice: oneOf('gift'),
    source: oneOf(...CAPTURE_SOURCES),
    flow: oneOf('shop'),
    occasion: oneOf('christmas', 'birthday'),
    recipient: text,
  }),
  // Search is read during render, so the page gets fresh params when the URL changes while it is
  // open.
  component: () => <QuickCapturePage params={Route.useSearch()} />,
})
