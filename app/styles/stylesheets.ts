import approvedWorkflowPages from './approved-workflow-pages.css?url'
import calmHome from './calm-home.css?url'
import christmasHeroGraphic from './christmas-hero-graphic.css?url'
import compactDensity from './compact-density.css?url'
import focusMode from './focus-mode.css?url'
import informationHierarchy from './information-hierarchy.css?url'
import myListsMasterPages from './my-lists-master-pages.css?url'
import myListsSitewideRollout from './my-lists-sitewide-rollout.css?url'
import occasionIdentity from './occasion-identity.css?url'
import pastelBoutique from './pastel-boutique.css?url'
import planningHorizon from './planning-horizon.css?url'
import plansPastelPalette from './plans-pastel-palette.css?url'
import styles from './styles.css?url'
import warmCanvas from './warm-canvas.css?url'
import welcomePreviewDesign from './welcome-preview-design.css?url'

/** In this order: a later sheet overrides an earlier one. */
export const stylesheets = [
  styles,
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
]
