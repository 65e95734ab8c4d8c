import { useEffect } from 'react'

declare global {
  /** Opens the page anew once the code is there that the document asked for in vain. Never answers. */
  var __TOV_START_AGAIN__: () => Promise<never>
  /** Called when the page has come alive, and gone from then on. */
  var __TOV_ALIVE__: (() => void) | undefined
}

/**
 * Runs in the document, before the application's code is there. A form that is sent by then waits for it: the browser
 * would load the page anew, without what was typed. And if that code gets lost, somebody has to notice.
 */
function keepEarlyPage() {
  const storage = 'tov.started-again'
  const fields = () =>
    [...document.querySelectorAll<HTMLInputElement>('input,textarea,select')].filter(
      ({ type }) => !/^(password|file|hidden)$/.test(type),
    )
  const wait = (time: number) => new Promise((done) => setTimeout(done, time))

  let pressed: HTMLElement | null = null
  const hold = (event: SubmitEvent) => {
    event.preventDefault()
    pressed = event.submitter
  }
  addEventListener('submit', hold, true)
  globalThis.__TOV_ALIVE__ = () => {
    globalThis.__TOV_ALIVE__ = undefined
    removeEventListener('submit', hold, true)
    // React answers a press once it is done with its own work.
    setTimeout(() => pressed?.click())
  }

  let before: { path: string; times: number; typed: (string | boolean)[] } | null = null
  try {
    before = JSON.parse(sessionStorage.getItem(storage) ?? 'null')
    sessionStorage.removeItem(storage)
  } catch {
    // Without storage the page starts again empty.
  }
  const times = before?.path === location.href ? before.times : 0
  if (times) addEventListener('DOMContentLoaded', typeAgain)

  function typeAgain() {
    fields().forEach((field, place) => {
      const typed = before?.typed[place]
      if (typeof typed === 'boolean') field.checked = typed
      else if (typed) field.value = typed
      field.dispatchEvent(new Event('input', { bubbles: true }))
    })
  }

  let startingAgain: Promise<never> | undefined
  globalThis.__TOV_START_AGAIN__ = () => {
    startingAgain ??= startAgain()
    return startingAgain
  }

  async function startAgain() {
    const files = document.querySelectorAll<HTMLScriptElement & HTMLLinkElement>(
      'script[type=module],link[rel=modulepreload]',
    )
    // Whatever the reason is: the page isn't loaded again and again.
    await wait(500 * 4 ** times)
    await Promise.all([...files].map(({ src, href }) => arrival(src || href)))
    const typed = fields().map(({ type, checked, value }) =>
      /^(checkbox|radio)$/.test(type) ? checked : value,
    )
    try {
      sessionStorage.setItem(storage, JSON.stringify({ path: location.href, times: times + 1, typed }))
    } catch {
      // As above.
    }
    location.reload()
    return new Promise<never>(() => {})
  }

  async function arrival(file: string) {
    for (let pause = 500; ; pause = Math.min(pause * 2, 3_000)) {
      const answer = await fetch(file, { cache: pause > 500 ? 'reload' : 'default' }).catch(() => null)
      if (answer?.status === 404) return
      const isScript = answer?.ok && /javascript/.test(answer.headers.get('content-type') ?? '')
      if (isScript && (await answer.blob().catch(() => null))) return
      await wait(pause)
    }
  }

  function hasRules({ sheet }: HTMLLinkElement) {
    try {
      return !!sheet?.cssRules.length
    } catch {
      // What failed counts as somebody else's.
      return false
    }
  }

  const lookAt = (part: unknown) => {
    if (part instanceof HTMLScriptElement && part.type === 'module') void globalThis.__TOV_START_AGAIN__()
    if (part instanceof HTMLLinkElement && part.rel === 'stylesheet')
      void wait(1_000).then(() => part.after(part.cloneNode()))
  }
  // Stylesheets above this have arrived by now, or failed.
  document.querySelectorAll<HTMLLinkElement>('link[rel=stylesheet][href^="/"]').forEach((link) => {
    if (!hasRules(link)) lookAt(link)
  })
  addEventListener('error', ({ target }) => lookAt(target), true)
}

export const earlyPage = import.meta.env.SSR ? `(${keepEarlyPage})()` : ''

/** Lets forms be sent from now on. */
export const useAlive = () => useEffect(() => globalThis.__TOV_ALIVE__?.(), [])
