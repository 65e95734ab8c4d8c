import { askAhead } from './frame/ask-ahead'

// Small and first: the household's people and gifts are asked for while the application's code is still on its way.
askAhead()
void import('./come-alive')
