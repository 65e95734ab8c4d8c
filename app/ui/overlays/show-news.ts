/**
 * For what a panel says about saving, above the buttons that end it: it comes into view as it appears. Where the button
 * that had the focus is gone or stays disabled, the one that helps gets it.
 */
export function showNews(news: HTMLElement | null) {
  if (!news) return
  let height = news.offsetHeight
  const goOn = () => {
    if (!document.activeElement?.contains(news)) return
    const next = news.querySelector('button') ?? news.nextElementSibling?.querySelector('button')
    next?.focus({ preventScroll: true })
  }
  const observer = new ResizeObserver(() => {
    if (news.offsetHeight === height) return
    if (news.offsetHeight > height) news.scrollIntoView({ block: 'nearest' })
    height = news.offsetHeight
    // A button that works again takes the focus back first.
    setTimeout(goOn)
  })
  observer.observe(news)
  return () => observer.disconnect()
}
