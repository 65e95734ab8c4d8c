/**
 * For what scrolls in a panel. What has the focus is always in view, also when the focus goes from the last
 * control back to the first. And the panel stays above the on-screen keyboard, which leaves the page its size:
 * what ends at the bottom of the screen would lie behind it.
 */
export function keepInView(content: HTMLElement | null) {
  const panel = content?.parentElement
  const view = window.visualViewport
  if (!panel || !view) return
  const showFocus = () => {
    const focused = document.activeElement
    if (panel.contains(focused) && focused?.matches(':focus-visible')) {
      focused.scrollIntoView({ block: 'nearest' })
    }
  }
  let covered = 0
  let height = view.height
  const follow = () => {
    const before = { covered, height }
    // Somebody who zooms in by hand looks at a part of the panel: it stays where it is.
    const isWhole = view.scale < 1.01
    covered = isWhole ? Math.max(0, Math.round(innerHeight - view.offsetTop - view.height)) : 0
    panel.style.setProperty('--keyboard', `${covered}px`)
    panel.style.setProperty('--view-top', `${covered && view.offsetTop}px`)
    height = view.height
    // Some keyboards make the whole window smaller.
    if (covered > before.covered || (isWhole && height < before.height)) showFocus()
  }
  follow()
  content.addEventListener('focusin', showFocus)
  view.addEventListener('resize', follow)
  view.addEventListener('scroll', follow)
  return () => {
    content.removeEventListener('focusin', showFocus)
    view.removeEventListener('resize', follow)
    view.removeEventListener('scroll', follow)
  }
}

/** For a bar that stays at an edge of a panel: what has the focus scrolls clear of it, however high it is. */
export const covering = (edge: 'top' | 'bottom') => (bar: HTMLElement | null) => {
  const content = bar?.closest<HTMLElement>('.panel-content')
  if (!bar || !content) return
  const observer = new ResizeObserver(() =>
    content.style.setProperty(`--covered-${edge}`, `${bar.offsetHeight}px`),
  )
  observer.observe(bar)
  return () => observer.disconnect()
}
