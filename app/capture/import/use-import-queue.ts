import { useCallback, useEffect, useRef, useState } from 'react'
import { normaliseRetailerName } from '~/app/planning/shops/retailer-name'
import type { ProductExtractionResult } from '~/app/products/lookup/lookup-result'
import { type ImportQueueRow, mergeIntoQueue, pickRowsToFetch, textWithoutRoom } from './import-queue'

export type ImportQueue = ReturnType<typeof useImportQueue>

/** The gifts that wait to be imported. Those with a link are looked up behind the page, a few at a time. */
export function useImportQueue() {
  const [queue, show] = useState<ImportQueueRow[]>([])
  /** Several answers may arrive before the page is drawn again. */
  const latest = useRef(queue)

  const change = useCallback((work: (queue: ImportQueueRow[]) => ImportQueueRow[]) => {
    latest.current = work(latest.current)
    show(latest.current)
  }, [])

  const changeRow = useCallback(
    (id: string, work: (row: ImportQueueRow) => Partial<ImportQueueRow>) =>
      change((queue) => queue.map((row) => (row.id === id ? { ...row, ...work(row) } : row))),
    [change],
  )

  useEffect(() => {
    for (const asked of pickRowsToFetch(queue)) {
      changeRow(asked.id, () => ({ state: 'loading', message: 'Finding product details…' }))
      void lookUpImportRow(asked).then((found) => changeRow(asked.id, found))
    }
  }, [queue, changeRow])

  return {
    queue,
    /** The queue as it is now, also between two drawings of the page. */
    current: () => latest.current,
    changeRow,
    changeAll: (work: (row: ImportQueueRow) => Partial<ImportQueueRow>) =>
      change((queue) => queue.map((row) => ({ ...row, ...work(row) }))),
    /** Answers with what of their text found no room. */
    add(rows: readonly ImportQueueRow[], text: string) {
      change((queue) => mergeIntoQueue(queue, rows))
      return textWithoutRoom(latest.current, rows, text)
    },
    remove: (id: string) => change((queue) => queue.filter((row) => row.id !== id)),
  }
}

/** Asks what is behind the link of a row. The answer says what changes in the row as it is by then. */
async function lookUpImportRow(asked: ImportQueueRow) {
  const { url = '', name, notes } = asked
  try {
    const { extractProduct } = await import('~/app/products/lookup/extract-product')
    const product = await extractProduct({ data: { url, sharedUrl: url, title: name, text: notes } })
    return (now: ImportQueueRow) => foundDetails(asked, now, product)
  } catch {
    const message = "We kept the link, but couldn't check the product details automatically."
    return (now: ImportQueueRow) => unlessTold(now, { state: 'check', message })
  }
}

/** An import may have said meanwhile what is wrong with the row: that stays. */
const unlessTold = ({ state }: ImportQueueRow, news: Pick<ImportQueueRow, 'state' | 'message'>) =>
  state === 'loading' ? news : {}

/** What was typed since the question stays. */
export function foundDetails(
  asked: ImportQueueRow,
  now: ImportQueueRow,
  { name, price, currency, retailerName, status, message }: ProductExtractionResult,
): Partial<ImportQueueRow> {
  const needsCheck = status !== 'success' || (!!currency && currency !== 'GBP')
  const isInPounds = price !== null && Number.isFinite(price) && currency === 'GBP'
  const found = {
    name: name || asked.name,
    price: isInPounds ? String(price) : asked.price,
    retailer: normaliseRetailerName(retailerName || asked.retailer, asked.url),
  }
  const untouched = (['name', 'price', 'retailer'] as const).filter((field) => now[field] === asked[field])
  return {
    ...Object.fromEntries(untouched.map((field) => [field, found[field]])),
    ...unlessTold(now, {
      state: needsCheck ? 'check' : 'ready',
      message:
        message ||
        (needsCheck
          ? 'Some details need a quick check before importing.'
          : 'Product details found. Check them before importing.'),
    }),
  }
}
