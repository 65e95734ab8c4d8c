/*
 * Gives a component a busy flag and a function that turns the watch of a gift on or off. The
 * change goes to the server first, then the cached queries are refreshed, and only then does the
 * toast report success. A failure refreshes them too, without waiting, and is then told to the
 * user.
 */
import { useQueryClient } from '@tanstack/react-query'
import { refused } from '~/app/core/backend/refused'
import { tellFailedChange } from '~/app/core/recovery/tell-failed-change'
import { toast } from '~/app/ui/notices/toast'
import { useOnce } from '~/app/ui/use-once'
import { refreshPriceWatch } from './price-watch-queries'

/** Starts and ends the price watch of a gift. */
export function usePriceWatchSwitch(itemId: string) {
  const queryClient = useQueryClient()
  const [isBusy, once] = useOnce()

  async function set(watched: boolean) {
    const failed = `Couldn't ${watched ? 'start' : 'stop'} Price Watch`
    try {
      const { enablePriceWatch, disablePriceWatch } = await import('./price-watches.functions')
      const { ok, error } = await (watched ? enablePriceWatch : disablePriceWatch)({ data: { itemId } })
      // The server reports a refusal as a result with ok false, so it is thrown here to end up in
      // the same catch as a failed call.
      if (!ok) throw error ? refused(error) : new Error(failed)
      await refreshPriceWatch(queryClient, itemId)
      toast.success(watched ? 'Price Watch on' : 'Price Watch stopped')
    } catch (error) {
      // It may have been heard all the same.
      void refreshPriceWatch(queryClient, itemId)
      tellFailedChange(failed, error, 'Check the current product price and try again.')
    }
  }

  return { isBusy, set: (watched: boolean) => once(() => set(watched)) }
}
