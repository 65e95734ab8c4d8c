import { CircleAlert, CircleCheck } from 'lucide-react'
import { Toaster as Toasts } from 'sonner'

/** Where the toasts of the whole app appear. Pages raise them with `toast` from sonner. */
export function Toaster() {
  return (
    <Toasts
      position="top-center"
      expand
      gap={8}
      offset={edge}
      mobileOffset={edge}
      icons={{ success: <CircleCheck />, error: <CircleAlert /> }}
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

const edge = { top: 'max(16px, env(safe-area-inset-top))' }
