/** For what lies over the foot of a page: what has the focus scrolls clear of it. */
export function coverFoot(notice: HTMLElement | null) {
  if (!notice) return
  const { style } = document.documentElement
  const observer = new ResizeObserver(() => {
    const covers = getComputedStyle(notice).position === 'fixed'
    style.setProperty('--covered-by-notice', `${covers ? notice.offsetHeight + 8 : 0}px`)
  })
  observer.observe(notice)
  return () => {
    observer.disconnect()
    style.removeProperty('--covered-by-notice')
  }
}
