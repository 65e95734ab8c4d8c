import { CircleAlert, CircleCheck, Info } from 'lucide-react'
import { Toaster as Toasts } from 'sonner'

/** Where the toasts of the whole app appear. Pages raise them with our own `toast`. */
export function Toaster() {
  return (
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
  )
}

/** The way back, of a page or a sheet, is above it. */
const belowBars = (height: number) => ({ top: `calc(${height}px + env(safe-area-inset-top))` })
