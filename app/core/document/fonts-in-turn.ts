import { firstFonts } from '~/app/styles/fonts'

const keptHere = 'tov.fonts.v1'

/**
 * Runs in the documents of pages that the browser draws. On a slow line the fonts would hold up the application's code,
 * so whoever has none yet gets them after it. Whoever has them sees them from the first word on.
 */
function inTurn(fonts: string[], keptHere: string) {
  // Pages that come whole, to be read at once, ask for them themselves.
  if (document.querySelector('link[as=font]')) return
  try {
    if (localStorage.getItem(keptHere) !== fonts.join()) {
      document.documentElement.dataset.fonts = 'later'
      return
    }
  } catch {
    // Without storage they are fetched at once, each time.
  }
  for (const href of fonts) {
    const font = { rel: 'preload', as: 'font', type: 'font/woff2', crossOrigin: '', href }
    document.head.append(Object.assign(document.createElement('link'), font))
  }
}

export const fontsInTurn = import.meta.env.SSR
  ? `(${inTurn})(${JSON.stringify(firstFonts)},${JSON.stringify(keptHere)})`
  : ''

/** To be called once the application's code is there. */
export function fetchFonts() {
  delete document.documentElement.dataset.fonts
  // To ask for them has the page laid out at once, which now would hold it up.
  setTimeout(async () => {
    await document.fonts.ready
    try {
      localStorage.setItem(keptHere, firstFonts.join())
    } catch {
      // Nothing is noted then.
    }
  }, 5_000)
}
