/*
 * Serves the page about the Android app at /android, outside the authenticated layout. It passes
 * no canonical address, unlike the pages marked 'public'.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { AndroidPage } from '~/app/site/android/android-page'

export const Route = createFileRoute('/android')({
  staticData: { address: 'plain', isReading: true },
  head: pageHead({
    title: 'Android app & sharing',
    description:
      'Install Tovera on Android and share supported product links, text and images straight into your gift planning.',
  }),
  component: AndroidPage,
})
