import { CircleAlert, CircleCheck, Info } from 'lucide-react'
import { type FocusEvent, useEffect, useRef } from 'react'
import { Toaster as Toasts, toast } from 'sonner'
import { showToasts } from './toast'

/** Where the toasts of the whole app appear. Pages raise them with our own `toast`. */
export function Toaster() {
  const before = useRef<HTMLElement>(null)
  useEffect(() => showToasts(toast), [])
  return (
    // biome-ignore lint/a11y: the buttons in it are pressed
    <div
      onBlur={unheardBySheet}
      onFocus={(event) => {
        unheardBySheet(event)
        const { currentTarget, relatedTarget } = event
        if (currentTarget.contains(relatedTarget)) return
        before.current = relatedTarget instanceof HTMLElement ? relatedTarget : null
      }}
      // The toast is gone then, and the focus with it.
      onClick={() => before.current?.focus({ preventScroll: true })}
    >
      <Toasts
        position="top-center"
        gap={8}
        offset={belowBars(128)}
        mobileOffset={belowBars(112)}
        icons={{ success: <CircleCheck />, error: <CircleAlert />, info: <Info /> }}
        toastOptions={{
          unstyled: true,
          classNames: {
            toast: 'toast',
            content: 'toast-content',
            title: 'toast-title',
            description: 'toast-description',
            actionButton: 'toast-button',
            cancelButton: 'toast-button',
          },
        }}
      />
    </div>
  )
}

/** An open sheet would take the focus back. */
const unheardBySheet = ({ nativeEvent }: FocusEvent) => nativeEvent.stopImmediatePropagation()

/** The way back, of a page or a sheet, is above it. */
const belowBars = (height: number) => ({ top: `calc(${height}px + env(safe-area-inset-top))` })
