/**
 * For what a panel says about saving, above the buttons that end it: it comes into view as it appears. Where the button
 * that had the focus is gone or stays disabled, the one that helps gets it.
 */
export function showNews(news: HTMLElement | null) {
  if (!news) return
  // To measure what is already there would hold the panel up: the observer does it first of all.
  let height = news.hasChildNodes() ? undefined : 0
  let width = 0
  const goOn = () => {
    if (!document.activeElement?.contains(news)) return
    const next = news.querySelector('button') ?? news.nextElementSibling?.querySelector('button')
    next?.focus({ preventScroll: true })
  }
  const observer = new ResizeObserver(() => {
    const before = height
    // The same words take more lines on a phone that was turned: nothing new, and no reason to leave what is typed in.
    const isTurned = width > 0 && news.offsetWidth !== width
    height = news.offsetHeight
    width = news.offsetWidth
    if (before === undefined || height === before) return
    if (height > before && !isTurned) news.scrollIntoView({ block: 'nearest' })
    // A button that works again takes the focus back first.
    setTimeout(goOn)
  })
  observer.observe(news)
  return () => observer.disconnect()
}
