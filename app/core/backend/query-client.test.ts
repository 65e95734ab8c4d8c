/*
 * Checks that a change saved during a list's first read still reaches the list: invalidating must
 * drop the read under way and begin another.
 */
import { QueryObserver } from '@tanstack/react-query'
import { expect, test } from 'vitest'
import { queryClient } from './query-client'

test('a list that is being read for the first time while something is saved shows what was saved', async () => {
  const client = queryClient()
  const saved = ['Lanterns']
  const answers: (() => void)[] = []
  const list = new QueryObserver(client, {
    queryKey: ['events'],
    queryFn: () => {
      // Copied when the read starts, so the first answer holds only Lanterns, however late it is
      // given.
      const found = [...saved]
      return new Promise<string[]>((resolve) => answers.push(() => resolve(found)))
    },
  })
  const leave = list.subscribe(() => {})
  saved.push('Panto')
  const isRead = client.invalidateQueries({ queryKey: ['events'] })
  for (const answer of answers) answer()
  await isRead
  expect(list.getCurrentResult().data).toEqual(['Lanterns', 'Panto'])
  leave()
})
