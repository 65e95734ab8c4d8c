import { smallStylesheets } from './small-stylesheets'
import styles from './styles.css?url'

/** In this order: a later sheet overrides an earlier one. Those that are small come with the document itself. */
export const stylesheets = [styles, ...(import.meta.env.SSR ? smallStylesheets() : fromDocument())]

/** So the browser's scripts needn't bring them a second time. */
function fromDocument() {
  const links = document.querySelectorAll('link[href^="data:text/css"]')
  return Array.from(links, (link) => link.getAttribute('href') ?? '')
}
