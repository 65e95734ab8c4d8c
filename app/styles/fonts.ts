import besley from '@fontsource-variable/besley/files/besley-latin-wght-normal.woff2?url'
import figtree from '@fontsource-variable/figtree/files/figtree-latin-wght-normal.woff2?url'

/** What the first words of every page are set in: worth fetching before the stylesheets ask for it. */
export const firstFonts = [figtree, besley]
