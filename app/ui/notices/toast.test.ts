/*
 * Follows one early toast through our `toast` into the list that `sonner` keeps.
 */
import { toast as shown } from 'sonner'
import { expect, test } from 'vitest'
import { showToasts, toast } from './toast'

test('what is said before toasts have their place is shown once they have it', async () => {
  const words = () => shown.getToasts().map((told) => 'title' in told && told.title)
  toast.error('Not saved')
  // Lets pending promises go on, so a toast that didn't wait would show.
  await Promise.resolve()
  expect(words()).toEqual([])
  showToasts(shown)
  await expect.poll(words).toEqual(['Not saved'])
})
