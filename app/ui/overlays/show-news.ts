/**
 * For what a panel says about saving, above the buttons that end it: it comes into view as it appears. Where the button
 * that had the focus is gone or stays disabled, the one that helps gets it.
 */
export function showNews(news: HTMLElement | null) {
  if (!news) return
  // To measure what is already there would hold the panel up: the observer does it first of all.
  let height = news.hasChildNodes() ? undefined : 0
  const goOn = () => {
    if (!document.activeElement?.contains(news)) return
    const next = news.querySelector('button') ?? news.nextElementSibling?.querySelector('button')
    next?.focus({ preventScroll: true })
  }
  const observer = new ResizeObserver(() => {
    const before = height
    height = news.offsetHeight
    if (before === undefined || height === before) return
    if (height > before) news.scrollIntoView({ block: 'nearest' })
    // A button that works again takes the focus back first.
    setTimeout(goOn)
  })
  observer.observe(news)
  return () => observer.disconnect()
}
