/** Reloads the page, once, when a connection that was lost is there again. Returns how to stop waiting. */
export function reloadWhenBackOnline() {
  const waiting = new AbortController()
  const { signal } = waiting
  let wasOffline = !navigator.onLine
  const check = () => {
    if (!wasOffline || !navigator.onLine) return
    waiting.abort()
    location.reload()
  }
  window.addEventListener('offline', () => (wasOffline = true), { signal })
  window.addEventListener('online', check, { signal })
  window.addEventListener('focus', check, { signal })
  return () => waiting.abort()
}
