import { createFileRoute } from '@tanstack/react-router'
import { pageHead } from '~/app/core/document/page-head'
import { MyListsPage } from '~/app/home/my-lists-page'

export const Route = createFileRoute('/_authenticated/all-plans')({
  head: pageHead({ title: 'My Lists' }),
  component: MyListsPage,
})
