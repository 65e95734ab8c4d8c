/*
 * Serves the lists page at /all-plans; address, title and component each have their own name for
 * it.
 */
import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { MyListsPage } from '~/app/home/my-lists-page'

export const Route = createFileRoute('/_authenticated/all-plans')({
  staticData: { address: 'plain', section: 'plans', ofOneList: true },
  head: pageHead({ title: 'My Lists' }),
  component: MyListsPage,
})
