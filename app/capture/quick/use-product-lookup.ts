/*
 * Looks up the product behind the form's link and merges the answer into the form. A new link,
 * household or share starts another run, and the cleanup of the run before marks it outdated, so a
 * slow answer can't overwrite a newer one. The extractor is imported when a lookup needs it, not
 * with the page.
 */
import { type Dispatch, type RefObject, type SetStateAction, useEffect, useRef } from 'react'
import { type QuickCaptureForm, validLink, withoutProduct } from './capture-form'
import { fillInProduct, NOT_CHECKED } from './product-answer'
import type { ShareContext } from './share-context'

interface Lookup {
  form: QuickCaptureForm
  setForm: Dispatch<SetStateAction<QuickCaptureForm>>
  share: ShareContext
  householdId: string | undefined
  /** From the first save on, what still comes in belongs to the gift before. */
  hasSaved: RefObject<boolean>
}

/** Reads the page behind the link each time another one is entered. Nobody has to wait for it. */
export function useProductLookup({ form, setForm, share, householdId, hasSaved }: Lookup) {
  const { productUrl } = form
  const before = useRef('')
  useEffect(() => {
    // One character more or less counts as typing and waits 400 ms. A 30-character link pasted
    // into an empty field differs by 30 and is looked up at once.
    const isTyping = Math.abs(productUrl.length - before.current.length) === 1
    before.current = productUrl
    const link = validLink({ productUrl })
    // The household may arrive after the link. It is among the dependencies, so the lookup starts
    // then.
    if (!link || !householdId) {
      setForm(withoutProduct)
      return
    }
    let isCurrent = true
    const apply = (change: (form: QuickCaptureForm) => QuickCaptureForm) => {
      // `hasSaved` is read when the answer arrives, not when the lookup starts, because the save
      // may happen in between.
      if (isCurrent && !hasSaved.current) setForm(change)
    }
    setForm((form) => ({ ...form, lookupRunning: true, statusMessage: '' }))
    // A link that is typed letter by letter passes many others on its way.
    sleep(isTyping ? 400 : 0)
      .then(() => (isCurrent ? lookUpSharedProduct(link, share) : null))
      .then(
        (answer) => answer && apply((form) => fillInProduct(form, answer, link)),
        () => apply((form) => ({ ...form, statusMessage: NOT_CHECKED })),
      )
      .finally(() => {
        // This doesn't ask `hasSaved` as `apply` does: the running mark has to go out even when
        // the answer itself was dropped.
        if (isCurrent) setForm((form) => ({ ...form, variantPending: false, lookupRunning: false }))
      })
    return () => {
      isCurrent = false
    }
  }, [productUrl, householdId, share, setForm, hasSaved])
}

const sleep = (time: number) => new Promise((done) => setTimeout(done, time))

async function lookUpSharedProduct(link: string, { rawTitle, rawText, phoneShare }: ShareContext) {
  const { extractProduct } = await import('~/app/products/lookup/extract-product')
  const { share, htmlText, subject, intentTitle, sharedImageUrl } = phoneShare ?? {}
  const { urls, clipTexts, clipHtmlTexts, clipUris } = phoneShare ?? {}
  const fromPhone = { share, htmlText, subject, intentTitle, sharedImageUrl }
  const lists = { urls, clipTexts, clipHtmlTexts, clipUris }
  const data = { url: link, sharedUrl: link, title: rawTitle, text: rawText, ...fromPhone, ...lists }
  return extractProduct({ data })
}
