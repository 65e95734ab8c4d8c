/*
 * Turns small stylesheets, imported as text, into data addresses that a link can load without
 * another request.
 */
import approvedWorkflowPages from './approved-workflow-pages.css?inline'
import calmHome from './calm-home.css?inline'
import christmasHeroGraphic from './christmas-hero-graphic.css?inline'
import compactDensity from './compact-density.css?inline'
import focusMode from './focus-mode.css?inline'
import informationHierarchy from './information-hierarchy.css?inline'
import myListsMasterPages from './my-lists-master-pages.css?inline'
import myListsSitewideRollout from './my-lists-sitewide-rollout.css?inline'
import occasionIdentity from './occasion-identity.css?inline'
import pastelBoutique from './pastel-boutique.css?inline'
import planningHorizon from './planning-horizon.css?inline'
import plansPastelPalette from './plans-pastel-palette.css?inline'
import warmCanvas from './warm-canvas.css?inline'
import welcomePreviewDesign from './welcome-preview-design.css?inline'

/** In their order, as addresses that hold the whole sheet. */
export function smallStylesheets() {
  // This order decides which sheet wins; the imports above are merely alphabetical. Of the CSS
  // only three characters are escaped: a bare `#` would end the address and cut off the sheet,
  // line breaks would be dropped, and `%` must not be taken for an escape, so `50%` becomes
  // `50%25`.
  return [
    christmasHeroGraphic,
    occasionIdentity,
    informationHierarchy,
    calmHome,
    planningHorizon,
    focusMode,
    warmCanvas,
    welcomePreviewDesign,
    compactDensity,
    pastelBoutique,
    approvedWorkflowPages,
    plansPastelPalette,
    myListsMasterPages,
    myListsSitewideRollout,
  ].map((css) => `data:text/css,${css.replace(/[%#\n]/g, encodeURIComponent)}`)
}
