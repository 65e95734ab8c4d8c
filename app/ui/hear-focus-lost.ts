import { isToast } from './overlays/toast-above'
import { type Step, stepFrom, wayOnFrom } from './way-on'

/** From what was pressed or had the focus last. */
let way: Step[] = []
let hasScrolledSince = false

/**
 * What somebody presses may go, and often takes its row along. The focus goes on from there, and the page stays in its
 * place.
 */
export function hearFocusLost() {
  if (typeof window === 'undefined') return
  // Safari gives buttons no focus when they are pressed.
  for (const part of ['focusin', 'click']) document.addEventListener(part, remember, true)
  const noteScroll = () => {
    hasScrolledSince = true
  }
  document.addEventListener('scroll', noteScroll, { capture: true, passive: true })
  new MutationObserver(() => {
    if (isLost()) setTimeout(goOn)
  }).observe(document, { childList: true, subtree: true })
}

function remember({ target }: Event) {
  // One toast after the other would keep the focus, and stay for it.
  if (isToast(target)) return
  let place = target instanceof Element && target.closest('a, button, input, select, textarea, summary')
  if (!place) return
  way = []
  hasScrolledSince = false
  while (place && !place.matches('main, body')) {
    way.push(stepFrom(place))
    place = place.parentElement
  }
}

const isLost = () => way[0]?.place.isConnected === false && document.activeElement === document.body

function goOn() {
  // What came in its place may have taken the focus itself.
  if (!isLost()) return
  const next = wayOnFrom(way)
  way = []
  if (!next) return
  const { top } = next.getBoundingClientRect()
  // "Show more" goes at the end of a long list, whose heading is far from what it showed.
  if (Math.abs(top) > innerHeight) return
  // It may go much later, by what somebody else does: whoever reads on elsewhere by then stays there.
  next.focus({ preventScroll: hasScrolledSince || top > 0 })
}
