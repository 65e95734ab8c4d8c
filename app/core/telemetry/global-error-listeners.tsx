/*
 * Passes errors and rejections that reach `window` to `reportClientError` while the component is
 * mounted, and renders nothing.
 */
import { useEffect } from 'react'
import { reportClientError } from './client-errors'

/** Reports the failures that nothing else caught. */
export function GlobalErrorListeners() {
  useEffect(() => {
    window.addEventListener('error', onError)
    window.addEventListener('unhandledrejection', onRejection)
    return () => {
      window.removeEventListener('error', onError)
      window.removeEventListener('unhandledrejection', onRejection)
    }
  }, [])
  return null
}

/**
 * Some events carry no error object, so their message is wrapped in a new one.
 */
const onError = (event: ErrorEvent) =>
  reportClientError(
    event.error ?? new Error(event.message || 'Unhandled window error'),
    { boundary: 'window_error' },
    { mechanism: 'onerror' },
  )

/**
 * A reason that isn't an `Error` is replaced with a fixed text, so its content goes no further.
 */
const onRejection = (event: PromiseRejectionEvent) =>
  reportClientError(
    event.reason instanceof Error ? event.reason : new Error('Unhandled promise rejection'),
    { boundary: 'unhandled_rejection' },
    { mechanism: 'unhandledrejection' },
  )
