/*
 * Reads a person's favourites page by page into the query cache and offers one toggle that adds or
 * removes a record. The toggle looks the record up in the loaded list, writes the change, reads
 * the list again and only then reports the outcome. One write runs at a time per use of the hook,
 * and pendingKey tells the screen which record it concerns.
 */
import { queryOptions, skipToken, useQuery, useQueryClient } from '@tanstack/react-query'
import { useRef, useState } from 'react'
import { BackendError } from '~/app/core/backend/backend-error'
import { deleteRows, insertRows, readRows } from '~/app/core/backend/data'
import { publicConfig } from '~/app/core/configuration/public-config'
import { cutText } from '~/app/core/text/cut-text'
import { fetchAllPages } from '~/app/planning/fetch-all-pages'
import { toast } from '~/app/ui/notices/toast'
import { isValidAffiliateLink } from '../shops/affiliate-link'
import { favouriteKey } from './favourite-record'
import type { FavouriteRecord, SavedFavourite } from './saved-favourite'

/**
 * Shared by the hook and by toggle, so that both use the same cache key. Without a user id
 * skipToken keeps the query from running; a list younger than 30 seconds counts as fresh.
 */
const savedFavouritesQuery = (userId: string | undefined) =>
  queryOptions({
    queryKey: ['saved-favourites', userId],
    queryFn: userId ? () => readFavourites(userId) : skipToken,
    staleTime: 30_000,
  })

/**
 * The id breaks ties between equal saved_at values, which keeps the order steady from page to
 * page. Both bounds are inclusive, so 0 to 99 asks for 100 rows.
 */
const readFavourites = (userId: string) =>
  fetchAllPages(
    (from, to) =>
      readRows('saved_favourites', {
        where: { user_id: userId },
        order: [
          { by: 'saved_at', descending: true },
          { by: 'id', descending: true },
        ],
        offset: from,
        limit: to - from + 1,
      }),
    ({ id }) => id,
  )

/** What somebody keeps for later, newest first, and how they keep or drop it. */
export function useSavedFavourites(userId: string | undefined) {
  const queryClient = useQueryClient()
  const query = useQuery(savedFavouritesQuery(userId))
  const items = query.data ?? none
  const [pendingKey, setPendingKey] = useState<string | null>(null)
  // A ref changes at once, whereas pendingKey is only seen after the next render. Two quick taps
  // in one render would both get past a check on the state.
  const isRunning = useRef(false)
  // Compares by kind and source_key and not by id, because a record from the catalogue has no row
  // id yet.
  const find = (record: FavouriteRecord, among = items) =>
    among.find((saved) => favouriteKey(saved) === favouriteKey(record))

  async function toggle(record: FavouriteRecord) {
    if (!userId) return toast.error('Sign in or start a gift list to save favourites.')
    // Until the list is loaded there is no telling whether the tap means add or remove.
    if (!query.data || isRunning.current) return
    const saved = find(record)
    // The link is checked only when adding, so a favourite whose link no longer passes can still
    // be removed.
    if (!saved && !isValidAffiliateLink(record.affiliate_url, publicConfig().affiliatePublisherId)) {
      return toast.error('This shop link cannot be saved.')
    }
    isRunning.current = true
    setPendingKey(favouriteKey(record))
    const { queryKey } = savedFavouritesQuery(userId)
    const write = saved
      ? deleteRows('saved_favourites', { id: saved.id, user_id: userId })
      : keep(userId, record)
    // Turns a rejected write into false instead of throwing, so the lock below is released after a
    // failure too.
    const isAnswered = await write.then(
      () => true,
      () => false,
    )
    // The list is read again after a failed write as well, because the next check compares it with
    // what was wanted. If a removal went through but its answer was lost, the record is now
    // missing while saved is set, and that counts as done.
    await queryClient.invalidateQueries({ queryKey })
    // Only the answer may have got lost.
    const isDone = isAnswered || !find(record, queryClient.getQueryData(queryKey)) === !!saved
    if (isDone) toast.success(saved ? 'Removed from favourites' : 'Added to favourites')
    else toast.error("Couldn't update favourites. Please try again.")
    isRunning.current = false
    setPendingKey(null)
  }

  return {
    items,
    loading: !!userId && query.isLoading,
    error: query.isLoadingError,
    ready: !!query.data,
    refresh: query.refetch,
    pendingKey,
    isSaved: (record: FavouriteRecord) => !!find(record),
    toggle,
  }
}

/**
 * One shared array keeps items the same object between renders while there is no data.
 */
const none: SavedFavourite[] = []

/** Where another device was faster, it is kept already. */
const keep = (userId: string, record: FavouriteRecord) =>
  insertRows(
    'saved_favourites',
    {
      user_id: userId,
      kind: record.kind,
      source_key: cutText(record.source_key, 150),
      title: cutText(record.title, 300),
      retailer: cutText(record.retailer, 160),
      affiliate_url: cutText(record.affiliate_url, 4096),
      image_url: record.image_url && cutText(record.image_url, 4000),
      price_gbp: record.price_gbp,
      voucher_code: record.voucher_code && cutText(record.voucher_code, 120),
      expires_at: record.expires_at,
    },
    { returning: [] },
  ).catch((error) => {
    if (!(error instanceof BackendError && error.code === '23505')) throw error
  })
