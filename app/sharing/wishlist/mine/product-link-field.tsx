/*
 * Lets somebody paste a shop's address and have the rest of the wish form filled in from it. The
 * link is an ordinary field of the form; the import reads it from there, looks the product up and
 * hands the result back through fillIn. Whether an import is running is kept by the parent, while
 * the line about its outcome is kept here. A failed lookup leaves the form as it was, so the wish
 * can still be saved by hand.
 */
import { Check, Import } from 'lucide-react'
import { useEffect, useId, useRef, useState } from 'react'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import type { ProductExtractionResult } from '~/app/products/lookup/lookup-result'
import { Button } from '~/app/ui/button'
import { FieldError } from '~/app/ui/fields/field-error'
import { useRefusal } from '~/app/ui/fields/form'
import { Input } from '~/app/ui/fields/input'
import type { WishForm } from './use-wish-form'
import { withProduct } from './wishlist-draft'

interface ProductLinkFieldProps {
  form: WishForm
  /**
   * Owned by the parent, which can thus take a running import into account elsewhere in the form.
   */
  isImporting: boolean
  setImporting: (isImporting: boolean) => void
}

/** A shop's page, from which the rest of the form can be filled in. */
export function ProductLinkField(props: ProductLinkFieldProps) {
  const { form, isImporting } = props
  const id = useId()
  const refusal = useRefusal('productUrl')
  const { status, importProduct } = useImport(props)
  return (
    <div className="form-field">
      <label htmlFor={id}>Product link</label>
      <div className="wish-link">
        <Input
          id={id}
          type="url"
          inputMode="url"
          autoComplete="off"
          placeholder="https://…"
          aria-describedby={refusal ? `${id}-error ${id}-hint` : `${id}-hint`}
          aria-invalid={!!refusal || undefined}
          {...form.text('productUrl')}
        />
        <Button
          type="button"
          variant="secondary"
          aria-label="Import product details"
          aria-busy={isImporting || undefined}
          disabled={isImporting || !form.entries.productUrl.trim()}
          onClick={importProduct}
        >
          {isImporting ? <span className="busy-ring" /> : <Import />}
          <span>Import</span>
        </Button>
      </div>
      {refusal && <FieldError id={`${id}-error`}>{refusal}</FieldError>}
      <p id={`${id}-hint`} className="helper-line">
        Paste a product page and import the same verified details used by gift capture.
      </p>
      <p role="status" className="wish-found" data-found={status?.isFound || undefined}>
        {status?.isFound && <Check />}
        {status?.text}
      </p>
    </div>
  )
}

function useImport({ form, isImporting, setImporting }: ProductLinkFieldProps) {
  const [status, setStatus] = useState<{ text: string; isFound?: boolean } | null>(null)
  // A lookup can outlast the field. This ref lets the code after the await see that, which state
  // captured by the closure couldn't.
  const isGone = useRef(false)
  // Set to false again on mounting, because React's strict mode runs the cleanup once and then the
  // effect anew on the same ref. Otherwise the field would count as gone from the start.
  useEffect(() => {
    isGone.current = false
    return () => {
      isGone.current = true
    }
  }, [])

  async function importProduct() {
    if (isImporting) return
    const link = safeExternalUrl(form.entries.productUrl)
    // Reported as a problem of the field, so it appears beneath the input and not in the status
    // line.
    if (!link) return form.setProblem({ field: 'productUrl', message: 'Enter a valid product link first' })
    setImporting(true)
    setStatus(null)
    try {
      // Loaded on demand, and inside the try, so that code which fails to load ends like a failed
      // lookup.
      const { extractProduct } = await import('~/app/products/lookup/extract-product')
      const product = await extractProduct({ data: { url: link, sharedUrl: link } })
      if (isGone.current) return
      // The closure still holds the entries from when the import began, so withProduct receives
      // those beside the current draft. This runs whatever the status, so a partial result fills
      // in what it has.
      form.fillIn((current) => withProduct(current, form.entries, product))
      setStatus({ text: outcomeOf(product), isFound: product.status === 'success' })
    } catch (error) {
      if (isGone.current) return
      console.warn('Wishlist product import failed', error instanceof Error ? error.message : 'unknown')
      setStatus({ text: NOTHING_FOUND })
    }
    setImporting(false)
  }
  return { status, importProduct }
}

const NOTHING_FOUND = "The product link is kept, but its details couldn't be imported automatically."

/**
 * The order matters: a product that needs a choice is reported as such even if it has no details.
 * After that, a single detail is enough: no name and no images but a price of 0 still counts as
 * some details, as only null means no price.
 */
function outcomeOf({ status, message, name, price, images }: ProductExtractionResult) {
  if (status === 'success') return 'Product details found. Check them, then save to your wishlist.'
  if (status === 'selection_required') {
    return message || 'Product found, but you may need to choose the exact size, colour or version.'
  }
  if (!name && price === null && images.length === 0) return NOTHING_FOUND
  return 'Some product details were found. Check anything missing before saving.'
}
