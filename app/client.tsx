import { askAhead } from './frame/ask-ahead'

// All that we use and phones of 2017 lack: they get no newer browser.
URL.canParse ??= (address, base) => {
  try {
    return !!new URL(address, base)
  } catch {
    return false
  }
}

// Small and first: the household's people and gifts are asked for while the application's code is still on its way.
askAhead()
void import('./come-alive')
