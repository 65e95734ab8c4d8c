/*
 * Offers the product link on the clipboard for import, in a section that shows while the hook
 * below holds a link. The hook asks copiedProductLink when somebody is signed in, and again on
 * focus and when the page becomes visible. Either answer writes the link to tab storage and then
 * empties the state. copiedProductLink compares with that stored link, so the next look doesn't
 * bring the same one back.
 */
import { useNavigate } from '@tanstack/react-router'
import { Link as LinkIcon, X } from 'lucide-react'
import { useEffect, useState } from 'react'
import { useAuth } from '~/app/auth/use-auth'
import { tabStorage } from '~/app/core/device-storage/device-storage'
import { Button } from '~/app/ui/button'
import { coverFoot } from '~/app/ui/page/cover-foot'
import { copiedProductLink, LAST_CLIPBOARD_PROMPT_KEY } from './copied-product-link'
import './clipboard-gift-link-prompt.css'

/** Offers to import the product whose link somebody has just copied. */
export function ClipboardGiftLinkPrompt() {
  const navigate = useNavigate()
  const [link, forget] = useCopiedProductLink()
  if (!link) return null

  function answer() {
    tabStorage.write(LAST_CLIPBOARD_PROMPT_KEY, link)
    forget()
  }
  function importGift() {
    answer()
    void navigate({ to: '/import-gifts', search: { url: link, source: 'clipboard' } })
  }

  return (
    <section ref={coverFoot} aria-label="Gift link detected" className="clipboard-prompt">
      <LinkIcon />
      <div role="status" className="min-w-0">
        <p className="font-bold">Gift link detected</p>
        <p className="helper-line truncate">{link}</p>
      </div>
      <button type="button" aria-label="Dismiss clipboard import" onClick={answer}>
        <X />
      </button>
      <div className="flex flex-wrap gap-2">
        <Button onClick={importGift}>Import gift</Button>
        <Button variant="ghost" onClick={answer}>
          Not now
        </Button>
      </div>
    </section>
  )
}

/** The link that was copied last, looked for whenever somebody comes back to the page. */
function useCopiedProductLink() {
  const [link, setLink] = useState('')
  const userId = useAuth().user?.id
  useEffect(() => {
    if (!userId) return
    // Reading the clipboard takes time. A link that arrives after the cleanup must not be shown to
    // whoever is signed in next, or to nobody.
    let isHere = true
    const look = async () => {
      const copied = await copiedProductLink()
      if (isHere && copied) setLink(copied)
    }
    const lookIfVisible = () => document.visibilityState === 'visible' && look()
    void look()
    // Coming back from another window may bring focus without a change of visibility, so both
    // events are needed. Where both fire, the second look sets the same string, which changes
    // nothing.
    window.addEventListener('focus', look)
    document.addEventListener('visibilitychange', lookIfVisible)
    return () => {
      isHere = false
      window.removeEventListener('focus', look)
      document.removeEventListener('visibilitychange', lookIfVisible)
      setLink('')
    }
  }, [userId])
  return [link, () => setLink('')] as const
}
