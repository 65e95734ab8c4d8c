/*
 * Copies a code and tells how that went, both on the button and in a status line for screen
 * readers. A success returns to ready by itself; a failure stays until a later press succeeds.
 */
import { Check, Copy } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Button } from '~/app/ui/button'

/** Takes a discount code along to the shop. Where the clipboard is closed, the code stands there to be selected. */
export function CopyCode({ code, retailer }: { code: string; retailer: string }) {
  const [state, setState] = useState<'ready' | 'copied' | 'failed'>('ready')
  useEffect(() => {
    if (state !== 'copied') return
    // The third argument is what setState receives. The cleanup stops the timer if the button goes
    // first.
    const timer = setTimeout(setState, 2_200, 'ready')
    return () => clearTimeout(timer)
  }, [state])

  async function copy() {
    try {
      await navigator.clipboard.writeText(code)
      setState('copied')
    } catch {
      // Also reached where the browser offers no clipboard object, as reading writeText from it
      // throws inside the try.
      setState('failed')
    }
  }

  return (
    <>
      <Button variant="outline" onClick={copy}>
        {state === 'copied' ? <Check /> : <Copy />}
        <span aria-hidden>{state === 'copied' ? 'Copied' : 'Copy code'}</span>
        <span className="sr-only">Copy discount code for {retailer}</span>
      </Button>
      <span role="status" className={state === 'failed' ? 'offer-code' : 'sr-only'}>
        {state === 'copied' && 'Discount code copied'}
        {state === 'failed' && (
          <>
            Copy unavailable. Select this code: <code>{code}</code>
          </>
        )}
      </span>
    </>
  )
}
