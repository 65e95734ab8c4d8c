import { cutText } from './cut-text'

/** A text on one line; empty for what is none. */
export const collapseWhitespace = (value: unknown, max = 3000) =>
  typeof value === 'string' ? cutText(value.replace(/\s+/g, ' ').trim(), max) : ''
