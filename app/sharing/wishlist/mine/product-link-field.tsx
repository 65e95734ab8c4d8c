import { Check, Import } from 'lucide-react'
import { type Dispatch, type SetStateAction, useEffect, useId, useRef, useState } from 'react'
import { toast } from 'sonner'
import { safeExternalUrl } from '~/app/core/navigation/safe-external-url'
import type { ProductExtractionResult } from '~/app/products/lookup/lookup-result'
import { Button } from '~/app/ui/button'
import { Input } from '~/app/ui/fields/input'
import { type PersonalWishlistDraft, withProduct } from './wishlist-draft'

interface ProductLinkFieldProps {
  draft: PersonalWishlistDraft
  setDraft: Dispatch<SetStateAction<PersonalWishlistDraft>>
  isImporting: boolean
  setImporting: (isImporting: boolean) => void
  isInvalid: boolean
}

/** A shop's page, from which the rest of the form can be filled in. */
export function ProductLinkField({ isInvalid, ...form }: ProductLinkFieldProps) {
  const { draft, setDraft, isImporting } = form
  const id = useId()
  const { status, importProduct } = useImport(form)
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
          aria-describedby={`${id}-hint`}
          aria-invalid={isInvalid || undefined}
          value={draft.productUrl}
          onChange={({ target }) => setDraft((draft) => ({ ...draft, productUrl: target.value }))}
        />
        <Button
          type="button"
          variant="secondary"
          aria-label="Import product details"
          aria-busy={isImporting || undefined}
          disabled={isImporting || !draft.productUrl.trim()}
          onClick={importProduct}
        >
          {isImporting ? <span className="busy-ring" /> : <Import />}
          <span>Import</span>
        </Button>
      </div>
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

function useImport({ draft, setDraft, isImporting, setImporting }: Omit<ProductLinkFieldProps, 'isInvalid'>) {
  const [status, setStatus] = useState<{ text: string; isFound?: boolean } | null>(null)
  const isGone = useRef(false)
  useEffect(() => {
    isGone.current = false
    return () => {
      isGone.current = true
    }
  }, [])

  async function importProduct() {
    if (isImporting) return
    const link = safeExternalUrl(draft.productUrl)
    if (!link) return toast.error('Enter a valid product link first')
    setImporting(true)
    setStatus(null)
    try {
      const { extractProduct } = await import('~/app/products/lookup/extract-product')
      const product = await extractProduct({ data: { url: link, sharedUrl: link } })
      if (isGone.current) return
      setDraft((current) => withProduct(current, draft, product))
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

function outcomeOf({ status, message, name, price, images }: ProductExtractionResult) {
  if (status === 'success') return 'Product details found. Check them, then save to your wishlist.'
  if (status === 'selection_required') {
    return message || 'Product found, but you may need to choose the exact size, colour or version.'
  }
  if (!name && price === null && images.length === 0) return NOTHING_FOUND
  return 'Some product details were found. Check anything missing before saving.'
}
