import figtree from '@fontsource-variable/figtree/files/figtree-latin-wght-normal.woff2?url'
import besley from './besley/besley-540.woff2?url'

/** What the first words of every page are set in: worth fetching before the stylesheets ask for it. */
export const firstFonts = [figtree, besley]
